/*
 * Turns a period record into ECharts line options, one chart for each block that the record holds.
 * `buildChartRecords` finds the axis by the record's `dimension`, `blockOptions` has `cellValues`
 * lay each cell's entries on it, and `lineOptions` adds the looks. A dimension without an axis
 * still gives titled charts, but empty ones.
 */
import dayjs from 'dayjs'
import type { EChartsOption } from 'echarts'
import { periodAxis, periodTabs, type Axis } from './periods'
import {
  categories,
  chartKeys,
  type CategoryBlock,
  type ChartKey,
  type DataCell,
  type PeriodRecord,
} from './records'

export interface ChartRecord {
  chartsKey: ChartKey
  title: string
  bottomTabs: string[]
  /**
   * The place in `bottomTabs`: the dimension "1" gives 1, which is 近1月.
   */
  tabIndex: number
  options: ReturnType<typeof lineOptions>
}

interface Line {
  name: string
  data: number[]
}

/**
 * ECharts starts again from the first colour when there are more than eight lines.
 */
const lineColours = ['#006bd6', '#f2820c', '#12a172', '#8a5cd6', '#d6455b', '#1aa7c4', '#b8940a', '#66707e']

/**
 * `||` also passes over an empty name, which `??` would keep.
 */
const cellLabel = (cell: DataCell, position: number) =>
  cell.agentNameAbbreviation || cell.corpNameAbbreviation || `无图例${position}`

function cellValues({ detailStatsVOList }: DataCell, axis: Axis) {
  // A label without entries stays at 0, so the line has no gaps.
  const values = axis.labels.map(() => 0)
  for (const { time, totalNum } of detailStatsVOList ?? []) {
    const place = axis.placeOf(dayjs(Number(time)))
    // A moment off the axis, such as today on a daily one, has place -1 and is dropped. Entries of
    // 10 and then 20 under one label leave 20 on a daily axis, where their order matters, and 30
    // on one that adds.
    if (place >= 0) values[place] = (axis.adds ? values[place] : 0) + Number(totalNum ?? 0)
  }
  return values
}

/** The tooltip has no formatter of ours: the chart's own escapes the names, which come from outside. */
function lineOptions(labels: string[], lines: Line[], legend: string[]) {
  const isEmpty = lines.length === 0
  return {
    // WebKit doesn't follow the clip that uncovers the lines, and leaves them cut off.
    animation: false,
    color: lineColours,
    xAxis: {
      type: 'category',
      data: labels,
      axisTick: { show: true, alignWithLabel: true },
      axisLabel: { fontSize: 10, margin: 14 },
    },
    yAxis: isEmpty ? { type: 'value', min: 0, max: 100 } : { type: 'value' },
    tooltip: {
      show: !isEmpty,
      trigger: 'axis',
      confine: true,
      backgroundColor: 'rgba(255, 255, 255, 0.8)',
      textStyle: { fontSize: 10 },
    },
    legend: { data: legend, top: 0, left: 0, itemWidth: 18, itemHeight: 10, textStyle: { fontSize: 12 } },
    grid: { top: isEmpty ? 10 : 55, right: 10, bottom: 10, left: 10, outerBoundsMode: 'same' },
    series: lines.map((line) => ({ type: 'line' as const, ...line })),
  } satisfies EChartsOption
}

/** A cell that counts nothing gets no line, and takes its label out of the legend. */
function blockOptions({ dataCellList }: CategoryBlock, axis?: Axis) {
  const cells = dataCellList ?? []
  const names = cells.map(cellLabel)
  if (!axis) return lineOptions([], [], names)

  const lines = cells.map((cell, position) => ({ name: names[position], data: cellValues(cell, axis) }))
  const counts = ({ data }: Line) => data.some((value) => value !== 0)
  // A cell is also flat if all its entries fall outside the axis.
  const flatNames = lines.filter((line) => !counts(line)).map(({ name }) => name)
  // Compares names, not cells: if two cells share a name and one is flat, the label goes though
  // the other's line stays.
  const legend = names.filter((name) => !flatNames.includes(name))
  return lineOptions(axis.labels, lines.filter(counts), legend)
}

/** One chart for each category that the record holds. */
export function buildChartRecords(record: PeriodRecord) {
  const { dimension } = record
  // Found once, so that all charts of a record count from the same day.
  const axis = periodAxis(dimension)
  const optionList = chartKeys.flatMap((chartsKey): ChartRecord[] => {
    const category = categories[chartsKey]
    const block = record[category.block]
    if (!block) return []
    // A total of 0 reads 暂无 too, like a missing one.
    const title = `${category.title}：${block.totalNum || '暂无'}`
    const options = blockOptions(block, axis)
    return [{ chartsKey, title, bottomTabs: periodTabs, tabIndex: Number(dimension), options }]
  })
  return { dimension, optionList }
}
