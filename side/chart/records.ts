/** What the shell hands to the dashboard. */

type Figure =
  | 'operating'
  | 'segment'
  | 'dailyActive'
  | 'hotelRoomNight'
  | 'mallVisits'
  | 'insurance'
  | 'loungeVisits'
  | 'trainTickets'
  | 'vehicleUsage'

/** Yesterday's figures. A growth is a text such as "50%" or "-3%". */
export type Summary = { [F in Figure as `${F}Number`]?: number | null } & {
  [F in Figure as `${F}GrowthRate`]?: string | null
} & {
  createTime?: string
  /** The side that the figures belong to: "korhalt", "agent", or another company's code. */
  corpCode?: string | null
}

export interface DetailEntry {
  /** Milliseconds, also as a text. */
  time: number | string
  totalNum?: number | null
}

/** One line of a chart. */
export interface DataCell {
  agentId?: number
  agentNameAbbreviation?: string | null
  corpNameAbbreviation?: string | null
  detailStatsVOList?: DetailEntry[] | null
}

export interface CategoryBlock {
  totalNum?: number | null
  dataCellList?: DataCell[] | null
}

/** The charts in their order: the code that the shell knows each by, and its block of a period record. */
export const categories = {
  daily: { code: '6', block: 'dailyActiveOperationalData', title: '日活运营数据' },
  flight: { code: '1', block: 'airPeriodicOperationalData', title: '机票航段运营数据' },
  hotel: { code: '2', block: 'hotelPeriodicOperationalData', title: '酒店运营数据' },
  train: { code: '3', block: 'trainPeriodicOperationalData', title: '火车运营数据' },
  insure: { code: '5', block: 'insurePeriodicOperationalData', title: '保险运营数据' },
  car: { code: '4', block: 'carPeriodicOperationalData', title: '租车运营数据' },
} as const

export type ChartKey = keyof typeof categories

export const chartKeys = Object.keys(categories) as ChartKey[]

/** In place of a category's code. */
export const allCategories = '0'

/** The figures of one period, "0" to "4", for the categories that the shell refreshes. */
export type PeriodRecord = { dimension: string } & {
  [Key in ChartKey as (typeof categories)[Key]['block']]?: CategoryBlock | null
}

/** The platform's own company, and the code of its test account. */
export const ownCompany = 'korhalt'
export const ownCompanyInTests = 'Velmoratest3'
export const agents = 'agent'
