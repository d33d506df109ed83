/** The checks of a traveller with the certificate of the trip. What fails first is told to the user and ends the flow. */
import { stopAtFault } from '@/core/flow'
import type { CertCard } from '@/core/records/certificate'
import type { BookingPassenger } from '@/core/records/passenger'
import { useFlightStore } from '@/core/stores/flight'
import {
  birthDateFromIdNo,
  certNeedsExpiry,
  certNeedsExtraFields,
  certNoLengthValid,
  isIdCardType,
  isPassportType,
} from '@/data/certificates'
import { shanghai } from '@/data/day'
import {
  isEmail,
  isEnglishName,
  isIdCardNo,
  isLettersOnly,
  isMobileNo,
  isPassportNo,
} from '@/data/validators'
import { certTypesByProduct } from '@/services/codes/passenger'
import {
  hasB2GFare,
  isLccNdcBooking,
  needsIssueDate,
  needsResidentCardDetails,
} from '@/services/rules/flight/certificates'

type Rules = Parameters<typeof stopAtFault>[0]

const numberRules = ({ certNO, type }: CertCard): Rules => [
  [!certNO, '证件号码不能为空'],
  [!(isIdCardType(type) ? isIdCardNo : isPassportNo)(certNO), '证件号码格式错误'],
]

const contactRules = ({ mobile, email }: BookingPassenger): Rules => [
  [!mobile, '手机号码不能为空'],
  [!isMobileNo(mobile), '手机号码格式错误'],
  [Boolean(email) && !isEmail(email), '邮箱格式错误'],
]

export const validateContact = (contact: Pick<BookingPassenger, 'mobile' | 'email'>) =>
  stopAtFault(contactRules(contact))

export const validatePassengerBasic = (passenger: BookingPassenger, cert: CertCard) =>
  stopAtFault([...numberRules(cert), ...contactRules(passenger)])

export const validatePassenger = (
  passenger: BookingPassenger,
  cert: CertCard,
  needExpiry: boolean,
  needGenderBirth: boolean,
) =>
  stopAtFault([
    ...numberRules(cert),
    [needExpiry && !cert.expiryDate, '证件有效期不能为空'],
    [isPassportType(cert.type) && !cert.nation, '国籍/地区不能为空'],
    [needGenderBirth && !passenger.gender, '性别不能为空'],
    [needGenderBirth && !cert.birthDate, '出生日期不能为空'],
    ...contactRules(passenger),
  ])

/** With the mode "book" the user is also told who is meant. */
export function validateFlightPassenger(passenger: BookingPassenger, cert: CertCard = {}, mode?: 'book') {
  const { flightParams } = useFlightStore()
  const name = flightParams.international ? passenger.inHostName : passenger.hostName
  return stopAtFault(flightRules(passenger, cert), mode === 'book' ? `${name ?? ''} ` : '')
}

function flightRules(passenger: BookingPassenger, cert: CertCard): Rules {
  const { certNO, type } = cert
  const { engsName_edit: surname, enggName_edit: givenName, gender, mobile, email } = passenger
  const isLcc = isLccNdcBooking()
  const needs = requiredFields(cert, isLcc)
  return [
    [!certNO, '证件号码不能为空'],
    [!certTypesByProduct.FLIGHT.includes(type ?? ''), '证件类型无效'],
    [
      (isIdCardType(type) && !isIdCardNo(certNO)) ||
        (isPassportType(type) && !isPassportNo(certNO)) ||
        !certNoLengthValid(type, certNO),
      '证件号码格式错误',
    ],
    [isChild(cert), 'Velmora不支持在线预订儿童及婴儿票，请您确认旅客信息'],
    [needs.gender && !gender, '性别不能为空'],
    [needs.birthDate && !cert.birthDate, '出生日期不能为空'],
    [needs.expiryDate && !cert.expiryDate, '证件有效期不能为空'],
    [needs.englishName && !surname, '英文姓不能为空'],
    [needs.englishName && !givenName, '英文名不能为空'],
    [needs.englishName && !isLettersOnly(surname), '英文姓格式错误'],
    [needs.englishName && !isEnglishName(givenName), '英文名格式错误'],
    [needs.origin && !cert.nation, '国籍/地区不能为空'],
    [needs.origin && !cert.supplier, '证件签发国/地区不能为空'],
    [needsIssueDate(type) && !cert.issueDate, '证件签发日期不能为空'],
    [!mobile, '手机号不能为空'],
    [!isMobileNo(mobile), '手机号格式错误'],
    [isLcc && !email, '邮箱不能为空'],
    [Boolean(email) && !isEmail(email), '邮箱格式错误'],
  ]
}

function requiredFields({ certNO, type, nation }: CertCard, isLcc: boolean) {
  const { isBuyInsure: isInsured = false } = useFlightStore().flightParams
  const origin = certNeedsExtraFields(type)
  const englishName = (origin && isLcc) || certNeedsExpiry(type, nation)
  if (type === '11') {
    const details = needsResidentCardDetails(certNO)
    const person = details || isInsured
    return { englishName, gender: person, birthDate: person, expiryDate: details, origin: details }
  }
  const birthDate = isInsured || englishName
  return { englishName, gender: hasB2GFare() || birthDate, birthDate, expiryDate: englishName, origin }
}

/** Under 12 today. For a traveller with insurance the birth date beside the number counts, whatever the number says. */
function isChild({ certNO, type, birthDate }: CertCard) {
  const fromNumber = useFlightStore().flightParams.isBuyInsure ? null : birthDateFromIdNo(certNO, type)
  return (fromNumber ?? birthDate ?? '') > shanghai().subtract(12, 'year').format('YYYY-MM-DD')
}
