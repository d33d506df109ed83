/** What a list of new flights shows of a fare. */
import { useLoginStore } from '@/core'
import { i18n } from '@/core/i18n'
import {
  hasTransfer,
  isGovernmentFare,
  isRoundTrip,
  type Flight,
  type FlightSolution,
} from '@/core/records/flight'
import { choosesFlightFirst, isExemptUser } from '@/core/stores/login'
import { airlineName, daysBetween, getCostTime, isUrgentDeparture, rounded } from '@/data'
import { legStopCity, mileageText } from '@/services/rules/flight/texts'

const { t } = i18n.global

export interface CellInput {
  solutionVO: FlightSolution
  /** Of a round trip: the way there is shown, not the way back. */
  isRTDeptTrip?: boolean
  isPrivateBooking?: boolean
}

const airportText = (name?: string | null, terminal?: string | null) =>
  (name ?? '').replace(/Apt|Int'L/g, '') + (terminal ?? '').replace(/--|null/g, '')

function discountText(discount: unknown) {
  if (Number(discount) > 9.999) return t('fullPrice')
  return Number(discount) > 0 ? Number(discount).toFixed(1) + t('discount') : ''
}

export const isCodeShare = ({ codeShareAirline, codeShareFltNo }: Flight) =>
  Boolean(codeShareAirline && codeShareFltNo)

export const craftText = ({ sizeCn, craftCode }: Flight) => [sizeCn, craftCode].join('')

const carrierOf = ({ airlineCode, marketAirLine }: Flight) => airlineCode ?? marketAirLine

/** "国航CA1501" */
export const flightText = (flight: Flight) =>
  [airlineName(carrierOf(flight)), carrierOf(flight), flight.fltNo].join('')

const flightDetails = (flight: Flight) =>
  `${craftText(flight)} | ${t('punctualityRate')}:${flight.punctualityRate || '--'}`

function showsPolicyMark({ solutionVO, isRTDeptTrip, isPrivateBooking }: CellInput, flight: Flight) {
  if (solutionVO.hasContraryPolicy !== '1' || isPrivateBooking) return false
  const knowsTravellers = !choosesFlightFirst()
  if (hasTransfer(solutionVO)) return knowsTravellers
  if (isRoundTrip(solutionVO)) return knowsTravellers && !isRTDeptTrip && !isExemptUser()
  return Boolean(flight.cabinType)
}

/** The two ends, and what lies between. A transfer names its airports in a record of its own. */
function routeOf(fare: FlightSolution, flights: Flight[]) {
  const [first, last] = [flights[0], flights.at(-1)!]
  const isTransfer = hasTransfer(fare)
  const names = isTransfer ? fare.transferVO : first
  return {
    from: {
      time: first.departureTime,
      place: names ? airportText(names.departureAirportName, first.departureTerm) : '',
    },
    to: {
      time: last.arrivalTime,
      place: names ? airportText(names.arrivalAirportName, last.arrivalTerm) : '',
    },
    days: isTransfer
      ? Number(fare.transferVO?.acrossDays ?? 0)
      : daysBetween(first.departureDate, first.arrivalDate),
    duration: mileageText(flights),
  }
}

export function resultCell(input: CellInput) {
  const { solutionVO: fare, isRTDeptTrip } = input
  const isTransfer = hasTransfer(fare)
  const all = fare.flightVOForAppList
  const flight = (isRoundTrip(fare) && !isRTDeptTrip && all[1]) || all[0]
  const flights = isTransfer ? [flight, all.at(-1)!] : [flight]
  const hasStop = Boolean(flight.stopCityList?.length)
  const isShared = !isTransfer && isCodeShare(flight)
  // Government procurement is sold under the name of the airline that flies.
  const namesOperator = isShared && isGovernmentFare(fare)
  const showsShares = useLoginStore().userVO.corpPrefConfig?.shareFlightShow === '1'
  const operator = [flight.codeShareAirline, flight.codeShareFltNo].join('')

  return {
    isRoundTrip: isRoundTrip(fare),
    route: routeOf(fare, flights),
    sign: t(isTransfer ? 'transferLineTxt' : hasStop ? 'stopTrain' : 'noStop'),
    hasStop,
    between: hasStop ? legStopCity(flight) : getCostTime(flight),
    isUrgent: isUrgentDeparture(flight),
    price: rounded(isTransfer || isRoundTrip(fare) ? fare.price : flight.price),
    discount: discountText(isTransfer ? fare.discount : flight.discount),
    logo: namesOperator ? flight.codeShareAirline : carrierOf(flight),
    airlines: flights.map((one) => ({
      text: namesOperator ? (flight.codeShareShortAirline ?? '') + operator : flightText(one),
      details: namesOperator ? '' : flightDetails(one),
      meal: one.mealName,
    })),
    isShared: isShared && !namesOperator && showsShares,
    operator: isRoundTrip(fare) ? {} : { airline: airlineName(flight.codeShareAirline), flight: operator },
    breaksPolicy: showsPolicyMark(input, flight),
  }
}
