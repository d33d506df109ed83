/** Checks of what a user typed. Each looks at the whole text, and a missing value never passes. */
import { isNotNullOrUndefined } from './values'

type Text = string | null | undefined

const matches = (pattern: RegExp) => (text: Text) => isNotNullOrUndefined(text) && pattern.test(text)

export const isMobileNo = matches(/^1\d{10}$/)
export const isEmail = matches(/^[\w.-]+@([\w-]+\.)+[A-Za-z\d]{2,20}$/)
/** The check digit is not computed. */
export const isIdCardNo = matches(/^[1-9]\d{5}[1-9]\d{3}(0\d|1[0-2])([0-2]\d|3[01])\d{3}[\dXx]$/)
export const isPassportNo = matches(/^[A-Za-z\d]{1,50}$/)
export const isOtherCertNo = matches(/^[A-Za-z\d]{1,30}$/)
export const isLettersOnly = matches(/^[A-Za-z]+$/)
/** SURNAME/GIVEN. */
export const isSlashEnglishName = matches(/^[A-Za-z]+\/[A-Za-z]+$/)
/** Words with one space between; one more may follow the last. */
export const isEnglishName = matches(/^[A-Za-z]+( [A-Za-z]+)* ?$/)
/** @spare */
export const isEnglishGivenName = matches(/^[A-Za-z]+( [A-Za-z]+)?$/)
export const isEmployeeNo = matches(/^[A-Za-z\d-]{1,20}$/)
/** Begins with a digit, or holds a letter. */
export const hasLetterOrDigit = matches(/^\d|[A-Za-z]/)
/** Only these addresses may be opened from outside texts: other schemes could run a script. */
export const isWebAddress = matches(/^https?:\/\//i)
/** The empty text passes. */
export const checkNumber = matches(/^\d*$/)

const basicHan = '\\u4e00-\\u9fa5'
const han =
  '\\u{4e00}-\\u{9fff}\\u{3400}-\\u{4dbf}\\u{2e80}-\\u{2ef3}\\u{2f00}-\\u{2fd5}\\u{f900}-\\u{fad9}' +
  '\\u{20000}-\\u{2a6df}\\u{2a700}-\\u{2b739}\\u{2b740}-\\u{2b81d}\\u{2b820}-\\u{2cea1}\\u{2ceb0}-\\u{2ebe0}' +
  '\\u{2ebf0}-\\u{2ee5d}\\u{2f800}-\\u{2fa1d}\\u{30000}-\\u{3134a}\\u{31350}-\\u{323af}'

const hanWithDots = new RegExp(`^[${han}]([${han}.·]*[${han}])?$`, 'u')
const hanAndLetters = new RegExp(`^[${han}A-Za-z]+$`, 'u')
const lettersFirst = new RegExp(`^[A-Za-z]+([${basicHan}]+[A-Za-z]*)?$`)
const basicHanOnly = new RegExp(`^[${basicHan}]+$`)
const basicHanThenLetters = new RegExp(`^[${basicHan}]+[A-Za-z]+$`)

const hasLength = (text: string, most: number) => text.length >= 2 && text.length <= most

/** A name in Chinese characters, also with letters behind or between them, or SURNAME/GIVEN. */
export function isChineseName(text: Text) {
  if (!text || lettersFirst.test(text)) return false
  if (hanWithDots.test(text)) return hasLength(text, 16)
  return (hanAndLetters.test(text) || isSlashEnglishName(text)) && hasLength(text, 32)
}

/** Stricter than `isChineseName`: common characters only, no dots, letters only behind them. */
export function checkTempUserName(text: Text) {
  if (!text) return false
  if (basicHanOnly.test(text)) return hasLength(text, 16)
  return (basicHanThenLetters.test(text) || isSlashEnglishName(text)) && hasLength(text, 32)
}

/** A rule of a check: whether it fails, and what the user is told then. */
export type CheckRule = [fails: boolean, message: string]

/** The first failing rule speaks. */
export const firstFault = (rules: CheckRule[]) => rules.find(([fails]) => fails)?.[1]

export { isMobileNo as checkPhone }

/** @spare Second names. */
export {
  isEmail as checkEmail,
  isIdCardNo as checkIdentityCode,
  isPassportNo as checkPassport,
  isOtherCertNo as checkHongKongcertd,
  isLettersOnly as checkPrueEnglish,
  isSlashEnglishName as checkEnglishName,
}
