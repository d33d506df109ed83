/**
 * Personal data with its middle hidden. `head` leading characters stay, and `tail` trailing ones, or the part from a
 * separator such as "@". Under 10 characters always 2 and 2 stay.
 */
export function maskText(value: unknown, head: string | number = 0, tail: string | number = 0): string {
  if (!value) return ''
  const text = String(value)
  const isCount = /^\d*$/.test(String(tail))
  if (isCount && text.length < Math.max(Number(head), Number(tail))) return text

  const isShort = text.length < 10
  const start = text.slice(0, isShort ? 2 : Number(head))
  const end =
    isShort || isCount ? text.slice(text.length - (isShort ? 2 : Number(tail))) : partFrom(text, String(tail))
  const hidden = text.length - start.length - end.length
  return hidden > 0 ? start + '*'.repeat(hidden) + end : text
}

/** From the separator's first occurrence up to its next one. */
function partFrom(text: string, separator: string): string {
  const start = text.indexOf(separator)
  if (start < 0) return ''
  const next = text.indexOf(separator, start + separator.length)
  return text.slice(start, next < 0 ? undefined : next)
}
