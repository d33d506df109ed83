import type { DeliveryAddress } from './address'
import type { BookingParams, BrokenRule } from './booking'
import type { WithNulls } from './nulls'
import type { Id } from './person'

export interface FlightCity {
  name: string
  code: string
  international?: boolean
}

export interface FlightLeg {
  depCityInfo: FlightCity
  arriveCityInfo: FlightCity
  depDate: string
}

/** The extra rights of a premium fare. */
export type FareRight = WithNulls<{
  cabinLabel?: string
  /** What the rights are, in words. */
  legalRight?: string
  /** Markup. */
  detailsPage?: string
}>

/** A service that is sold with a ticket, with the ticket's own price and taxes. */
export type EnjoyFlyingPrice = WithNulls<{
  productNo?: string
  productName?: string
  productType?: string
  productDetail?: string
  ticketPrice?: string | number
  fuelTax?: string | number
  airportTax?: string | number
  serviceFee?: string | number
  agentServiceFee?: string | number
  city?: string
  fareBasis?: string
}>

/** Dates are "YYYY-MM-DD" and times "HH:mm", in Asia/Shanghai. */
export type Flight = WithNulls<{
  airlineCode: string
  airlineShortName?: string
  fltNo: string
  codeShareAirline?: string
  codeShareFltNo?: string
  departureCity?: string
  departureCityName?: string
  departureAirport: string
  departureAirportName?: string
  departureAirportShortName?: string
  /** Missing or "--" where the airport has one terminal. */
  departureTerm?: string
  arrivalCity?: string
  arrivalCityName?: string
  arrivalAirport: string
  arrivalAirportName?: string
  arrivalAirportShortName?: string
  arrivalTerm?: string
  departureDate: string
  departureTime: string
  arrivalDate: string
  arrivalTime: string
  /** Minutes. */
  flyTime?: string | number
  /** The distance in kilometres. */
  tpm?: string | number
  cabinType?: string
  cabinCode?: string
  /** What a low-cost carrier calls the fare. */
  cabinCodeName?: string
  lccCustomerRegulationList?: string | string[]
  /** In tenths of the full economy fare. */
  discount?: string | number
  /** The number of stops. */
  stop?: string | number
  stopCityList?: { airport?: string; cityName?: string; arrivalTime?: string; departureTime?: string }[]
  sizeCn?: string
  craftCode?: string
  punctualityRate?: string
  mealName?: string
  /** "PRO": an agreement fare. */
  fareType?: string
  /** The company's own label for the cabin. */
  customCainText?: string
  /** Set when the cabin is also sold with extra rights. */
  fareRight?: string
  fareLegalRightVO?: FareRight
  /** "1": sold with a service. */
  isEnjoyFlying?: string

  // What the search for a change adds:
  marketAirLine?: string
  marketFltNo?: string
  codeShareShortAirline?: string
  price?: string | number
  origPrice?: string | number
  cnTax?: string | number
  yqTax?: string | number
  fareBasis?: string
  ruleId?: Id
  isAfterProtocol?: unknown
  /** The airline's fee for the change, and what the fare costs more than the old one. */
  reissueFee?: string | number
  differFare?: string | number
}>

/** A fare for the flights of its group. */
export type FlightSolution = WithNulls<{
  solutionIndex?: number
  /** Yuan; for a round trip the total of both directions. */
  price?: string | number
  discount?: string | number
  /** "OW" one way, "RT" a round trip, "TS" a transfer. */
  flightSegType?: string
  flightVOForAppList: Flight[]
  /** Both times in minutes. */
  transferVO?: {
    transferCityName?: string
    transferDuration?: string | number
    totalFlyTime?: string | number
    departureAirportName?: string
    arrivalAirportName?: string
    acrossDays?: string | number
  }
  /** The seats left; "A" for more than nine. */
  avSeats?: string | number
  /** "1": against the traveller's policy. */
  hasContraryPolicy?: string
  /** Set for a fare of the airline's own site. */
  fliggy?: unknown
  /** "1" and "3" government procurement, "2" also ordinary ticketing. */
  flightTypeTag?: string
  isB2GProtocal?: string
  accountCode?: string
  daddReduceFeeTKTId?: string | number
  /** "LCC_NDC": from a low-cost carrier itself. */
  source?: string
  /** "2": a transfer between two airports. */
  flightAirportType?: string
  flightPriceType?: string
  flightAirLineType?: string
  /** "1": no seat left, but a request can be made. */
  specialCabinTag?: string
  cnTax?: string | number
  yqTax?: string | number
  serviceFee?: string | number
  agentServiceFee?: string | number
  contraryPolicyVOList?: BrokenRule[]
  /** The rights that were chosen with the fare. */
  fareRightVO?: FareRight
  /** The service that was chosen with the fare. */
  enjoyFlyingPrice?: EnjoyFlyingPrice
}>

/** Names a recommended solution; an index counts from 0 on. */
export type SolutionRef = WithNulls<{
  refGPSolutionGroupIndex?: number
  refGPSolutionIndex?: number
  refSolutionGroupIndex?: number
  refSolutionIndex?: number
}>

/** The fares of one flight, or of one pair of flights. */
export type SolutionGroup = WithNulls<{
  solutionGroupIndex?: number
  solutionVOForAppList: FlightSolution[]
  /** Premium fares. */
  rightSolutionVOForAppList?: FlightSolution[]
  /** The premium rights, separated by commas. */
  fareRight?: string
  /** "1": a cabin is sold with a service. */
  isEnjoyFlying?: string
  enjoyFlyingProductTypeList?: unknown[]
  refSolutionGroupVO?: SolutionRef
  refSolutionIndexVO?: SolutionRef
}>

export interface InsureProduct {
  infoId?: Id
  configId?: Id
  name?: string
  content?: string
  /** One copy. */
  salePrice?: number
  /** The most copies for one traveller. */
  insureMaxNum?: number
  insureCorp?: string
  platformLineOrNot?: string
  insuranceUrl?: string
  platformPrice?: number
  agentPrice?: number
  productId?: Id
  typeCode?: string
  configType?: string
  type?: string
  insDay?: number
  isInter?: string
  insureType?: string
}

export interface InsureConfig {
  /** "0" any booking, "1" business, "2" private. */
  privateBookingType?: string
  insureInfoVOList?: InsureProduct[]
  /** "1": suggest insurance once. */
  userTips?: string
}

/** A flight for which insurance can be bought. */
export interface InsureSegment {
  depCityName: string
  arriveCityName: string
  /** Both airport codes: "PEKSHA". */
  airportInfo: string
  insuresData: (InsureProduct & { count: number })[]
}

/** Where an airline's rules can be read. */
export interface RuleLink {
  /** The rules' name. */
  baggageRules?: string
  baggageRuleUrl?: string
}

/** The offer to post the reimbursement voucher, with the fields of the address that it goes to. */
export interface DeliveryInfo extends DeliveryAddress {
  showDelivery: boolean
  deliveryFee?: number
  needDelivery?: boolean
}

/** Who becomes, or is, a member of the low-cost carrier whose member fare is booked. */
export interface LccMember {
  agreeRule?: boolean
  /** The family name. */
  givenName?: string
  /** The given name. */
  surName?: string
  identityDocID?: string
  phoneNumber?: string
}

/** The flight flow's working record, from query to booking. */
export interface FlightParams extends BookingParams {
  /** "1" one-way, "2" round trip, "3" multi-leg. */
  queryFlightType?: string
  international?: boolean
  depCityInfo?: FlightCity
  arriveCityInfo?: FlightCity
  depDate?: string
  returnDate?: string
  /** The legs of a multi-leg trip. */
  muitiInfo?: FlightLeg[]
  showExpectTime?: boolean
  /** An hour such as "09:00". */
  depExpectTime?: string
  arriveExpectTime?: string
  expectCabin?: string
  /** Flights are chosen before travellers. */
  firstQueryFilght?: boolean
  flightItemHistory?: Pick<FlightLeg, 'depCityInfo' | 'arriveCityInfo'>[]
  /** The ticketing kind; a journey hands its own on. */
  orderType?: string | null
  /** What the first leg of two passed on, for another search of the second. */
  firstLegOrderType?: string | null
  /** A round trip that is searched as two one-way legs. */
  fakeRT?: boolean
  /** A domestic multi-leg trip. */
  internalMuiti?: boolean
  hasMarlundAirBook?: boolean
  /** The travellers, chosen after the flights, have been open since "下一步" last checked them. */
  hasUncheckedTravellers?: boolean
  /** The order for the chosen fares is under way or through. */
  isOrdered?: boolean

  // One element per leg:
  solutionGroupVOList?: SolutionGroup[]
  recommendSolutionGroupVOList?: (SolutionGroup | null)[]
  /** The chosen fare is the first of its group. */
  selSolutionGroupVOList?: SolutionGroup[]

  /** The insurance that the company offers. */
  insures?: InsureConfig | null
  /** The chosen insurance, by leg and flight. */
  selInsures?: InsureSegment[][]
  isBuyInsure?: boolean
  deliveryInfo?: DeliveryInfo
  agreementRules?: RuleLink[]
  agreeNotice?: boolean
  /** How much the fares lie above the travel policy, for all travellers. */
  policyPrice?: number
  lccMemberInfo?: LccMember
}

// Fares, booked items, tickets and searches for a change all say in the same code how their flights belong together.
type Routed = { flightSegType?: string | null } | null | undefined
export const isOneWay = (record: Routed) => record?.flightSegType === 'OW'
export const isRoundTrip = (record: Routed) => record?.flightSegType === 'RT'
export const hasTransfer = (record: Routed) => record?.flightSegType === 'TS'

type Searched = Pick<FlightParams, 'queryFlightType'>
export const searchesOneWay = ({ queryFlightType }: Searched) => queryFlightType === '1'
export const searchesRoundTrip = ({ queryFlightType }: Searched) => queryFlightType === '2'
export const searchesMultiLeg = ({ queryFlightType }: Searched) => queryFlightType === '3'

export const isGovernmentFare = (record?: { accountCode?: string | null }) => record?.accountCode === 'GP'
