import { formatDateYmd } from '@/data/dates'
import { hasValue } from '@/data/values'
import type { CertCard, ServerCert } from './certificate'
import type { WithNulls } from './nulls'
import { pick } from './pick'

export type Id = string | number

export type TravelPolicy = WithNulls<{
  travelPolicyId?: Id
  corpCode?: string
  name?: string
  /** "1": for international travel. */
  international?: string
  ticketDetail?: string
  hotelDetail?: string
  trainSeatDetail?: string
  carDetail?: string
  /** The number 1: the lowest fare counts, so the search asks for an expected departure time. */
  lowestPrice?: number
  /** The hours around a time within which the lowest fare counts. */
  timePartHour?: number | string
  /** The highest discount: its whole number and its tenths. */
  discount?: number | string
  discountDetail?: number | string
  highestCabin?: string
  /** "1": the highest cabin only at its lowest fare. */
  lowestPriceLimit?: string
  /** "1": from the age of 50, a long flight may be taken in business class. */
  ageLimit?: string
  /** The shortest flight, in minutes and in kilometres. */
  flightTime?: number | string
  flightDistance?: number | string
  /** The hours before the departure by which a flight is booked. */
  forwardOrderTime?: number | string
  /** The codes of the best seats. */
  seatTypeHighspeet?: number | string
  seatTypeSleeper?: number | string
  seatTypeCommon?: number | string
  /** "1": a dearer fare than the company's own breaks the policy. */
  corpfarePriceFirst?: string
  /** "1": the company's agreement hotels come first. */
  corpfareHotelFirst?: string
  /** The caps of a room and night, from the first tier of cities to the sixth. */
  hotelBigCity?: number | string
  secondTierCity?: number | string
  thirdTierCity?: number | string
  fourthTierCity?: number | string
  fifthTierCity?: number | string
  hotelSmallCity?: number | string
  /** The kinds of ride that the map provider may send, separated by commas. */
  amapRideTypes?: string
  amapLimitedAmount?: number | string
}>

export type Approver = WithNulls<{
  apverParId?: Id
  apverName?: string
  /** "1" for the first to decide. */
  apverLevel?: string
}>

export type ApvRule = WithNulls<{
  apvRuleId?: Id
  apvRuleName?: string
  /** "0" domestic, "1" international, else both. */
  international?: string
  needApv?: string
  /** "1": an approver is chosen for every level. */
  chooseApverMode?: string
  /** "0": urgent approval may be offered. */
  sendApvMode?: string
  apverVOList?: Approver[]
}>

/** A row of the company's flat list of departments or of projects. */
export interface CostCenter {
  depId?: Id
  depName?: string
  itemId?: Id
  itemName?: string
  /** The names from the company down, joined by "/". */
  costCenterName?: string
  /** 0 for the company itself. */
  depLevel?: number
  topDepId?: Id
  corpCode?: string
}

/** A frequent-flyer card. */
export type MemCard = WithNulls<{
  memId?: Id
  /** The airline's two-letter code. */
  supplierCode?: string
  memNo?: string
}>

/** A person as the company keeps it. An `in` before a name: for international travel. */
export type ParInfo = WithNulls<{
  parId?: Id
  parChnName?: string
  parEngName?: string
  /** The name on the ticket; in letters "ZHANG/SAN FENG". */
  hostName?: string
  inHostName?: string
  /** The English surname. */
  engsName?: string
  /** The English given name. */
  enggName?: string
  /** "M" or "F". */
  gender?: string
  birthday?: string
  nation?: string
  mobile?: string
  email?: string
  defaultCity?: string
  employeeNo?: string
  userLevel?: string
  faviconPath?: string
  remarkDisplay?: string
  certCardVOAPPs?: CertCard[]
  airMemCardVOAPPs?: MemCard[]

  corpCode?: string
  corpName?: string
  apvrule?: ApvRule
  inApvrule?: ApvRule
  travelProxy?: TravelPolicy
  inTravelProxy?: TravelPolicy
  costCenter?: string
  /** "1": a department's cost centre, else a project's. */
  costCenterType?: string
  departmentId?: Id
  departmentName?: string
  /** The project. */
  itemId?: Id

  contactName?: string
  contactEmail?: string
  contactMobile?: string
  /** The emergency contact. */
  emgName?: string
  emgEmail?: string
  emgMobile?: string
}>

/** A person as the server sends it: dates also as milliseconds. */
export type ServerPerson = Omit<ParInfo, 'birthday' | 'certCardVOAPPs'> &
  WithNulls<{
    birthday?: string | number
    certCardVOAPPs?: ServerCert[]
    emergencyContactionName?: string
    emergencyContactionEmail?: string
    emergencyContactionMobile?: string
  }>

/** What the user's own record and a traveller both take over from the server's person. */
export const personFields = [
  'parId',
  'parChnName',
  'parEngName',
  'hostName',
  'inHostName',
  'engsName',
  'enggName',
  'nation',
  'mobile',
  'email',
  'defaultCity',
  'employeeNo',
  'userLevel',
  'remarkDisplay',
  'corpCode',
  'corpName',
  'apvrule',
  'inApvrule',
  'travelProxy',
  'inTravelProxy',
  'costCenter',
  'departmentId',
  'departmentName',
  'itemId',
  'contactName',
  'contactEmail',
  'contactMobile',
] as const

export function normalizeParInfo(person: ServerPerson): ParInfo {
  return {
    ...pick(person, [...personFields, 'gender', 'faviconPath']),
    birthday: formatDateYmd(person.birthday),
    costCenterType: person.costCenterType || '1',
    airMemCardVOAPPs: person.airMemCardVOAPPs ?? [],
    certCardVOAPPs: (person.certCardVOAPPs ?? []).map((cert) => ({
      ...cert,
      birthDate: formatDateYmd(cert.birthDate),
      expiryDate: formatDateYmd(cert.expiryDate),
    })),
    emgName: textOrEmpty(person.emergencyContactionName),
    emgEmail: textOrEmpty(person.emergencyContactionEmail),
    emgMobile: textOrEmpty(person.emergencyContactionMobile),
  }
}

/** The server sends a missing contact also as the text "null". */
const textOrEmpty = (value?: string | null) => (hasValue(value) && value) || ''

/** An id comes as a number or as a text. One that is missing is nobody's, and so is -1, which orders send in its place. */
export const isSamePersonId = (one?: Id | null, other?: Id | null) =>
  Boolean(one) && Number(one) !== -1 && String(one) === String(other)
