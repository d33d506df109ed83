/** The credit card of a guarantee: what can be chosen, and what has to hold. */
import type { GuaranteeCard } from '@/core/records/hotel'
import {
  hasLetterOrDigit,
  isChineseName,
  isIdCardNo,
  isMobileNo,
  isOtherCertNo,
  shanghai,
  type CheckRule,
} from '@/data'

export interface Coded {
  name: string
  code: string
}

const coded = (codes: Record<string, string>): Coded[] =>
  Object.entries(codes).map(([name, code]) => ({ name, code }))

export const domesticCardTypes = coded({ 国内银联信用卡: 'TYPE_UP' })

export const internationalCardTypes = coded({
  'American Express': 'TYPE_AX',
  'Bank Card': 'TYPE_BC',
  'Carte Bleu': 'TYPE_BL',
  'Carte Blanche': 'TYPE_CB',
  'Diners Club': 'TYPE_DN',
  'Discover Card': 'TYPE_DS',
  Eurocard: 'TYPE_EC',
  'Japanese Credit Bureau Credit Card': 'TYPE_JC',
  'Maestro MAMaster Card': 'TYPE_MC',
  'Universal Air Travel Card': 'TYPE_TP',
  Visa: 'TYPE_VI',
})

export const issuingBanks = coded({
  深圳发展银行: 'CODE_SHENFAZHAN',
  中国银行: 'CODE_ZHONGGUO',
  工商银行: 'CODE_GONGSHANG',
  建设银行: 'CODE_JIANSHE',
  农业银行: 'CODE_NONGYE',
  浦东发展银行: 'CODE_PUDONGFAZHAN',
  广东发展银行: 'CODE_GUANGDONGFAZHAN',
  招商银行: 'CODE_ZHAOSHANG',
  交通银行: 'CODE_JIAOTONG',
  光大银行: 'CODE_GUANGDA',
  华夏银行: 'CODE_HUAXIA',
  兴业银行: 'CODE_XINGYE',
  中信银行: 'CODE_ZHONGXIN',
  民生银行: 'CODE_MINSHENG',
  上海银行: 'CODE_SHANGHAI',
  平安银行: 'CODE_PINGAN',
})

/** This year and ten more, and the months. */
export const expiryWheels = () => [
  { values: Array.from({ length: 11 }, (_, index) => String(shanghai().year() + index)) },
  { values: Array.from({ length: 12 }, (_, index) => String(index + 1).padStart(2, '0')) },
]

export const blankCard = (): GuaranteeCard => ({
  cardClass: '',
  cardNumber: '',
  cardName: '',
  idClass: '',
  idNumber: '',
  validTime: '',
  cardCompany: '',
  cardCompanyCode: '',
  cvv: '',
  phone: '',
  idCode: '',
  idType: '',
  cardClassFlag: 'TYPE_UP',
})

/** Another type is another card. */
export function takeCardType(card: GuaranteeCard, { name, code }: Coded) {
  if (code !== card.cardClassFlag) {
    Object.assign(card, { cardCompany: '', cardCompanyCode: '', cardNumber: '', cardName: '' })
  }
  card.cardClass = name
  card.cardClassFlag = code
}

export function takeBank(card: GuaranteeCard, { name, code }: Coded) {
  card.cardCompany = name
  card.cardCompanyCode = code
}

const idCodes: Record<string, string | undefined> = { 2: 'IDTYPE_PASSPORT', 5: 'IDTYPE_SOLDIER' }

export function takeCertType(
  card: GuaranteeCard,
  { certType, certName }: { certType: string; certName: string },
) {
  card.idType = certType
  card.idClass = certName
  card.idCode = idCodes[certType] ?? 'IDTYPE_ID'
}

export function takeExpiry(card: GuaranteeCard, [year, month]: string[]) {
  card.validTime = `${year}-${month}`
  card.validTimeFlag = `${month}/${year.slice(2)}`
}

export function isComplete(card: GuaranteeCard, isInternational: boolean) {
  const ofAnyCard = [
    card.cardClass,
    card.cardNumber,
    card.cardName,
    card.idClass,
    card.idNumber,
    card.validTime,
  ]
  const ofDomesticCard = [card.cardCompany, card.cardCompanyCode, card.cvv, card.phone]
  return ofAnyCard.every(Boolean) && (isInternational || ofDomesticCard.every(Boolean))
}

/** Types, bank and expiry may stay empty. */
export const cardRules = (card: GuaranteeCard, isInternational: boolean): CheckRule[] => [
  [card.cardNumber.length < 13 || !hasLetterOrDigit(card.cardNumber), '卡号输入不正确'],
  [!isChineseName(card.cardName), '持卡人姓名输入不正确'],
  [!(card.idType === '1' ? isIdCardNo : isOtherCertNo)(card.idNumber), '证件号输入不正确'],
  [!isInternational && !/^\d{3}$/.test(card.cvv), 'CVV输入不正确'],
  [!isInternational && !isMobileNo(card.phone), '电话号码输入不正确'],
]
