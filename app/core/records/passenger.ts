import { formatDateYmd } from '@/data/dates'
import { isExemptUser, useLoginStore } from '@/core/stores/login'
import { genderFromDefaultCert, tempCertsToCertCardList, toCertCardList, type TempCert } from './certificate'
import type { WithNulls } from './nulls'
import { personFields, type Id, type ParInfo, type ServerPerson } from './person'
import { pick } from './pick'

/**
 * A traveller as a booking carries it. A company person is known by `parId`, a temporary traveller by `seqId`, or by
 * `psgParId` when it comes from a travel order.
 */
export type BookingPassenger = ParInfo &
  WithNulls<{
    seqId?: Id
    psgParId?: Id
    /** The English names as the user may change them. */
    engsName_edit?: string
    enggName_edit?: string
    emailLanguage?: string
    mailAddr?: string
    parreMark?: string
    /** Takes the traveller out of the product that is being added to a journey. */
    isJourneyPsgDel?: boolean
    /** The approval rule of the travel order that the traveller comes from. */
    apvruleId?: Id
    /** The train item that is being changed. */
    trainItemID?: Id
  }>

/** The company asks for a remark on the traveller, which it says by "0". */
export const showsRemark = ({ remarkDisplay }: { remarkDisplay?: string | null }) => remarkDisplay === '0'

/** The traveller's remark, for a request. */
export const remarkField = (traveller: BookingPassenger) =>
  showsRemark(traveller) ? { parreMark: traveller.parreMark } : {}

/** A company person as a selection holds it. */
export type SelectedPerson = ServerPerson &
  Pick<BookingPassenger, 'emailLanguage' | 'parreMark' | 'engsName_edit' | 'enggName_edit'>

const ruleFields = ['apvrule', 'inApvrule', 'travelProxy', 'inTravelProxy'] as const

/** What a temporary traveller takes from the person beside it when it has none of its own. */
const costFields = ['costCenter', 'departmentName', 'departmentId', 'itemId', ...ruleFields] as const

/** A traveller whom the user keeps beside the company's persons, as the server sends it or as a booking carries it. */
export type TempPassenger = Omit<BookingPassenger, 'parId' | 'birthday'> &
  WithNulls<{
    parId?: undefined
    name?: string
    sex?: string
    birthday?: string | number
    mobilePhone?: string
    mail?: string
    tempPsgCertPOs?: TempCert[]
    /** The bank of the official card; for government agencies. */
    businessCardBank?: string
  }>

/** Temporary travellers as the traveller pages list them beside persons. */
export function tempPassengersToRecords(travellers: TempPassenger[]) {
  return travellers.map((traveller) => ({
    ...traveller,
    parChnName: traveller.name,
    mobile: traveller.mobilePhone,
    email: traveller.mail,
    gender: traveller.sex,
    birthday: formatDateYmd(traveller.birthday),
    certCardVOAPPs: (traveller.tempPsgCertPOs?.length
      ? tempCertsToCertCardList(traveller.tempPsgCertPOs)
      : []
    ).map((cert) =>
      pick(cert, ['certNO', 'certName', 'type', 'expiryDate', 'birthDate', 'nation', 'supplier']),
    ),
  }))
}

/** A mixed selection as booking passengers: company persons first, then temporary travellers. */
export function toBookingPassengers(selection: (SelectedPerson | TempPassenger)[]): BookingPassenger[] {
  const { userVO } = useLoginStore()
  const persons = selection.filter((one): one is SelectedPerson => Boolean(one.parId))
  const travellers = selection.filter((one): one is TempPassenger => !one.parId)
  const base = persons[0] ?? userVO.parInfo ?? {}
  const passengers = [
    ...persons.map(personToPassenger),
    ...travellers.map((traveller) => travellerToPassenger(traveller, base)),
  ]
  if (isExemptUser(userVO)) {
    for (const passenger of passengers) for (const rule of ruleFields) delete passenger[rule]
  }
  return passengers
}

function personToPassenger(person: SelectedPerson): BookingPassenger {
  const certCardVOAPPs = toCertCardList(person.certCardVOAPPs)
  return {
    ...pick(person, [...personFields, 'emailLanguage', 'parreMark']),
    ...editableEnglishNames(person),
    gender: genderFromDefaultCert(certCardVOAPPs) ?? person.gender,
    birthday: formatDateYmd(person.birthday),
    costCenterType: person.costCenterType || '1',
    airMemCardVOAPPs: person.airMemCardVOAPPs ?? [],
    certCardVOAPPs,
    emgName: person.emergencyContactionName,
    emgEmail: person.emergencyContactionEmail,
    emgMobile: person.emergencyContactionMobile,
  }
}

function travellerToPassenger(
  traveller: TempPassenger,
  base: Partial<BookingPassenger | SelectedPerson>,
): BookingPassenger {
  const { tempPsgCertPOs, name = traveller.parChnName } = traveller
  const certCardVOAPPs =
    (!tempPsgCertPOs && traveller.certCardVOAPPs) || tempCertsToCertCardList(tempPsgCertPOs)
  return {
    ...traveller,
    ...Object.fromEntries(costFields.map((field) => [field, traveller[field] || base[field]])),
    ...editableEnglishNames(traveller),
    costCenterType: traveller.costCenterType || base.costCenterType || '1',
    parChnName: name,
    parEngName: name,
    hostName: name,
    inHostName: '',
    engsName: '',
    enggName: '',
    gender: genderFromDefaultCert(certCardVOAPPs) ?? traveller.gender ?? traveller.sex,
    birthday: formatDateYmd(traveller.birthday),
    mobile: traveller.mobilePhone ?? traveller.mobile,
    email: traveller.mail ?? traveller.email,
    certCardVOAPPs,
  }
}

/** "ZHANG/SAN FENG" is a surname and a given name; any other `hostName` leaves the names of the record. */
function editableEnglishNames(traveller: SelectedPerson | TempPassenger) {
  const [surname = '', givenName = ''] = traveller.hostName?.split('/') ?? []
  // A selection may be converted again, after the names of a temporary traveller have moved to these two.
  const { engsName_edit = '', enggName_edit = '' } = traveller
  return {
    engsName_edit: /^[a-z]+$/i.test(surname) ? surname : traveller.engsName || engsName_edit,
    enggName_edit: /^[a-z]+( [a-z]+)?$/i.test(givenName) ? givenName : traveller.enggName || enggName_edit,
  }
}
