/** How the server's rule texts become markup. */
import type { FlightRule } from '@/services/flight'

const asList = <T>(value?: T | T[] | null) => [value ?? []].flat() as T[]

/** What a low-cost carrier says of a fare: a heading may stand before a "#". */
export const lccRuleTexts = (rules?: string | string[] | null) =>
  (Array.isArray(rules) ? rules : (rules ?? '').split(/<br\s*\/?>/i)).map(
    (rule) => rule.split('#')[1] ?? rule,
  )

const section = (heading: string, texts: (string | null)[], fallback: string) => {
  const known = texts.filter(Boolean)
  return `<h4>${heading}</h4>${(known.length ? known : [fallback]).join('<hr>')}`
}

/** The rules for giving back and changing a ticket, then those for luggage. */
export function flightRuleMarkup(rules: FlightRule[] | null, source?: string | null) {
  const answer = Array.isArray(rules) ? rules : []
  const refunds = answer.flatMap(({ refundAndReissues }) => asList(refundAndReissues))
  const luggage = answer.flatMap(({ baggageAllow }) => asList(baggageAllow))
  const markup = (
    section('退改规定', refunds, '暂无退改规则') + section('行李规定', luggage, '以航司舱位额度为准')
  )
    .replaceAll('\n', '<br />')
    // The server writes a missing line as "null".
    .replaceAll('<br />null', '')
  return source === 'LCC_NDC' ? markup.replace('#', ' - ') : markup
}
