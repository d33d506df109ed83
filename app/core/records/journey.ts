import type { ServerCert } from './certificate'
import type { Id } from './person'

// A journey (an order) with its items as the server sends it. Flags are texts, "1" for yes. A `Moment` is in
// milliseconds. `services/codes/order` gives the texts of the state codes.

type Flag = string
export type Moment = number

/** A traveller of a journey or a travel order. */
export interface JourneyPassenger {
  /** The person; 0 or less for a temporary traveller. */
  psgParId?: Id
  psgName?: string
  psgNameEn?: string
  isTempPsg?: string
  hostName?: string
  inHostName?: string
  engsName?: string
  enggName?: string
  gender?: string
  birthday?: string | number
  nation?: string
  mobile?: string
  email?: string
  emailLanguage?: string
  defaultCity?: string
  certNo?: string
  certType?: string
  expiryDate?: ServerCert['expiryDate']
  birthDate?: ServerCert['birthDate']
  emergencyContactionName?: string
  emergencyContactionEmail?: string
  emergencyContactionMobile?: string
  remarkDisplay?: string
  parreMark?: string
  employeeNo?: string
  userLevel?: string
}

/** A journey (an order with its items) or a travel order that a booking starts from. */
export interface JourneyVO {
  journeyNo?: Id
  jourState?: string
  orderType?: string
  privateBookingType?: string
  /** The approval form. */
  relatedApprovalNO?: string
  travelPolicyId?: Id
  apvruleId?: Id
  costCenterInfo?: string
  costCenterType?: string
  departmentId?: Id
  departmentName?: string
  itemId?: Id
  corpCode?: string
  corpName?: string
  contactName?: string
  contactEmail?: string
  contactMobile?: string
  /** "d" domestic, "i" international. */
  di?: string
  /** "6": sold directly by the airlines; "3": the urgent-approval check asks for the journey's own `parId`. */
  dataFrom?: string
  createtime?: Moment
  agentId?: Id
  corpId?: Id
  parId?: Id
  bookerId?: Id
  bookerName?: string
  bookerTel?: string
  bookerEmail?: string
  contactTel?: string
  /** Booked for the user by another person. */
  orderByOthers?: Flag
  privateBookingFrontTypeEq?: string
  bookType?: string
  passengerVOList?: JourneyPassenger[]

  /** Missing or "n": not paid online. */
  airItemPayStatus?: string | null
  payconfirm?: Flag
  /** "2" no password set, "3" locked; any other value but "0" asks for the transaction password. */
  isPayPwd?: string
  actualPayAmount?: number
  jourRepayVO?: { repayAmount?: number }
  /** "0": a repayment is owed for each of the `roomCount` rooms. */
  shouldSeparateOrder?: Flag
  roomCount?: number
  deliveryFee?: number
  amountPolicyPrice?: number
  exceedStandardFlag?: Flag

  needApv?: Flag
  isApproval?: unknown
  /** "0": urgent approval may be offered. */
  sendApvMode?: string
  approvalUrgency?: Flag
  /** The level that decides now, and the last one. */
  apvLevel?: string | number
  jourHighestApvLevel?: string | number
  apvHistoryVOList?: ApvStep[]

  travelPurpose?: string
  appJourneyDesc?: string
  description?: string
  customFieldVals?: { id?: Id; customNameChn?: string; inputValueChn?: string }[]
  /** The stored paths of up to five attachments. */
  icsAttachment?: string
  icsAttachment1?: string
  icsAttachment2?: string
  icsAttachment3?: string
  icsAttachment4?: string
  /** "1": attachments are closed. */
  attachExpired?: Flag
  journeyExtensionVO?: {
    /** "0" no delivery of vouchers. */
    deliveryType?: string
    deliveryFlag?: Flag
    deliveryRemark?: string
    contactName?: string
    contactTel?: string
    deliveryAddress?: string
  }

  /** What the company lets users cancel: a planned trip, a trip that awaits booking. */
  bcConfigPO?: { cancelPlannedTrip?: Flag; cancelScheduledTrip?: Flag }
  marlundChangeFlag?: Flag
  marlundRefundFlag?: Flag
  /** "4": settled, under the number `oaOrderNo`. */
  synOaFlag?: string
  oaOrderNo?: string
  hasRefundOrChange?: unknown
  canBookVipRoomFlag?: Flag
  loungeOrderVOList?: LoungeOrder[]

  airItemVOList?: AirItem[]
  trainItemVOList?: TrainItem[]
  hotelItemVOList?: HotelItem[]
  carItemVOList?: CarItem[]
  coachItemVOList?: CoachItem[]
}

/** A journey as a list shows it. */
export interface JourneyRow extends JourneyVO {
  allPsgNames?: string
  isEndorseTicket?: Flag
}

export interface ApvStep {
  /** "0" pending, "1" passed, else rejected. */
  toState?: string
  apverParId?: Id
  apverName?: string
  /** The approver for whom another one acted; shown when `publicGrantFlag` is "0". */
  oriApverName?: string
  publicGrantFlag?: string
  apverLevel?: string | number
  apvComm?: string
  createTime?: Moment
}

export interface LoungeOrder {
  journeyNo?: Id
  agentId?: Id
  supplierOrderNo?: string
  airportName?: string
  terminal?: string
  loungeName?: string
  loungeTravelerVOList?: { name?: string }[]
}

interface Payable {
  /** "0": the item is neither paid nor shown with the payment. */
  applicableScopeFlag?: Flag
}

/** The policy that an item breaks, the reason given, and by how many yuan. */
interface Violation {
  contrPolicy?: Flag
  contrContent?: string
  contrReason?: string
  policyPrice?: number
}

interface Fees {
  serviceFee?: number
  agentServiceFee?: number
  hasServiceFee?: Flag
  hasAgentServiceFee?: Flag
}

/** Prices are for one passenger. */
export interface AirItem extends Payable, Violation, Fees {
  airItemNo?: Id
  /** "1"; any other value marks a deleted item, as `lowestType` does. */
  airItemState?: string
  lowestType?: unknown
  /** A `JourType`. */
  jourType?: string
  /** "o" the outbound direction. */
  oi?: string
  /** "TS" a transfer, "RT" a return trip. */
  flightSegType?: string
  listODAirItemVO?: AirTrip[]
  segmentVOList?: AirSegment[]
  passengerVOList?: AirPassenger[]
  totalPrice?: number
  airportTax?: number
  fuelTax?: number
  /** All taxes together. */
  totalTax?: number
  /** The booking code of a low-cost airline, which issues no ticket numbers. */
  lccPnr?: string
  /** When the ticket has to be issued. */
  tktl?: Moment
  accountCode?: string
  issueBy?: string | number
  cabinCodeName?: string
  agentFareLegalRightVO?: { cabinLabel?: string; detailsPage?: string }
  enjoyFlyingAirInfoList?: { productName?: string; productDetail?: string }[]
  daddReduceFeeTKTId?: Id
  hasRefundOrChange?: unknown
  /** The cheaper flight that approvers see. */
  recommend?: {
    segmentVOList?: AirSegment[]
    ticketPrice?: number
    airportTax?: number
    fuelTax?: number
    serviceFee?: number
    agentServiceFee?: number
  }
  /** Joined by ",". */
  parGuestname?: string
  takeoffStn?: string
  arriveStn?: string
  departureDate?: Moment
}

/** One direction of a flight item. */
export interface AirTrip {
  /** "o" outbound. */
  odName?: string
  /** Minutes. */
  odFlyTime?: number
  /** City codes. */
  transferInfo?: string[]
  departureDate?: Moment
  takeoffStn?: string
  arriveStn?: string
  departureCityName?: string
  arrivalCityName?: string
  flightSegType?: string
  /** The refund and change rules. */
  ei?: string
  segmentVOList?: AirSegment[]
}

export interface AirSegment {
  segmentId?: Id
  marketAirline?: string
  marketFltNo?: string
  airlineShortName?: string
  airlineFullName?: string
  /** The airline's telephone number. */
  airlineRemark?: string
  /** Set on a code-share flight only. */
  carriageAirline?: string
  carriageFltNo?: string
  carriageALShortName?: string
  takeoffTime?: Moment
  arriveTime?: Moment
  takeoffStn?: string
  arriveStn?: string
  takeoffCity?: string
  arriveCity?: string
  takeoffCityName?: string
  arriveCityName?: string
  takeoffAirprotName?: string
  arriveAirportName?: string
  takeoffTerminal?: string
  arriveTerminal?: string
  cabinType?: string
  cabinCode?: string
  cabinCodeName?: string
  cabinDiscount?: string | number
  craftTypeName?: string
  craftTypeCode?: string
  mealName?: string
  /** "2:35" */
  flytime?: string
  /** Kilometres. */
  tpm?: string | number
  /** "1": the plane lands on the way. */
  stopover?: Flag
  /** How often it does. */
  stop?: string | number
  /** "GP": a government fare. */
  accountCode?: string
  /** Minutes, or "2:35". */
  transferDuration?: string | number
  stopCityList?: { cityName?: string; arrivalTime?: string; departureTime?: string }[]
  ei?: string
  airFareRule?: FareRule
  baggage?: string
  /** "0" an agreement fare, "1" a rebate after purchase. */
  protocolType?: string
  fliggy?: unknown
  lccCustomerRegulations?: string | string[]
  segmentInsureVO?: unknown
  segmentInsureVOList?: {
    name?: string
    salePrice?: number
    /** Copies for one person. */
    insureMaxNum?: number
    insureCorp?: string
    content?: string
  }[]
  segmentRapidrailVOList?: {
    startStationNameCN?: string
    endStationNameCN?: string
    seatAmount?: number
    /** With the status "SB" its amount takes the place of the seat's. */
    relateRapidrailVOList?: { status?: string; payAmount?: number; errorMessage?: string }[]
  }[]
  /** A car to or from this flight is already booked. */
  delivery?: Flag
  pickUp?: Flag
}

interface BaggageSize {
  pieces?: string | number
  weight?: string | number
  weightUnit?: string
  length?: string | number
  width?: string | number
  height?: string | number
  sizeUnit?: string
}

interface IntlBaggageSize {
  piecesWeightLimit?: { allowedPieces?: string | number }
  sizeLimit?: { kg?: string | number; threeSum?: string | number }
}

export interface FareRule {
  /** Domestic: a heading and its lines. */
  refundAndReissueFormat?: string[]
  baggage?: { checkIn?: BaggageSize; hand?: BaggageSize }
  /** International from here on. */
  minStay?: string
  maxStay?: string
  cancelAndRefund?: string
  change?: string
  /** By airline code and flight number. */
  baggageInfo?: Record<string, { checkIn?: IntlBaggageSize; hand?: IntlBaggageSize }>
}

export interface AirPassenger extends JourneyPassenger {
  passengerId?: Id
  parId?: Id
  /** Several are joined by "," or ";". */
  ticketNumber?: string
  /** Ticket ids joined by ",". */
  tktIdSign?: string
  /** The refund and change states of the tickets, joined by ",". */
  bcAppStatus?: string
  relateInsureVOList?: { insureNumber?: string }[]
  gpCheckNum?: string
}

/** A leg of a transfer, or what a train item says of its only train. Prices are for one passenger. */
export interface TrainLeg extends Fees {
  trainSegmentId?: Id
  /** From 1. */
  sequenceNo?: number
  trainCode?: string
  trainCodeType?: string
  fromStation?: string
  arriveStation?: string
  fromTime?: Moment
  arriveTime?: Moment
  seatType?: string
  grabTicketFlag?: Flag
  price?: number
  sameWayServiceFee?: number
  grabTicketFee?: number
  trainPurchaseFee?: number
}

interface GrabTrain {
  trainCode?: string
  fromTime?: Moment
  arriveTime?: Moment
  fromStation?: string
  arriveStation?: string
}

export interface TrainItem extends TrainLeg, Payable, Violation {
  trainItemID?: Id
  journeyNo?: Id
  corpCode?: string
  /** Of a ticket that is refunded or changed; within a journey the journey has it. */
  privateBookingType?: string
  /** "1"; any other value marks a deleted item. */
  trainItemStatus?: string
  startStation?: string
  endStation?: string
  costDayNum?: number
  costTime?: number
  /** "1A,2F" */
  chooseSeats?: string
  isMust?: Flag
  orderStatus?: string
  /** The railway's order number. */
  outTicketBillNO?: string
  /** "2" and "4" carry the service fee. */
  channel?: string
  /** "0" bought on the traveller's behalf. */
  ticketModel?: string
  grabAcceptNoSeat?: Flag
  grabCloseTime?: string
  grabFirstTrainNOVO?: GrabTrain
  grabTrainNOVOList?: GrabTrain[]
  grabTrainSeatVOList?: { trainType?: string; seatType?: string; seatTypePrice?: number }[]
  grabSeatType?: string
  insurePrice?: number
  buyInsure?: Flag
  /** "0" the first plan, else the second. */
  insureType?: string
  trainTransfer?: Flag
  trainSegmentVOList?: TrainLeg[]
  passengerVOList?: TrainTicket[]
  createTime?: Moment
  /** Joined by ",". */
  allPsgName?: string
  contactorName?: string
  contactorMobile?: string
  /** The change that the item comes from. */
  bcApplyId?: Id
}

/** One passenger's ticket for one leg. */
export interface TrainTicket extends JourneyPassenger {
  passengerId?: Id
  /** From 1. */
  trainSequenceNo?: number
  trainSegmentId?: Id
  trainSeatType?: string
  /** Coach and seat. */
  trainBox?: string
  trainSeatNo?: string
  trainPrice?: number
  /** The ticket after a change. */
  trainChangedTktPO?: (TrainLeg & { trainBox?: string; trainSeatNo?: string }) | null
}

export interface HotelItem extends Payable, Omit<Violation, 'policyPrice'>, Fees {
  hotelItemId?: Id
  /** "1"; any other value marks a deleted item. */
  hotelItemState?: string
  hotelBookStatus?: string
  cacheFlag?: Flag
  /** "1": the aggregator's, can be changed and cancelled; "3": one of the company's own, is removed instead. */
  hotelSource?: string
  vendorCode?: string
  hotelName?: string
  hotelAddress?: string
  /** Joined by ",". */
  hotelTel?: string
  hotelCity?: string
  checkinDate?: Moment
  checkoutDate?: Moment
  livingNights?: number
  arriveLastTime?: string
  roomType?: string
  roomBedType?: string
  roomCount?: number
  meal?: string
  /** "Y" free, "C" charged, "N" none. */
  internet?: string
  hotelAmenities?: string
  /** One room for the whole stay. */
  amount?: number
  /** "T" at the hotel, any other value prepaid. */
  paymentMethod?: string
  /** "1" paid, "2" partly refunded, "3" refunded, else unpaid. */
  prePayStatus?: string
  paymentDeadLine?: string
  creditcardAssureStatus?: number
  isTcGuarantee?: Flag
  /** Whether the card holder has confirmed the guarantee by SMS: "Y" or "N". */
  guaranteeComfirm?: string
  createTime?: Moment
  hotelBookNo?: string
  hotelReservationId?: string
  hotelCancelNo?: string
  errorMessage?: string
  cancelHotelPolicy?: string
  bookHotelPolicy?: string
  hotelPolicy?: string
  appendFee?: string
  specialRequirements?: string
  invoiceMode?: string
  /** "0" breaks the policy. */
  isDenyTravelPolicy?: string
  denyTravelPolicyDesc?: string
  denyTravelPolicyReason?: string
  policyPrice?: number | string
  exceedStandardAmount?: number
  shouldSeparateOrder?: Flag
  marlundCorpHotelTips?: string
  passengerVOList?: HotelGuest[]
  jourHotelitemHistoryVO?: HotelChange
  hotelCheckInfoVO?: HotelReview
  guestName?: string
  checkInName?: string
  /** Joined by ",". */
  allCheckInName?: string
  contactorName?: string
  contactorTel?: string
}

/** The person who opens a room has "1" in `isCheckInPerson`, or in `isCheckinPerson` within a change. */
export interface HotelGuest extends JourneyPassenger {
  name?: string
  parID?: Id
  corpId?: Id
  isCheckInPerson?: Flag
  isCheckinPerson?: Flag
  roomNumber?: number
}

/** A change of dates or guests: "0" under way, "1" done, "2" failed. */
export interface HotelChange {
  status?: string
  checkinDate?: Moment
  checkoutDate?: Moment
  livingNights?: number
  passengerVOList?: HotelGuest[]
}

/** What the hotel says of the stay afterwards. */
export interface HotelReview {
  resid?: Id
  checkstatus?: string
  checkinfoRoomquantity?: number
  checkinfoRoomnigh?: number
  checkinfoStart?: string | number
  checkinfoEnd?: string | number
  totalrateAmount?: number
  checkinfoCurrency?: string
}

export interface CarItem extends Violation, Fees {
  carItemId?: Id
  /** Shared by the cars of one order. */
  referenceId?: Id
  journeyNo?: Id
  /** "1"; any other value marks a deleted item. */
  carItemStatus?: string
  resStatus?: string
  /** "QV" the travel agency's own channel. */
  vendorCode?: string
  /** "3" the map provider's ride-hailing. */
  platformType?: string
  serviceType?: string
  vehicleClass?: string
  pickupDateTime?: Moment
  startPosAddress?: string
  endPosAddress?: string
  price?: number
  driverName?: string
  driverTel?: string
  vehicleNumber?: string
  orderNo?: string
  cancelReason?: string
  cancelFailReason?: string
  passengerVOList?: (JourneyPassenger & { isContact?: Flag })[]
  createTime?: Moment
}

export interface CoachItem {
  coachItemId?: Id
  journeyNo?: Id
  resID?: Id
  startStationName?: string
  reachStationName?: string
  seatType?: string
  ticketType?: string
  createTime?: Moment
}

/** The values of `jourState` that rules ask for. */
export const JourState = {
  cancelled: '0',
  planned: '1',
  inApproval: '2',
  approved: '3',
  rejected: '4',
  beingBooked: '5',
  booked: '6',
  returned: '9',
  voided: 'a',
  beingCancelled: 'c',
  changed: 'e',
}

/** The values of an air item's `jourType`. */
export const JourType = {
  oneWay: 'OW',
  /** At home each direction is an item of its own. */
  roundTrip: 'RT',
  roundTripInOne: 'RT1',
  multiLeg: 'MD',
}

// Of a journey or a ticket. One that doesn't say is neither.
export const isDomestic = ({ di }: { di?: string | null }) => di === 'd'
export const isInternational = ({ di }: { di?: string | null }) => di === 'i'

export const isSoldByAirline = (journey?: Pick<JourneyVO, 'dataFrom'> | null) => journey?.dataFrom === '6'

/** A journey, ticket or application that is carried out while its approval runs. */
export const isSentUrgently = (record: { approvalUrgency?: string | null }) => record.approvalUrgency === '1'

/** Of a booked flight, train or car, or of a ticket. */
export const isAgainstPolicy = (item?: { contrPolicy?: string | null }) => item?.contrPolicy === '1'

/** A colleague has booked the journey or the ticket for the user. */
export const isBookedByOthers = (record: { orderByOthers?: string | null }) => record.orderByOthers === '1'

/** A traveller of a journey or a ticket who is no person of the company. */
export const isTemporary = (traveller: { isTempPsg?: string | null }) => traveller.isTempPsg === '1'
