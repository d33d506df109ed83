/** The figures of the test mode, for a look at the page without a shell. */
import dayjs from 'dayjs'
import { buildChartRecords } from './chartRecords'
import { allCategories, categories, ownCompany, type PeriodRecord, type Summary } from './records'
import { useChartsStore } from './store'

/**
 * The growth rates are text with their own sign and include rises, falls and zeros, so the page
 * meets each of these cases.
 */
const summary: Summary = {
  operatingNumber: 1489,
  operatingGrowthRate: '50%',
  segmentNumber: 100,
  segmentGrowthRate: '0%',
  dailyActiveNumber: 123,
  dailyActiveGrowthRate: '20%',
  hotelRoomNightNumber: 3,
  hotelRoomNightGrowthRate: '-3%',
  mallVisitsNumber: 4,
  mallVisitsGrowthRate: '0%',
  insuranceNumber: 5,
  insuranceGrowthRate: '5%',
  loungeVisitsNumber: 6,
  loungeVisitsGrowthRate: '-60%',
  trainTicketsNumber: 7,
  trainTicketsGrowthRate: '7%',
  vehicleUsageNumber: 8,
  vehicleUsageGrowthRate: '-8%',
  createTime: '11111111111111',
  corpCode: ownCompany,
}

/**
 * Indexed by the dimension: "0" gives 7 days and "4" gives 365. Any other dimension finds nothing,
 * and the list of days comes out empty.
 */
const daysOfPeriod = [7, 30, 90, 180, 365]

function randomPeriod(categoryCode: string, dimension: string, cellCount: number): PeriodRecord {
  // Runs backwards from yesterday, one entry a day, each with a random count from 1 to 100.
  const detailStatsVOList = Array.from({ length: daysOfPeriod[Number(dimension)] }, (_, index) => ({
    time: dayjs()
      .subtract(index + 1, 'day')
      .valueOf(),
    totalNum: 1 + Math.floor(Math.random() * 100),
  }))
  // Each cell holds the same list of days, so the total is one list's sum times the cells: days
  // that add up to 350 make 1750 for 5 cells.
  const figures = {
    totalNum: cellCount * detailStatsVOList.reduce((sum, { totalNum }) => sum + totalNum, 0),
    dataCellList: Array.from({ length: cellCount }, (_, agentId) => ({
      agentId,
      agentNameAbbreviation: `代理${agentId + 1}`,
      corpNameAbbreviation: `公司${agentId + 1}`,
      detailStatsVOList,
    })),
  }
  const all = Object.values(categories)
  // A code that fits no category leaves this empty, and then the blocks of all categories are
  // filled with the same figures.
  const named = all.filter(({ code }) => code === categoryCode)
  return {
    dimension,
    ...Object.fromEntries((named.length ? named : all).map(({ block }) => [block, figures])),
  }
}

export function fillWithTestFigures() {
  const store = useChartsStore()
  store.saveLoginCorpCode(ownCompany)
  store.updateMoreCharts(buildChartRecords(randomPeriod(allCategories, '0', 5)))
  // A new copy on each call, because the store's shallow ref reacts to another object and not to
  // the same one again.
  store.updateSumOperationData({ ...summary })
}
