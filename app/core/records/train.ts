import type { BookingParams } from './booking'
import type { TrainItem as BookedTrain } from './journey'
import type { Id } from './person'

export interface TrainSeat {
  seatIndex?: number
  seatType?: string
  seatTypeDes?: string
  price?: string | number
  leftNumber?: string | number
  /** "1": against the traveller's policy, whose broken rules follow. */
  contrpolicy?: string
  contraryPolicyVOList?: string[]
  /** The policy's price limits, where it has any. */
  sleeperHighPrice?: number
  commonHighPrice?: number
  highspeetHighPrice?: number
  /** Of its train, where seats of several trains stand together. */
  trainType?: string
}

export interface Train {
  trainIndex?: number
  trainCode?: string
  trainType?: string
  /** Where the traveller gets on and off. */
  fromStation?: string
  arriveStation?: string
  /** Where the train starts and ends. */
  startStation?: string
  endStation?: string
  fromDate?: string
  /** "HH:mm" */
  fromTime?: string
  arriveDate?: string
  arriveTime?: string
  /** Minutes. */
  costTime?: number
  costDays?: string | number
  seatList?: TrainSeat[]
  /** The lowest price of all seats, 0 without any. */
  lowPriceSeat?: number
  /** "1": standing tickets are sold too. */
  hasNoSeatType?: string
  /** The leg of a transfer, from 1. */
  sequence?: number
}

export interface TrainTerms {
  /** "2" and "4" carry the service and grab fees. */
  channel?: string
  trainPurchaseFee?: number
  sameWayServiceFee?: number
}

export interface Trains extends TrainTerms {
  trainVOList?: Train[]
  trainTypeList?: string[]
  fromStationList?: string[]
  arriveStationList?: string[]
  /** "0" bought on the traveller's behalf, "1" with the traveller's own account, "2" either. */
  ticketModel?: string
  canGrabTicket?: string
}

export interface TrainTransfer {
  trainIndex?: number
  transferTrainIndex?: number
  fromStation?: string
  arriveStation?: string
  /** Two names joined by "-" when the second train leaves from another station. */
  transferStation?: string
  /** Minutes, or hours and minutes joined by ":". */
  transferStopTime?: string | number
  totalCostTime?: number
  trainVOList?: Train[]
}

export interface Transfers extends TrainTerms {
  transferTrainVOList?: TrainTransfer[]
  /** "N" after the last page. */
  canQuery?: string
}

/** The answer that a train or transfer was chosen from. */
export interface TrainTickets extends Trains, Transfers {
  /** Ours: the model that the user chose, "0" or "1". */
  selectTicketModel?: string
}

/** A fee counts when its flag is "1". */
export interface ServiceFee {
  hasServiceFee?: string
  serviceFee?: number
}

export interface AgentFee {
  hasAgentServiceFee?: string
  agentServiceFee?: number
}

export interface FeesOfPrice extends ServiceFee, AgentFee {
  ticketPrice?: string | number
}

/** What one ticket costs beside its price; a fee that doesn't apply is 0. */
export interface FeeEntry {
  hasServiceFee?: string
  serviceFee: number
  agentFee: number
  grabFee: number
  techService: number
  /** Counts when the agent buys the ticket. */
  trainPurchaseFee: number
}

/** The train flow's working record, in the order in which its pages fill it. */
export interface TrainParams extends BookingParams {
  /** Names of stations or cities. */
  depStation?: string
  arriveStation?: string
  depDate?: string
  /** High-speed trains only. */
  checkGT?: boolean
  /** The search is for the new train of a bought ticket. */
  changeJourney?: boolean
  trainItemHistory?: { depStation: string; arriveStation: string }[]
  /** The two cities of the approval form that the booking started from. */
  approvalStation?: { departureCityName?: string; arrivalCityName?: string }
  departureCityCode?: string
  arrivalCityCode?: string

  tickets?: TrainTickets
  /** A direct train or a transfer. */
  trainVO?: Train & TrainTransfer

  /** One seat for each train, so two mean a transfer; and the fees of each. */
  trainSeatVO?: TrainSeat[]
  trainPlusFee?: FeeEntry[]
  /** The order for these seats is under way or through. */
  isOrdered?: boolean

  /** The fields below it count only while it is set. */
  isTicketGrab?: boolean
  /** The other trains that will do. */
  ticketGrabVOList?: Train[]
  /** The seats that will do, the booked one among them. */
  ticketGrabSeatList?: TrainSeat[]
  /** "YYYY-MM-DD HH:mm" */
  ticketGrabTime?: string
  trainGrabPlusFeeVOList?: FeesOfPrice[]

  /** Keys such as "1A"; with `executeSeatRule` no other seats will do. */
  bookSelectSeat?: string[]
  executeSeatRule?: boolean
  /** A standing ticket will do. */
  noSeat?: boolean
  /** The 12306 account that buys the tickets. */
  trainAccount?: { accountNo: string; purchaseAccountId: Id } | null
}

/** The record as the list leaves it, and as a seat page does. */
export type ChosenTrain = TrainParams & Required<Pick<TrainParams, 'tickets' | 'trainVO'>>
export type ChosenSeats = ChosenTrain & Required<Pick<TrainParams, 'trainSeatVO' | 'trainPlusFee'>>

export interface TrainItemPassenger {
  trainItemID?: Id
  /** The person; 0 or less for a temporary traveller. */
  passengerId?: Id
  psgParId?: Id
  psgName?: string
  psgNameEn?: string
  gender?: string
  birthday?: string | number
  mobile?: string
  email?: string
  emailLanguage?: string
  userLevel?: string
  corpCode?: string
  costCenterInfo?: string
  costCenterType?: string
  departMentId?: Id
  departmentName?: string
  itemId?: Id
}

export interface TrainItem extends Omit<BookedTrain, 'passengerVOList'> {
  passengerVOList?: TrainItemPassenger[]
}

/** A change of a booked train. */
export interface TrainChange {
  changeReason?: string
  changeMobile?: string
  trainItemVO?: TrainItem
  travelPolicyId?: Id
}

/** The tickets are hunted for, since none were left. */
export const isGrabOrder = (order: { grabTicketFlag?: string | null }) => order.grabTicketFlag === '1'

/** How tickets are bought. A search that offers `either` leaves the choice to the traveller. */
export const TicketModel = { legwork: '0', ownAccount: '1', either: '2' } as const

/** The agency buys on the traveller's behalf. */
export const isLegwork = (order: { ticketModel?: string | null }) => order.ticketModel === TicketModel.legwork

/** The traveller buys with his own 12306 account. An order that names no model is neither. */
export const usesOwnAccount = (order: { ticketModel?: string | null }) =>
  order.ticketModel === TicketModel.ownAccount

/** These channels sell with the railway's real-name data, take fees of their own and grab among several trains. */
export const isFullChannel = (terms?: { channel?: string | null }) =>
  terms?.channel === '2' || terms?.channel === '4'
