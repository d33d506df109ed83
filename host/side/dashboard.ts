/** The shell's part of the operations dashboard: figures for each day up to yesterday, the same at every asking. */
import {
  allCategories,
  categories,
  ownCompany,
  type PeriodRecord,
  type Summary,
} from '../../side/chart/records'
import { day } from '../server/world/clock'
import type { WebView } from './webView'

/**
 * The dimension, a number as text, picks the length: "0" gives the last 7 days, "4" the last 366.
 * A dimension outside the list finds no length, so its lines hold no days and its total is 0.
 */
const daysOfPeriod = [7, 31, 92, 184, 366]

/**
 * Any side but the own company gets the four agents. The two kinds carry their names under
 * different keys, which end up in the chart's records.
 */
const linesOf = (side: string) =>
  side === ownCompany
    ? ['北辰科技', '远航物流', '青禾医药'].map((corpNameAbbreviation) => ({ corpNameAbbreviation }))
    : ['华北商旅', '华东商旅', '华南商旅', '西部商旅'].map((agentNameAbbreviation) => ({
        agentNameAbbreviation,
      }))

/** Less at weekends, and a slow wave of its own for each line. */
function count(side: string, categoryCode: string, line: number, time: number) {
  // The divisor shrinks later lines and higher codes: for the own company in category 1, the three
  // lines start from 240, 120 and 80. Category 6 has four times the base, so its first line starts
  // from 960 / 6 = 160.
  const level =
    ((side === ownCompany ? 240 : 520) * (categoryCode === '6' ? 4 : 1)) / (line + Number(categoryCode))
  const weekend = [0, 6].includes(new Date(time).getDay()) ? 0.55 : 1
  // Time is cut to whole days before the sine, so the hour of asking doesn't move the wave. It
  // stays within a fifth of the level: 192 to 288 for a weekday level of 240.
  return Math.round(
    level * weekend * (1 + 0.2 * Math.sin(Math.floor(time / day) / (2 + line) + Number(categoryCode))),
  )
}

const sum = (numbers: number[]) => numbers.reduce((total, number) => total + number, 0)

function categoryBlock(side: string, code: string, dimension: string) {
  // Newest first: yesterday, then back a day at a time.
  const times = Array.from(
    { length: daysOfPeriod[Number(dimension)] },
    (_, back) => Date.now() - (back + 1) * day,
  )
  const dataCellList = linesOf(side).map((names, line) => ({
    ...names,
    detailStatsVOList: times.map((time) => ({ time, totalNum: count(side, code, line, time) })),
  }))
  const entries = dataCellList.flatMap(({ detailStatsVOList }) => detailStatsVOList)
  return { totalNum: sum(entries.map(({ totalNum }) => totalNum)), dataCellList }
}

export function periodRecord(side: string, type: string, dimension: string): PeriodRecord {
  const asked = Object.values(categories).filter(({ code }) => type === allCategories || code === type)
  const blocks = asked.map(({ code, block }) => [block, categoryBlock(side, code, dimension)])
  return { dimension, ...Object.fromEntries(blocks) }
}

/** The figures of a summary, each with the categories that it adds up. The mall and the lounges have no chart. */
const figures = {
  operating: ['1', '2', '3', '4', '5'],
  segment: ['1'],
  hotelRoomNight: ['2'],
  trainTickets: ['3'],
  vehicleUsage: ['4'],
  insurance: ['5'],
  dailyActive: ['6'],
  mallVisits: ['7'],
  loungeVisits: ['20'],
}

function summaryOf(side: string): Summary {
  const total = (codes: string[], daysAgo: number) =>
    sum(
      codes.flatMap((code) =>
        linesOf(side).map((_, line) => count(side, code, line, Date.now() - daysAgo * day)),
      ),
    )
  // Growth compares yesterday with the day before: 110 after 100 gives "10%".
  const members = Object.entries(figures).flatMap(([name, codes]) => [
    [`${name}Number`, total(codes, 1)],
    [`${name}GrowthRate`, `${Math.round((total(codes, 1) / total(codes, 2) - 1) * 100)}%`],
  ])
  return { ...Object.fromEntries(members), createTime: String(Date.now()), corpCode: side }
}

export function attendDashboard(view: WebView) {
  // The iOS page takes the record itself, the Android page its JSON text.
  const handOver = (entry: string, record: object) =>
    view.call(`jsMethod.${entry}`, view.isIos ? record : JSON.stringify(record))

  function onChartsTabClick(type: string, dimension: string, side: string) {
    if (type === allCategories) handOver('setTotalCharts', summaryOf(side))
    handOver('setMoreCharts', periodRecord(side, type, dimension))
  }

  function loadPage() {
    view.call('jsMethod.setLoginCorpCode', ownCompany)
    onChartsTabClick(allCategories, '0', ownCompany)
  }

  if (!view.isIos) return view.offer('velmoraAndroid', { loadPage, onChartsTabClick })
  view.offerMessageHandlers({
    trigger: loadPage,
    // An iOS message carries one object, so the choice is unpacked into the arguments that Android
    // passes separately.
    onChartsTabClick: (choice: Record<string, string>) =>
      onChartsTabClick(choice.type, choice.dimension, choice.corpCode),
    passViewHeight() {},
  })
}
