/** How a flight's record is shown. */
import type { FlightStatus } from './records'

/**
 * The key is the whole status text, so a status with anything added to it finds no entry.
 */
const looks = new Map([
  ['到达', { name: 'arrive', icon: 'icon-landing' }],
  ['起飞', { name: 'takeoff', icon: 'icon-plane' }],
  ['延误', { name: 'delay', icon: 'icon-waiting' }],
  ['计划', { name: 'plan', icon: 'icon-clock' }],
  ['取消', { name: 'cancel', icon: 'icon-refused' }],
  ['备降', { name: 'ready', icon: 'icon-warning' }],
  ['返航', { name: 'return', icon: 'icon-history' }],
  ['暂无', { name: 'unavail', icon: 'icon-question' }],
])

/** The class and the icon of a status; any other text has no look. */
export const lookOfStatus = (status: FlightStatus['pstatus']) => looks.get(status ?? '')

/**
 * The literal types are needed: with `number` as 1 or 2, the member names built from it below are
 * checked against FlightStatus.
 */
const ends = [
  { number: 1, word: '出发', city: 'deptCityName', airport: 'deptAirportChnName', estimate: 'ptd' },
  { number: 2, word: '到达', city: 'destCityName', airport: 'destAirportChnName', estimate: 'pta' },
] as const

function airportBlock(flight: FlightStatus, end: (typeof ends)[number]) {
  const planned = flight[`pplantime${end.number}`]
  const actual = flight[`prealtime${end.number}`]
  // A cancelled flight awaits nothing, so it takes the actual branch even without a time: '' stays
  // empty and '--' becomes '--:--'.
  const isAwaited = (!actual || actual === '--') && flight.pstatus !== '取消'
  // A planned '--' outweighs the estimate: with ptd '08:40' the value is still '--:--'. A planned
  // time that is null or missing lets the estimate through.
  const estimated = planned === '--' ? '--:--' : flight[end.estimate]
  const latest = isAwaited
    ? { label: `预计${end.word}`, value: estimated }
    : { label: `实际${end.word}`, value: actual === '--' ? '--:--' : actual }
  // The order of the facts matters, since they are also read by position: planned, latest,
  // terminal.
  return {
    code: flight[`pairport${end.number}`] ?? '',
    city: flight[end.city],
    airport: flight[end.airport],
    facts: [
      { label: `计划${end.word}`, value: planned },
      latest,
      { label: '航站楼', value: flight[`pterminal${end.number}`] || '--' },
    ],
  }
}

/** What the card page and the detail page show of a flight. */
export const flightView = (flight: FlightStatus) => ({
  statusLine: flight.ckiStatus || flight.offTimeDesc,
  lines: [
    { label: '值机柜台：', value: flight.ckiCounter },
    { label: '登机口：', value: flight.pgate1 },
    { label: '行李转盘：', value: flight.baggageTurn },
    { label: '准点率：', value: flight.ontime },
  ],
  airports: ends.map((end) => airportBlock(flight, end)),
})
