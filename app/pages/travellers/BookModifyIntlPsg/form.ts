/*
 * Turns a passenger record into the form for international travel and lists what is wrong with it.
 * formOf reads the whole record, certOfType replaces the certificate when another type is wanted,
 * and both fill gaps with empty texts through certFormOf. rulesOf relies on that, as its checks
 * for missing values test for emptiness.
 */
import type { IntlCert, IntlPassenger } from '@/core/records/intlPassenger'
import {
  certTypeName,
  formatDateYmd,
  isEmail,
  isEnglishName,
  isIdCardNo,
  isIdCardType,
  isLettersOnly,
  isMobileNo,
  isPassportNo,
  type CheckRule,
} from '@/data'
import { certTypesByProduct } from '@/services/codes/passenger'

/** A certificate as it is edited: dates are "YYYY-MM-DD", `nation` and `supplier` are codes of countries. */
function certFormOf(cert: IntlCert = {}) {
  // Without a type the name stays empty too, even if the record has one. With a type but no name,
  // the name is looked up, so 2 gives "护照".
  return {
    type: String(cert.type || ''),
    certName: cert.type ? cert.certName || certTypeName(String(cert.type)) : '',
    certNO: cert.certNO ?? '',
    birthDate: formatDateYmd(cert.birthDate) ?? '',
    expiryDate: formatDateYmd(cert.expiryDate) ?? '',
    nation: cert.nation ?? '',
    supplier: cert.supplier ?? '',
  }
}

/**
 * "ZHANG/SAN FENG" splits into surname and given names. An inHostName without a slash leaves both
 * empty even where engsName is filled, as the separate fields count only when inHostName is
 * missing.
 */
function namesOf({ inHostName, engsName, enggName }: IntlPassenger) {
  if (!inHostName) return [engsName ?? '', enggName ?? '']
  return inHostName.includes('/') ? inHostName.split('/') : ['', '']
}

export function formOf(passenger: IntlPassenger) {
  const cert = passenger.prefCertCard ?? passenger.certCardVOAPP ?? passenger.certCardVOAPPs?.[0]
  // The certificate's date goes before the passenger's. If both are missing, this becomes a word
  // such as "undefined", which the test for digits below rejects just like "1990-03-07".
  const birth = String(cert?.birthDate || passenger.birthday)
  const [englishXing, englishMing] = namesOf(passenger)
  return {
    englishXing,
    englishMing,
    gender: passenger.gender ?? '',
    mobile: passenger.mobile ?? '',
    email: passenger.email ?? '',
    // Only milliseconds count as a birth date here.
    cert: certFormOf({ ...cert, birthDate: /^-?\d+$/.test(birth) ? birth : undefined }),
  }
}

export type IntlForm = ReturnType<typeof formOf>

/** The person's own certificate of a type, or a blank one. The birth date follows it. */
export function certOfType({ certCardVOAPPs }: IntlPassenger, type: string, certName: string) {
  // The types are compared as texts because a record may hold the number 2. If none matches, the
  // spread adds nothing and only type and name are filled.
  const known = certCardVOAPPs?.find((cert) => String(cert.type) === type)
  return certFormOf({ ...known, type, certName })
}

export const isTravelDocument = (type: string) => certTypesByProduct.INTTERFlight.includes(type)

export const surnameWarning = (name: string) =>
  !name || isLettersOnly(name) ? '' : '请以英文输入，勿含空格或其他特殊字符。'

/**
 * Double spaces are looked for first, since the pattern below would refuse them too, but with the
 * less exact message. A single space at the end also brings a warning.
 */
export function givenNamesWarning(names: string) {
  if (/\s{2}/.test(names)) return '请勿输入连续的空格。'
  return !names || /^[a-z]+( [a-z]+)*$/i.test(names) ? '' : '请以英文输入，勿含特殊字符。'
}

/**
 * The order decides which fault the user sees. Each check for a missing value stands before the
 * format check of the same field, so an empty phone number is called missing, not malformed. Types
 * that are neither ID card nor travel document need a number, but its format, expiry and issuer go
 * unchecked.
 */
export function rulesOf({ englishXing, englishMing, gender, mobile, email, cert }: IntlForm): CheckRule[] {
  const isIdCard = isIdCardType(cert.type)
  const isDocument = isTravelDocument(cert.type)
  return [
    [!englishXing, '英文姓不能为空'],
    [!isLettersOnly(englishXing), '英文姓格式错误'],
    [!englishMing, '英文名不能为空'],
    [!isEnglishName(englishMing), '英文名格式错误'],
    [!gender, '性别不能为空'],
    [!cert.nation, '国籍/地区不能为空'],
    [!cert.birthDate, '出生日期不能为空'],
    [!cert.certNO, '证件号码不能为空'],
    [!cert.type, '证件类型不能为空'],
    [isIdCard && !isIdCardNo(cert.certNO), '证件号码格式错误'],
    [isDocument && !isPassportNo(cert.certNO), '证件号码格式错误'],
    [isDocument && !cert.expiryDate, '证件有效期不能为空'],
    [isDocument && !cert.supplier, '证件签发国/地区不能为空'],
    [!mobile, '手机号不能为空'],
    [!isMobileNo(mobile), '手机号格式错误'],
    [!!email && !isEmail(email), '邮箱格式错误'],
  ]
}
