/** Certificate types and the rules for a certificate of each. */
import { firstFault, isIdCardNo, isOtherCertNo, isPassportNo } from './validators'

export const isIdCardType = (type?: string | null) => type === '1'
export const isPassportType = (type?: string | null) => type === '2'

const identity = /^(.{15}|.{18})$/
const any = /^.{1,50}$/
const military = /^.{6,8}$/
const nine = /^.{9}$/
const paper = /^.{9,16}$/
const none = /^(?!)/

/**
 * In the order in which the type picker offers them. `expiry` says who needs an expiry and a birth date ("foreign": only
 * who is from outside China), `origin` which forms ask for the nationality and the issuing country: "form" those for
 * travellers, too; "check" only the check before a certificate is saved.
 */
const certTypes: [
  name: string,
  code: string,
  length: RegExp,
  expiry: 'always' | 'foreign' | 'never',
  origin?: 'form' | 'check',
][] = [
  ['身份证', '1', identity, 'never'],
  ['护照', '2', any, 'always', 'form'],
  ['港澳通行证', '3', any, 'foreign', 'check'],
  ['台湾通行证', '8', any, 'foreign', 'check'],
  ['港澳居民来往内地通行证', '10', any, 'foreign', 'form'],
  ['台湾居民来往大陆通行证', '4', any, 'foreign', 'form'],
  ['外国人永久居留证', '11', /^(.{15}|9.{17})$/, 'always', 'form'],
  ['港澳台居民居住证', '12', /^.{18}$/, 'never'],
  ['外籍旅客护照', '21', any, 'always', 'form'],
  ['军官证', '5', military, 'foreign', 'form'],
  ['文职干部证', '13', military, 'foreign', 'form'],
  ['义务兵证', '14', military, 'foreign', 'form'],
  ['士官证', '15', military, 'foreign', 'form'],
  ['文职人员证', '16', military, 'foreign', 'form'],
  ['职工证', '17', military, 'foreign', 'form'],
  ['武警警官证', '18', military, 'foreign', 'form'],
  ['武警士兵证', '19', military, 'foreign', 'form'],
  ['海员证', '20', nine, 'always', 'form'],
  ['驻华外交人员证', '22', nine, 'foreign', 'form'],
  ['出生医学证明', '23', none, 'never'],
  ['户口薄', '7', paper, 'foreign', 'form'],
  ['学生证', '24', paper, 'foreign', 'form'],
  ['公安机关出具的身份证明', '25', paper, 'foreign', 'form'],
  ['其他有效乘机身份证件', '26', none, 'never'],
  ['外国人出入境证', '27', nine, 'always', 'form'],
  ['异常身份证', '28', identity, 'never'],
  ['手工填写', '9', identity, 'always', 'form'],
]

/** "name|code" */
export const certTypeTable: readonly string[] = certTypes.map(([name, code]) => `${name}|${code}`)

type Code = string | number | null | undefined

const rulesOf = (type: Code) => certTypes.find(([, code]) => code === String(type)) ?? []

export const certTypeName = (type: Code) => rulesOf(type)[0] ?? ''

export function certNoLengthValid(type: Code, number?: string | null) {
  const [, , length] = rulesOf(type)
  return !!length && length.test(number ?? '')
}

/** Whether the expiry date and the birth date are required. */
export function certNeedsExpiry(type: Code, nation?: string | null) {
  const [, , , expiry] = rulesOf(type)
  return (
    expiry === 'always' || (expiry === 'foreign' && !!nation && !['CN', 'HK', 'MO', 'TW'].includes(nation))
  )
}

/** Whether a traveller's form asks for nationality and issuing country. */
export const certNeedsExtraFields = (type: Code) => rulesOf(type)[4] === 'form'

interface CheckedCertificate {
  type?: string | null
  certType?: string | null
  certNo?: string | null
  expiryDate?: string | null
  birthDate?: string | null
  nation?: string | null
  supplier?: string | null
}

/** What the user has to mend before this certificate can be saved; nothing when it is in order. */
export function certificateFault(cert: CheckedCertificate) {
  const type = cert.type ?? cert.certType
  const number = cert.certNo ?? ''
  const isResidentId = isIdCardType(type)
  const hasPattern = isPassportType(type) ? isPassportNo : isOtherCertNo
  // The newer permanent residence card has 18 characters and says itself where its holder is from.
  const isNewResidenceCard = type === '11' && /^9.{17}$/.test(number)
  const needsOrigin = !!rulesOf(type)[4] && !isNewResidenceCard
  const needsDates = needsOrigin && certNeedsExpiry(type, cert.nation)
  return firstFault([
    [!number, '证件号码不能为空'],
    [(!isResidentId && !hasPattern(number)) || !certNoLengthValid(type, number), '证件号码格式有误'],
    [isResidentId && !isIdCardNo(number), '身份证格式有误'],
    [needsDates && !cert.expiryDate, '有效期不能为空'],
    [needsDates && !cert.birthDate, '出生日期不能为空'],
    [needsOrigin && !cert.nation, '国籍/地区不能为空'],
    [needsOrigin && !cert.supplier, '签发国/地区不能为空'],
  ])
}

const isResidentIdNo = (number: string | null | undefined, type: Code): number is string =>
  isIdCardType(String(type)) && number?.length === 18

/** "YYYY-MM-DD" from a resident identity number of 18 characters. */
export const birthDateFromIdNo = (number: string | null | undefined, type: Code) =>
  isResidentIdNo(number, type)
    ? `${number.slice(6, 10)}-${number.slice(10, 12)}-${number.slice(12, 14)}`
    : null

const genderOfDigit = (digit: string) => ('02468'.includes(digit) ? 'F' : 'M')

/** "F" or "M" from a resident identity number of 18 characters. */
export const genderFromIdNo = (number: string | null | undefined, type: Code) =>
  isResidentIdNo(number, type) ? genderOfDigit(number[16]) : null

/** @spare */
export const getBirthday = (number?: string | null) => birthDateFromIdNo(number, '1')

/** Also reads the old numbers of 15 characters; a number of any other length gives "M". */
export function getSexFromIDCardMF(number?: string | null) {
  if (!number) return ''
  const place: Record<number, number> = { 15: 14, 18: 16 }
  return genderOfDigit(number[place[number.length]])
}
