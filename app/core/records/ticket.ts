/** Issued tickets of flights and trains, as refunds and changes see them. */
import type { Flight, FlightSolution, SolutionGroup } from './flight'
import type { TrainItem, TrainLeg, TrainTicket } from './journey'
import type { WithNulls } from './nulls'
import type { Id } from './person'

/** What the company allows and charges. */
export interface TicketConfig {
  openRefundApv?: string
  involuntaryRefundApproval?: string
  openChangedApv?: string
  userAutoChangeFlag?: string
  autoChangeServiceFee?: string | number
  showApvRefundFee?: string
  showApvChangedFee?: string
  /** "1": the fee is shown. B stands for refunds and C for changes. */
  showBServiceFeeFlag?: string
  showBCommissionFlag?: string
  showCServiceFeeFlag?: string
  showCCommissionFlag?: string
  /** The management fees, where an application names none. */
  bOperServiceFee?: string | number
  cOperServiceFee?: string | number
}

export interface TicketSegment {
  id?: Id
  tktId?: Id
  segmentId?: Id
  /** The id that most applications name the segment by. */
  idForIos?: Id
  /** "1": replaced by an earlier change. */
  isOldSegment?: string
  sequenceNo?: number
  oi?: string
  b2gRuleId?: Id
  flightSegType?: string
  marketAirline?: string
  /** Where some records have the carrier instead. */
  marketAirLine?: string
  marketFltNo?: string
  carriageAirline?: string
  carriageFltNo?: string
  airlineShortName?: string
  carriageALShortName?: string
  takeoffCity?: string
  takeoffCityName?: string
  takeoffStn?: string
  takeoffAirprotName?: string
  takeoffTerminal?: string
  arriveCity?: string
  arriveCityName?: string
  arriveStn?: string
  arriveAirportName?: string
  arriveTerminal?: string
  departureDate?: string
  arrivalDate?: string
  /** "HH:mm" */
  departureTime?: string
  arrivalTime?: string
  /** Milliseconds, also as a text. */
  takeoffTime?: string | number
  arriveTime?: string | number
  cabinType?: string
  cabinCode?: string
  price?: unknown
  flttp?: string
  craftTypeName?: string
  craftTypeCode?: string
  mealName?: string
  /** The number of stops. */
  stop?: number
  /** "1": the flight has a stop. */
  stopover?: string
  /** "1" not flown, "2" checked in, "3" flown, "4" changed, "5" refunded. */
  ticketStatus?: string
  accountCode?: string
  flightTypeTag?: string
  fareType?: string
  isB2GProtocal?: string
  protocolType?: string
  agentFareLegalRightVO?: { cabinLabel?: string; detailsPage?: string }
  stopCityList?: { airport?: string; cityName?: string; arrivalTime?: string; departureTime?: string }[]
  insureName?: string
  bcSegmentInsureList?: SegmentInsurance[]
}

export interface SegmentInsurance {
  name?: string
  salePrice?: number
  insureMaxNum?: number
  insureNumbers?: string
  olderInsureNumbers?: string
  /** "1" insured, "2" cancelled. */
  insureStatus?: string
}

export interface ApvRecord {
  applyId?: Id
  tktId?: Id
  apvApplyBCType?: string
  apverParId?: Id
  apverName?: string
  /** "1" pending, "2" passed, "3" rejected, "4" withdrawn. */
  apvState?: string
  apvComm?: string
  createTime?: string | number
}

/** A flight ticket with its segments and what happened to it. */
export interface FlightTicket {
  id?: Id
  ticketNo?: string
  /** The number before the last reissue. */
  ticketNoOld?: string
  journeyNo?: Id
  corpCode?: string
  agentId?: Id
  parId?: Id
  psgParId?: Id
  psgName?: string
  hostName?: string
  mobile?: string
  contactName?: string
  contactTel?: string
  bookerMobile?: string
  /** "d" domestic, "i" international. */
  di?: string
  /** Set on a low-cost airline's ticket, which has no number to show. */
  lccPnr?: string
  pnrNo?: string
  officeNO?: string
  playTktNo?: string
  segmentIds?: string
  /** "0" and "7" open; "1" to "3" refund, "4" to "6" change: applied for, cancelling or done; "9", "10" automatic. */
  bcAppStatus?: string
  /** The agent's own state of the ticket; "0" and "7" are open. */
  bcStatus?: string
  /** "0": a changed ticket may be changed again. */
  isBackUpd?: string
  b2gOrderID?: string
  issueBy?: string | number
  issueChannel?: string
  flightSegType?: string
  flightAirLineType?: string
  flightPriceType?: string
  /** "0": refunds and changes run by themselves. */
  autoTktStatus?: string
  privateBookingType?: string
  orderByOthers?: string
  orderType?: string
  travelPolicyId?: Id
  apvRuleId?: Id
  apvState?: string
  approvalUrgency?: string
  attachExpired?: string
  suppAmountValid?: { usedSuppAmount?: number; availableSuppAmount?: number }
  marlundChangeFlightFlag?: string
  changeAndRefundAuth?: unknown
  createtime?: string | number
  createDate?: string | number
  createTime?: string | number
  updateTime?: string | number
  bcSegmentVOList?: TicketSegment[]
  enjoyFlyingAirInfoVOList?: {
    bcSegmentId?: Id
    segmentId?: Id
    productName?: string
    productDetail?: string
  }[]
  /** Refunds and changes, the oldest first. */
  bcApplyInfoVOList?: RefundApplication[]
  /** `operType`: "0" refund applied for, "1" and "17" automatic refund, "3" refunded. */
  bcOperHistoryVOList?: { operType?: string; applyId?: Id; tktId?: Id; refundFee?: number }[]
  bcApvHistoryVOList?: ApvRecord[]
  /** Ours: the configuration that came with the ticket's list. */
  bcConfigVo?: TicketConfig
}

/** Pictures of an application, in base64. */
export interface ApplicationPicture {
  applyType: '0'
  fileName: string
  name: string
  attachContent: string
}

/** What an application has cost. Fields with a "B" belong to a refund, those with a "C" to a change. */
interface ApplicationDetail {
  id?: Id
  tktID?: Id
  dealBOperFee?: number
  dealBServiceFee?: number
  autoRefundServiceFee?: number
  dealBRealPrice?: number
  cserviceFee?: number
  applyCServiceFee?: number
  cfee?: number
  supplierCFee?: number
  cupClassFee?: number
  supplierUpClassFee?: number
}

/** The estimate of a refund. It goes back, completed, as the application. */
export interface RefundApplication {
  bcApplyInfo?: ApplicationDetail
  /** "0" voluntary, "1" not. */
  refundType?: string
  tktInvRefd?: string
  tktrfdRemark?: string
  applyBCDesc?: string
  applyCancelBCDesc?: string
  phoneNo?: string
  applyBOperFee?: number
  dealBOperFee?: number
  applyBServiceFee?: number
  dealBServiceFee?: number
  autoRefundServiceFee?: number
  dealBRealPrice?: number
  allowUserAutoRefund?: string
  autoRefund?: string
  b2gRefund?: string
  bfeeNote?: string
  refundRules?: string
  contactPhone?: string
  exchangeStatus?: string
  tktID?: Id
  /** Of a change: its fee and the difference of the fares, as charged and as estimated. */
  cFee?: number
  cUpClassFee?: number
  supplierCFee?: number
  applySupplierCFee?: number | string
  supplierUpClassFee?: number
  applySupplierUpClassFee?: number | string
  applySegments?: { cabinType?: string }[]
  refundGroupList?: unknown[]
  attachList?: (ApplicationPicture | { filePath?: string })[]
  /** "0" as usual, "1" urgent. */
  approvalUrgency?: string
  /** Person ids joined by ",". */
  selectedApvers?: string
  [field: string]: unknown
}

/** A train: an order's own, a leg of its transfer, or the one that a ticket was changed to. */
export interface RailLeg extends TrainLeg {
  costDayNum?: number
  trainBox?: string
  trainSeatNo?: string
  /** Of a changed ticket: users of level "0" may refund it or change it again. */
  changeAndRefundAuth?: unknown
  contactorName?: string
  contactorMobile?: string
  contactorTel?: string
  preBookingName?: string
  preBookingMobile?: string
}

export interface RailTicket extends Omit<TrainTicket, 'trainChangedTktPO'> {
  parId?: Id
  trainChangedTktPO?: RailLeg
  trainChangeMarkup?: string | number
  trainChangeRunErrandsFee?: string | number
  changeCost?: number
  /** What the new ticket costs more. */
  fee?: number
  /**
   * "0" issued; refund: "1" applied for, "2" done, "3" failed, "10" done but not paid out; change: "4" to "6" applied
   * for, "7" cancelling, "8" done, "9" failed.
   */
  trainBCStatus?: string
  trainRefundAmount?: number
  trainRefundMarkup?: string | number
  trainRefundRunErrandsFee?: string | number
  /** "1": the fee is paid before the refund. */
  trainRefundRepayFlag?: string
}

/** A train item with what refunds and changes add. Fees are for one person. */
export interface RailOrder extends Omit<TrainItem, 'passengerVOList'>, RailLeg {
  psgName?: string
  mobile?: string
  suppAmountValid?: FlightTicket['suppAmountValid']
  orderByOthers?: string
  lccPnr?: string
  trainBCStatus?: string
  trainRefundServiceFee?: number
  trainRefundAmount?: number
  trainChangeServiceFee?: number
  /** The application of the change that is under way. */
  bcApplyId?: Id
  marlundInvoiceTips?: string[]
  passengerVOList?: RailTicket[]
}

// These go back to the server, so the pages hold them with their nulls.
export type Ticket = WithNulls<FlightTicket>
export type Segment = WithNulls<TicketSegment>
export type Application = WithNulls<RefundApplication>
export type Config = WithNulls<TicketConfig>
export type TrainOrder = WithNulls<RailOrder>
export type TrainPassenger = WithNulls<RailTicket>
export type Train = WithNulls<RailLeg>

/** The order detail that a refund or change list was opened from. */
export interface OrderContext {
  /** Limits the lists to this journey. */
  journeyNO?: Id
  /** The journey's items. */
  hasFlight?: unknown[] | null
  hasTrain?: unknown[] | null
  isPrivateBooking?: string
  orderByOthers?: string
}

/** What the filter bar of the classic lists reports. An index is absent when its label is unknown. */
export interface FilterChoice {
  privateLabel?: string
  journeyLabel?: string
  orderByOthersLabel?: string
  privateIndex?: number
  journeyIndex?: number
  orderByOthersIndex?: number
}

/** What a classic list was left with. */
export interface SavedSearch {
  isFlight?: boolean
  option?: FilterChoice
}

/** A flight ticket as a list hands it to the change pages. */
export type TicketToChange = Omit<Ticket, 'bcSegmentVOList'> & {
  /** It is opened to show its change, not to apply for one. */
  alerted?: boolean
  bcSegmentVOList?: (Segment & { isSelected?: boolean })[] | null
}

/** What the search for a new flight works from. */
export interface ChangeSearch {
  /** The place of the list's state filter; on the way straight to the search, whether that is "全部" or "已改签". */
  selectState?: number | boolean
  bcSegmentVOList?: Segment[] | null
  /** One leg is searched for, and that is the way there. */
  isSingle?: boolean
  isGo?: boolean

  // From the choice of segments:
  flightSegType?: string | null
  /** Goes to the server as it is: a text for a transfer, a number for a round trip. */
  queryType?: string | number
  /** The segments are those of a transfer, and only the chosen ones are listed. */
  isTransfer?: boolean
  /** Both legs are searched for as a round trip. */
  returnFlight?: boolean
  selectNum?: number
  /** Where some segments stay: the place of the first that is changed, and when its neighbour leaves, "YYYY-MM-DD HH:mm". */
  exchangeSegIndex?: number
  anotherDepartureDate?: string
  /** Between two that stay: when the later one leaves. */
  nextDepartureDate?: string

  // From the lists of flights:
  /** Chosen in place of the old flights' own. */
  searchedDays?: { departureDate: string; returnDate?: string }
  /** The new flight is a transfer. */
  isTransferFlight?: boolean
  goSolutionGroupIndex?: number | null
  goSolutionGroup?: SolutionGroup
  rtDepartureDate?: string
  solutionGroupIndex?: number | null
  /** The fares of the chosen pair of flights. */
  solutionGruop?: SolutionGroup
}

/** A fare that a ticket can be changed to. Its first flight lists the same cabin with extra rights. */
export type ChangeFare = Omit<FlightSolution, 'flightVOForAppList'> & {
  flightVOForAppList: (Flight & { rightSolutionVOForApp?: FlightSolution[] | null })[]
  /** The one of those that was chosen. */
  fareRightSolutionVO?: FlightSolution
}

/** What the airline's own sales site asks for a change. */
export interface UpgradeAmounts {
  totalDiffAmount?: number
  totalPosturAmount?: number
  rtnTktPostUpgradeAmountList?: unknown[]
}

/** Texts with two decimals: the management fee, the airline's fee and the difference of the fares. */
export interface EstimatedFees {
  alertManagerFee?: string
  alertFee?: string
  alertUpFee?: string
}

/** The new flight as a cabin page hands it over. */
export interface NewTicket {
  owSolutionGroup: { solutionGroupIndex?: number | null; solutionVOForAppList: [ChangeFare] }
  flightType: 'OW' | 'RT'
  upgradeAmountVO?: WithNulls<UpgradeAmounts>
  /** Only for a change that runs by itself. */
  autoTkt?: EstimatedFees
}

/** A change has put another segment in its place. */
export const isReplacedSegment = ({ isOldSegment }: Segment) => isOldSegment === '1'
/** A segment without the mark is neither. */
export const isCurrentSegment = ({ isOldSegment }: Segment) => isOldSegment === '0'
