/** What the Android shell's own two pages show of a flight. Their pictures lie in "image" beside them. */
import type { FlightStatus } from '../../src/records'

/**
 * A relative address, so it resolves against the folder of the page that shows it.
 */
export const picture = (name: string) => `image/${name}.png`

/**
 * Two-character codes in capitals, each with a picture of its own name. A code added here needs
 * its file in "image".
 */
const airlinesWithLogo = (
  '3U 8L 9C AA BK BR CA CI CN CX CY CZ DL EU FM G5 GJ GS HO HU HX JD JL ' +
  'JR KA KL KN KY LH MF MU NH NS NX NZ OQ PN QF SC SK TK TV UA VD ZH'
).split(' ')

/** The first row that fits decides, wherever its character stands in the text. */
const weathers = [
  [/雪/, 'snow'],
  [/雷/, 'thunder'],
  [/雨/, 'rain'],
  [/阴/, 'overcast'],
  [/云/, 'cloudy'],
  [/霾|雾/, 'fog'],
  [/沙/, 'sand_storm'],
  [/晴/, 'sunny'],
] as const

/**
 * No text counts as sunny. A text without a known sign, such as "大风", gives undefined and so no
 * picture.
 */
function weatherPicture(text?: string | null) {
  const key = text ? weathers.find(([sign]) => sign.test(text))?.[1] : 'sunny'
  return key && picture(key)
}

/**
 * Three statuses count as normal. Any other, and a missing one too, is marked as a delay, though
 * its text is then "--".
 */
const statusOf = ({ pstatus }: FlightStatus) => ({
  text: pstatus || '--',
  mark: ['计划', '起飞', '到达'].includes(pstatus ?? '') ? 'normal' : 'delay',
})

/** The records under a member of a JSON text. Throws before a page has changed anything. */
export function flightsIn(text: string, member: 'pcont' | 'pflystatus'): FlightStatus[] {
  // An empty or broken text already throws here, before the check of the member.
  const flights = JSON.parse(text)[member]
  if (!Array.isArray(flights)) throw new TypeError(`${member} is not a list`)
  return flights
}

/**
 * Empty texts are replaced like missing ones, since `||` is used throughout.
 */
export function rowOf(flight: FlightStatus) {
  const flightNo = flight.pflycode || '----'
  // "MU5101" gives "MU" and image/MU.png. The placeholder "----" gives "--", which has no logo and
  // falls back to image/flight.png.
  const airline = flightNo.slice(0, 2)
  return {
    flightNo,
    logo: picture(airlinesWithLogo.includes(airline) ? airline : 'flight'),
    cells: [
      flight.pplantime1 || '--:--',
      flight.prealtime1 || '--:--',
      flight.pterminal1 || '----',
      flight.pplantime2 || '--:--',
      flight.prealtime2 || '--:--',
    ],
    status: statusOf(flight),
    /** As tall as the page is at this moment. */
    pageHeight: window.innerHeight,
  }
}

/**
 * The number completes the names of the record's numbered fields: `pterminal1` belongs to the
 * departure, `pterminal2` to the arrival. `as const` keeps the literal types, without which these
 * composed names would not pass the type check.
 */
const ends = [
  { number: 1, icon: 'dep', word: '起飞', name: 'deptAirportChnName', traffic: 'deptraffic' },
  { number: 2, icon: 'arr', word: '到达', name: 'destAirportChnName', traffic: 'arrtraffic' },
] as const

/**
 * Only the departure has a gate, and the other end carries undefined. A missing weather text stays
 * empty instead of turning into dashes, while its picture becomes the sunny one.
 */
const airportOf = (flight: FlightStatus, { number, icon, word, name, traffic }: (typeof ends)[number]) => ({
  word,
  icon: picture(icon),
  name: flight[name] ? `${flight[name]}机场` : '--',
  weather: flight[`pdesc${number}`] ?? '',
  weatherPicture: weatherPicture(flight[`pdesc${number}`]),
  temperature: flight[`ptemp${number}`] || '--',
  terminal: flight[`pterminal${number}`] || '--',
  gate: number === 1 ? flight.pgate1 || '--' : undefined,
  traffic: flight[traffic] || '--',
  planned: flight[`pplantime${number}`] || '--:--',
  actual: flight[`prealtime${number}`] || '--:--',
})

/**
 * A missing punctuality reads as "100%". `previousNo` gets no placeholder, so the page can tell
 * whether there is a previous flight to open.
 */
export const detailOf = (flight: FlightStatus) => ({
  title: `${flight.airlineChnName || '--'}  ${flight.pflycode || '--'}`,
  onTime: flight.ontime || '100%',
  planeType: flight.planetype || '--',
  planeAge: flight.planeage || '--',
  status: statusOf(flight),
  from: flight.pcity1 || '--',
  to: flight.pcity2 || '--',
  airports: ends.map((end) => airportOf(flight, end)),
  previousText: `${flight.preflightstatus || '--'}   >>`,
  previousNo: flight.preflightno,
})

/**
 * Both types follow the functions above, so a field added there reaches the pages' lists without a
 * second declaration.
 */
export type FlightRow = ReturnType<typeof rowOf>
export type FlightDetail = ReturnType<typeof detailOf>
