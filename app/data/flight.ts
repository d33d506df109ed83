/** How flights are shown everywhere: the airline's badge, cabin, terminal, and "urgent". */
import { tablesReady } from './places'

const cabins: Record<string, string> = {
  Y: '经济舱',
  '0': '超经舱',
  C: '公务舱',
  F: '头等舱',
  W: '超级经舱',
}

export const cabinClassName = (cabin?: string | null) => cabins[cabin ?? ''] ?? '特殊舱'

/** The cabin code in a label such as "经济舱(Y)"; the empty text for a label without one. */
export const getCabinTypeMoreByName = (label: string) =>
  Object.keys(cabins).find((code) => label === `${cabins[code]}(${code})`) ?? ''

/** Less than an hour until departure, or already gone. Lists ask it of every flight, so it has to be quick. */
export const isUrgentDeparture = (leg: { departureDate: string; departureTime: string }) =>
  Date.parse(`${leg.departureDate}T${leg.departureTime}+08:00`) - Date.now() < 3_600_000

/** "2" becomes "T2" and "B" "TB"; "0" and "--" say nothing. */
export function terminalText(terminal?: string | null) {
  const text = (terminal ?? '').trim()
  if (Number(text) > 0) return `T${text}`
  if (!/[A-Za-z]/.test(text)) return ''
  return text.includes('T') ? text : `T${text}`
}

/** The source of every fare, repeats included. */
export const solutionSources = (groups: { solutionVOForAppList: { source?: string | null }[] }[]) =>
  groups.flatMap(({ solutionVOForAppList }) => solutionVOForAppList.map(({ source }) => source))

const badge = (colour: string, mark: string) =>
  `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 32 32"><rect width="32" height="32" rx="8" fill="${colour}"/>${mark}</svg>`,
  )}`

const plane = badge(
  '#8a95a3',
  '<path fill="#fff" d="M26 20v-2l-8-5V7.5a2 2 0 0 0-4 0V13l-8 5v2l8-2.5V23l-2 1.5V26l4-1 4 1v-1.5L18 23v-5.5z"/>',
)

/**
 * A picture for a row of an airline: its code on a colour of its own, so that rows differ at a glance. A carrier that the
 * airline table lacks gets a plane.
 */
export async function loadAirlineLogo(airlineCode?: string | null) {
  const code = airlineCode?.toUpperCase()
  const { Data_AirLines } = await tablesReady
  if (!code || !Data_AirLines.rows.some(([designator]) => designator === code)) return plane
  // These factors keep the colours of the busiest carriers apart.
  const hue = (code.charCodeAt(0) * 94 + code.charCodeAt(1) * 125) % 360
  return badge(
    `hsl(${hue} 55% 38%)`,
    `<text x="16" y="21.5" fill="#fff" font-family="system-ui, sans-serif" font-size="15" font-weight="700" text-anchor="middle">${code}</text>`,
  )
}
