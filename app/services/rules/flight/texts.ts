/** How the flights and fares of a search are put into words. */
import { isPrivateBooking } from '@/core/records/booking'
import { isOneWay, type Flight, type FlightSolution } from '@/core/records/flight'
import { isExemptUser } from '@/core/stores/login'
import { useFlightStore } from '@/core/stores/flight'
import { cabinClassName, terminalText } from '@/data/flight'
import { nullStr } from '@/data/values'
import { codeText } from '@/services/codes/codeText'
import { protocolLabel } from './protocolLabels'

/** Nothing for a transfer, whose flights differ. */
export function discountText({ discount }: { discount?: string | number | null }, isTransfer = false) {
  const level = Number(discount)
  if (isTransfer || !(level > 0)) return ''
  return level > 9.99 ? '全价' : `${level.toFixed(1)}折`
}

/** Nothing for a fare without a price. */
export const shownPrice = ({ price }: FlightSolution) => (Number(price) && price) || ''

type Cabin = { cabinType?: string | null; cabinCode?: string | null }

/** "经济舱Y" */
export const cabinName = ({ cabinType, cabinCode }: Cabin) => cabinClassName(cabinType) + (cabinCode ?? '')

/** "经济舱(Y)" */
export const cabinText = ({ cabinType, cabinCode }: Cabin) =>
  `${cabinClassName(cabinType)}(${cabinCode ?? ''})`

export interface FlightTag {
  protocolVO: ReturnType<typeof protocolLabel>
  /** The price is for this company alone. */
  isPrivatePrice: boolean
  customCainText?: string
  /** The fare breaks the travel policy, and the user is bound by it. */
  isPolicy?: true
}

export function solutionProtocolTag(solution?: FlightSolution | null): Partial<FlightTag> {
  const flight = solution?.flightVOForAppList?.[0]
  if (!solution || !flight) return {}
  const { flightTypeTag, accountCode } = solution
  const isBound = !isExemptUser() && !isPrivateBooking(useFlightStore().flightParams)
  return {
    protocolVO: protocolLabel([
      ['fliggy', solution.fliggy],
      ['currency', flightTypeTag === '2'],
      ['government', flightTypeTag === '1' || flightTypeTag === '3'],
      ['protocol', solution.isB2GProtocal],
      ['fare', accountCode && flight.fareType === 'PRO'],
    ]),
    isPrivatePrice: Boolean(solution.daddReduceFeeTKTId),
    ...(flight.customCainText && { customCainText: flight.customCainText }),
    ...(isBound && solution.hasContraryPolicy === '1' && { isPolicy: true }),
  }
}

type Side = 'departure' | 'arrival'

const shortestName = (flight: Flight, side: Side) =>
  flight[`${side}AirportShortName`] || flight[`${side}AirportName`] || ''

/** For rows with one line for the whole trip: "虹桥机场T2", also where the terminal is sent as "2". */
export const rowAirportName = (flight: Flight, side: Side) =>
  shortestName(flight, side) + terminalText(flight[`${side}Term`])

/** For rows with a line for each direction: "虹桥T2". */
export const shortAirportName = (flight: Flight, side: Side) =>
  (shortestName(flight, side) + nullStr(flight[`${side}Term`])).replace('机场', '')

/** "上海虹桥国际机场T2" */
export const legAirportName = (flight: Flight, side: Side) =>
  nullStr(flight[`${side}AirportName`]) + nullStr(flight[`${side}Term`])

export const legStopCity = ({ stopCityList }: Flight) => stopCityList?.[0]?.cityName ?? ''

/** Whether the last flight lands on a later day than the first one leaves. */
export const crossesDay = (first: Flight, last = first) => last.arrivalDate > first.departureDate

/** The server writes -1 for a distance that it doesn't know, and a part of the way would pass for the whole. */
export function mileageText(flights: Pick<Flight, 'tpm'>[], unit = 'KM') {
  const distances = flights.map(({ tpm }) => Number(tpm) || 0)
  const total = distances.reduce((sum, distance) => sum + distance, 0)
  return total && distances.every((distance) => distance >= 0) ? `${total}${unit}` : ''
}

const legSigns: Record<string, string[]> = { RT: ['去程', '返程'], TS: ['1程', '2程'] }

/** A round trip may be searched as two one-ways. */
const isHalfOfTrip = (flightSegType?: string | null) =>
  isOneWay({ flightSegType }) && useFlightStore().flightParams.fakeRT

/** The flight's place, from 0, in its fare. */
export const legSignText = ({ flightSegType }: FlightSolution, leg: number) =>
  legSigns[isHalfOfTrip(flightSegType) ? 'RT' : (flightSegType ?? '')]?.[leg] ?? '单程'

export const segmentTypeName = codeText({ OW: '单程', TS: '中转', RT: '往返' }, '')

/** The leg is the page's `segIndex`: "0" or "1". */
export const segmentSignText = (flightSegType?: string | null, leg?: string) =>
  isHalfOfTrip(flightSegType) ? (legSigns.RT[Number(leg)] ?? '') : segmentTypeName(flightSegType)
