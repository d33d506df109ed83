export interface JourneyItems {
  airItemVOList?: Item[]
  trainItemVOList?: Item[]
  hotelItemVOList?: Item[]
  carItemVOList?: Item[]
  coachItemVOList?: Item[]
}

export type Item = Record<string, unknown>

interface Approval {
  toState: '0' | '1' | '2'
  apverName: string
  apverParId: number
  apverLevel: string
  apvComm: string
  createTime: number
}

/** Fields and codes as the pages' order records have them. */
export interface Journey extends JourneyItems {
  journeyNo: number
  jourState: string
  di: 'd' | 'i'
  privateBookingType: '1' | '2'
  airItemPayStatus: string
  createtime: number
  /** When the tickets were ordered; they come a little later. */
  orderedAt?: number
  /** The level that decides now. */
  apvLevel?: string
  /** The approvers that the applicant has named, in the order of their levels. */
  chosenApvers?: number[]
  apvHistoryVOList: Approval[]
  passengerVOList: { psgName: string; psgParId: number; isTempPsg: string }[]
  bookerId: number
  [field: string]: unknown
}
