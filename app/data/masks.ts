/** Masks for personal data on the screen. What is stored and sent stays whole. */
type Text = string | number | null | undefined

/** Keeps both ends and writes "*" for each character between; a text with nothing between comes back as it is. */
function keepEnds(text: string, head: number, tail: number) {
  const hidden = text.length - head - tail
  return hidden > 0 ? text.slice(0, head) + '*'.repeat(hidden) + text.slice(text.length - tail) : text
}

/**
 * A missing or empty value comes back as it is.
 * @spare
 */
export const sstUtil = <T extends Text>(value: T, head = 0, tail = 0) =>
  value ? keepEnds(String(value), head, tail) : value

const mask =
  (head: number, tail: number) =>
  <T extends Text>(value: T) =>
    sstUtil(value, head, tail)

export const sstName = mask(1, 0)
export const sstPapers = mask(2, 2)
/** @spare */
export const sstTelephone = mask(0, 4)
export const sstPhone = mask(3, 4)
/** @spare */
export const sstAddress = mask(8, 0)
/** @spare */
export const sstBankNo = mask(6, 4)
export const sstPassword = mask(0, 0)

export const sstFirstLast = <T extends Text>(value: T) =>
  String(value).length < 8 ? sstUtil(value, 1, 1) : sstPhone(value)

/** Shows the first character and the domain. With `several`, the text is a list of addresses joined by ",". */
export function sstEmail(text?: string | null, several = false) {
  if (!text) return undefined
  const addresses = several ? text.split(',') : [text]
  return addresses
    .map((address) => {
      const [name, domain] = address.split('@')
      return sstName(name) + (domain === undefined ? '' : `@${domain}`)
    })
    .join(',')
}

/** Hides letters, digits and "_" between the ends; other characters stay readable. */
export function enCertNo(number?: string | null, isResidentIdentity = false) {
  if (!number) return undefined
  const [head, tail] = isResidentIdentity ? [6, 4] : [2, 2]
  if (number.length <= head + tail) return number
  return number.slice(0, head) + number.slice(head, -tail).replace(/\w/g, '*') + number.slice(-tail)
}

/** For resident identity numbers; any other length gives the empty text. */
export const encryptIdInfo = (number?: string | null) =>
  number && [15, 18].includes(number.length) ? keepEnds(number, 6, 4) : ''

export const encryptPassportInfo = (number?: string | null) => (number ? keepEnds(number, 2, 2) : '')

/**
 * Keeps `head` characters, and `tail` characters or, for a separator such as "@", everything from it on. Texts under 10
 * characters keep 2 and 2.
 */
export function maskMiddle(value: Text, head = 0, tail: number | string = 0) {
  if (!value) return ''
  const text = String(value)
  if (typeof tail === 'number' && text.length < Math.max(head, tail)) return text
  if (text.length < 10) return keepEnds(text, 2, 2)
  if (typeof tail === 'number') return keepEnds(text, head, tail)
  const at = text.indexOf(tail)
  return at < 0 ? text : keepEnds(text, head, text.length - at)
}

export function maskName(name?: string | null) {
  if (!name) return ''
  if (name.length < 4) return name[0] + '*'.repeat(Math.max(name.length - 1, 1))
  return name[0] + '*'.repeat(Math.min(name.length - 2, 3)) + name.slice(-1)
}

/** Always six "*", so that the length stays hidden too. */
export function maskEmail(text?: string | null, head = 0, separator: '@' = '@') {
  if (!text) return ''
  const at = text.indexOf(separator)
  return at > head ? `${text.slice(0, head)}******${text.slice(at)}` : text
}

/** SURNAME/GIVEN keeps its surname. */
export const maskAfterSlash = (text?: string | null) => (text ?? '').replace(/\/[^]*/, '/***')

/** @spare Second names. */
export { sstPapers as sstOdd, encryptPassportInfo as encryptHMT }
