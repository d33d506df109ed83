/** The flights that a ticket can be changed to: those of its own airlines, with what a change to each fare costs. */
import type { Flight, FlightSolution, SolutionGroup } from '../../../../app/core/records/flight'
import type { ChangeFare } from '../../../../app/core/records/ticket'
import type { ChangeFlightSearch } from '../../../../app/services/flight'
import { cities } from '../flight/airports'
import { flightsOfDay, roundTripsOf, withOffers, type FlightPolicy } from '../flight/flights'
import type { World } from '../world'

/**
 * `changeOffers` takes `limitSolutionPrice` as the price of the old ticket, the base for the fee
 * and for the fare difference.
 */
type Search = Pick<
  ChangeFlightSearch,
  'departureCode' | 'arrivalCode' | 'departureDate' | 'returnDate' | 'airlineCodes' | 'limitSolutionPrice'
> & { travelPolicyVO?: unknown }

/** A ticket may name a city by one of its airports. */
const cityOf = (code?: string) =>
  cities.find((city) => city.code === code || city.airports.some((airport) => airport.code === code))

/** The airline keeps a twentieth of the old price, unless the new fare is a full one. */
function priced(fare: FlightSolution, oldPrice: number): FlightSolution {
  const flights = fare.flightVOForAppList
  // A fare's price covers all its flights, so each gets an even share: 1200 for two flights is 600
  // each. The share isn't rounded.
  const price = Number(fare.price) / flights.length
  const [first, last] = [flights[0], flights.at(-1)!]
  // With an old price of 1000, a single flight at 1300 gets a `reissueFee` of 50 and a
  // `differFare` of 300; at 800 the difference is 0, since nothing is paid back. A discount of 10
  // or more waives the fee. A missing one becomes NaN, fails that test and so keeps the fee.
  return {
    ...fare,
    flightPriceType: fare.flightSegType === 'RT' ? '2' : '1',
    flightAirLineType: first.airlineCode === last.airlineCode ? '1' : '0',
    ...(fare.transferVO && {
      transferVO: {
        ...fare.transferVO,
        departureAirportName: first.departureAirportName,
        arrivalAirportName: last.arrivalAirportName,
        acrossDays: Number(last.arrivalDate > first.departureDate),
      },
    }),
    flightVOForAppList: flights.map((flight) => ({
      ...flight,
      price,
      origPrice: price,
      cnTax: 50,
      yqTax: 20,
      stop: flight.stopCityList?.length,
      stopCityList: flight.stopCityList?.map((stop) => ({ ...stop, ...stopTimes(flight) })),
      fareBasis: `${flight.cabinCode}${flight.fareLegalRightVO ? 'YX' : 'OW'}`,
      reissueFee: Number(fare.discount) >= 10 ? 0 : Math.round(oldPrice / 20),
      differFare: Math.max(0, price - oldPrice),
    })),
  }
}

/** An hour after the start, for as long again. */
function stopTimes({ departureTime }: Flight) {
  const [hours, minutes] = departureTime.split(':')
  // The hours wrap at midnight and the minutes stay as they are: a start at 23:30 gives 00:30 and
  // 01:30. No date goes with them.
  const later = (more: number) => `${String((Number(hours) + more) % 24).padStart(2, '0')}:${minutes}`
  return { arrivalTime: later(1), departureTime: later(2) }
}

/** Here a cabin carries its premium fares itself. */
function offered(group: SolutionGroup, oldPrice: number): SolutionGroup {
  // Taken from the group before its fares are priced, so that `priced` runs just once on each
  // premium fare.
  const premium = withOffers(group, []).rightSolutionVOForAppList ?? []
  const fares = group.solutionVOForAppList.map((plain): ChangeFare => {
    const fare = priced(plain, oldPrice)
    const [first, ...others] = fare.flightVOForAppList
    // The cabin code of the first flight decides which premium fares belong here. They are priced
    // against the same old price, and a fare without a match gets an empty list.
    const rightSolutionVOForApp = premium
      .filter(({ flightVOForAppList: [flight] }) => flight.cabinCode === first.cabinCode)
      .map((one) => priced(one, oldPrice))
    return { ...fare, flightVOForAppList: [{ ...first, rightSolutionVOForApp }, ...others] }
  })
  // The first fare speaks for the whole group, so a group needs at least one fare: an empty list
  // would throw here.
  const isEnjoyFlying = fares[0].flightVOForAppList[0].isEnjoyFlying
  return { ...group, isEnjoyFlying, solutionVOForAppList: fares }
}

/** The two cheapest fares of the flight there, with each of these flights back. */
function withReturns(group: SolutionGroup, returns: Flight[]): SolutionGroup {
  // Taking the first two as the cheapest relies on the group's fares coming in order of price;
  // nothing here sorts them. Each later flight back adds 60: fares of 500 and 700 with two flights
  // back become 500, 700, 560 and 760.
  const fares = returns.flatMap((back, place) =>
    group.solutionVOForAppList.slice(0, 2).map((fare) => {
      const [there] = fare.flightVOForAppList
      // The flight back takes its cabin and discount from the flight there, so both halves of a
      // fare are in the same cabin.
      const { cabinType, cabinCode, discount } = there
      return {
        ...fare,
        price: Number(fare.price) + place * 60,
        flightVOForAppList: [there, { ...back, cabinType, cabinCode, discount }],
      }
    }),
  )
  // Each fare was copied once for every flight back, index included, so the copies are numbered
  // anew from 0.
  return { ...group, solutionVOForAppList: fares.map((fare, solutionIndex) => ({ ...fare, solutionIndex })) }
}

export function changeOffers(world: World, search: Search) {
  const [from, to] = [search.departureCode, search.arrivalCode].map(cityOf)
  // A code that matches no city or airport gives an empty list, not a refusal.
  if (!from || !to) return []
  const policy = search.travelPolicyVO as FlightPolicy | undefined
  const day = { from, to, date: search.departureDate, policy, count: world.flightsADay }
  const flightsOf = (group: SolutionGroup) => group.solutionVOForAppList[0].flightVOForAppList
  const isOwn = ({ airlineCode }: Flight) => search.airlineCodes.includes(airlineCode)

  const all = search.returnDate ? roundTripsOf(day, search.returnDate) : flightsOfDay(day)
  const own = all.filter((group) => isOwn(flightsOf(group)[0]))
  // Flights back are gathered from all round trips, also from those whose flight there belongs to
  // another airline.
  const returns = search.returnDate ? all.map((group) => flightsOf(group)[1]).filter(isOwn) : []
  // At most three flights back with two fares each make six fares. Without any of the ticket's
  // airlines, a group keeps the flight back it came with. Pricing comes last because it splits the
  // final price, surcharge included. A missing or unreadable old price counts as 0: no fee, and
  // the whole share as difference.
  return own
    .map((group) => (returns.length ? withReturns(group, returns.slice(0, 3)) : group))
    .map((group) => offered(group, Number(search.limitSolutionPrice) || 0))
}
