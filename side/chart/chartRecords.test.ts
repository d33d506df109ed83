/*
 * Builds charts from a single flight block under a set clock, and checks the axis, the values and
 * the legend that come out. `chartOf` sets the date and builds the record, `cell` makes entries
 * from pairs of date and count, and the real time returns after each test.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { buildChartRecords } from './chartRecords'
import type { DataCell } from './records'

afterEach(() => vi.useRealTimers())

function chartOf(dimension: unknown, dataCellList: DataCell[], today = '2025-03-10') {
  vi.setSystemTime(new Date(`${today}T14:00`))
  const record = { dimension: dimension as string, airPeriodicOperationalData: { totalNum: 0, dataCellList } }
  return buildChartRecords(record).optionList[0]
}

/**
 * The times are texts of milliseconds for 23:30 local time, so an entry has to be matched by its
 * local day and not by the hours passed.
 */
const cell = (counts: [date: string, count: number][], names: DataCell = {}): DataCell => ({
  ...names,
  detailStatsVOList: counts.map(([date, totalNum]) => ({
    time: String(Date.parse(`${date}T23:30`)),
    totalNum,
  })),
})

// On 03-10 period 2 has 16 spans for January, 14 for February and 5 for the nine days before
// today: 35. On 03-01 the current month adds none, which leaves 30.
it.each([
  ['0', '2025-03-10', 7, '03-03', '03-09'],
  ['1', '2025-03-10', 28, '02-10', '03-09'],
  ['1', '2025-03-31', 31, '02-28', '03-30'],
  ['2', '2025-03-10', 35, '01-01~01-02', '03-09'],
  ['2', '2025-03-01', 30, '01-01~01-02', '02-27~02-28'],
  ['3', '2025-03-31', 6, '2024-10', '2025-03'],
  ['4', '2025-03-10', 12, '2024-04', '2025-03'],
])('the axis of period %s on %s', (dimension, today, ...expected) => {
  const labels = chartOf(dimension, [], today).options.xAxis.data
  expect([labels.length, labels[0], labels.at(-1)]).toEqual(expected)
})

it.each([
  ['0', { '03-07': 1, '03-08': 20 }],
  ['2', { '01-31': 400, '03-07~03-08': 31 }],
  ['3', { '2025-01': 400, '2025-03': 5031 }],
])('period %s counts its entries', (dimension, expected) => {
  // The two entries of 03-08 replace each other by day (20) but add up in a span (1 + 10 + 20 =
  // 31). Today's 5000 counts only by month: 31 + 5000 = 5031.
  const entries = cell([
    ['2025-01-31', 400],
    ['2025-03-07', 1],
    ['2025-03-08', 10],
    ['2025-03-08', 20],
    ['2025-03-10', 5000],
  ])
  const { xAxis, series } = chartOf(dimension, [entries]).options
  const counted = xAxis.data
    .map((label, place) => [label, series[0].data[place]])
    .filter(([, count]) => count)
  expect(Object.fromEntries(counted)).toEqual(expected)
})

// The legend goes by name, so the empty second cell also removes the label of the first, whose
// line stays. The nameless third is numbered by its place among all cells.
it('a cell without counts has no line and takes its label out of the legend', () => {
  const some: [string, number][] = [['2025-03-09', 1]]
  const { series, legend } = chartOf('0', [
    cell(some, { agentNameAbbreviation: '华北', corpNameAbbreviation: '北辰' }),
    cell([], { corpNameAbbreviation: '华北' }),
    cell(some, { agentNameAbbreviation: '' }),
  ]).options
  expect(series.map(({ name }) => name)).toEqual(['华北', '无图例2'])
  expect(legend.data).toEqual(['无图例2'])
})

// The number 0 isn't the text "0", so no axis is found; the cell's label still reaches the legend.
it('a period given as a number has an empty chart', () => {
  expect(chartOf(0, [cell([['2025-03-09', 1]])])).toMatchObject({
    title: '机票航段运营数据：暂无',
    options: {
      series: [],
      xAxis: { data: [] },
      yAxis: { min: 0, max: 100 },
      tooltip: { show: false },
      legend: { data: ['无图例0'] },
    },
  })
})
