/*
 * Answers flight searches and resolves later questions about their results. A search turns its
 * request into a wish for the flight world, and the resulting groups are stored per session and
 * leg before they go out. Questions about cabins and fares then look up a group by its index in
 * that store, so they depend on an earlier search in the same session and leg. When the group or
 * fare cannot be found, the caller gets a refusal asking for a new search.
 */
import type { SolutionGroup } from '../../../../app/core/records/flight'
import type { ChangeFlightSearch, FlightSearch } from '../../../../app/services/flight'
import { findCity } from '../../world/flight/airports'
import { changeOffers } from '../../world/refund/changeOffers'
import { flightsOfDay, roundTripsOf, withOffers, type FlightPolicy } from '../../world/flight/flights'
import { Refusal } from '../../refusal'
import type { World } from '../../world/world'
import type { Answers, Session } from '../answer'

/** What each session found last, by the leg of the trip: later questions name flights by their place in it. */
const found = new WeakMap<Session, SolutionGroup[][]>()

/**
 * Replaces only the given leg, so the results of the other leg of a trip stay available. Storing
 * and answering happen together here, which keeps the indexes a client receives in step with what
 * foundFlight looks up.
 */
export function keepFound(session: Session, groups: SolutionGroup[], leg = 0) {
  const legs = found.get(session) ?? []
  legs[leg] = groups
  found.set(session, legs)
  return { solutionGroupVOForAppList: groups }
}

function search(fields: FlightSearch, world: World, session: Session, leg = 0) {
  const { departureCode, arrivalCode, departureDate, returnDate, queryByAirport, travelPolicyVO } = fields
  // queryByAirport decides the flag per end: "1" sets it for the departure, "2" for the arrival
  // and "3" for both. With "2", findCity gets false for departureCode and true for arrivalCode.
  const from = findCity(departureCode, ['1', '3'].includes(queryByAirport))
  const to = findCity(arrivalCode, ['2', '3'].includes(queryByAirport))
  const policy = travelPolicyVO as FlightPolicy | null
  // Falsy when either city is unknown. The search then stores and returns an empty list, which
  // also clears the earlier results of that leg.
  const wish = from && to && { from, to, date: departureDate, policy, count: world.flightsADay }
  const groups = !wish ? [] : returnDate ? roundTripsOf(wish, returnDate) : flightsOfDay(wish)
  return keepFound(session, groups, leg)
}

/** A flight of the last search of a leg, with all its offers. */
export function foundFlight(session: Session, leg: number, solutionGroupIndex?: number) {
  // A session without a search, or without one for this leg, yields an empty day and so ends in
  // the refusal below.
  const day = found.get(session)?.[leg] ?? []
  const group = day.find((one) => one.solutionGroupIndex === solutionGroupIndex)
  if (!group) throw new Refusal('BIZ_FLIGHT_SEARCH_EXPIRED', '航班信息已过期，请重新查询')
  return withOffers(group, day)
}

/** One of its fares, with or without extra rights. */
export function foundFare(session: Session, leg: number, groupIndex?: number | null, index?: number | null) {
  // A null groupIndex becomes undefined, which foundFlight accepts as a missing index.
  const { solutionVOForAppList, rightSolutionVOForAppList } = foundFlight(
    session,
    leg,
    groupIndex ?? undefined,
  )
  // The list of fares with extra rights may be absent. Both lists are searched by solutionIndex,
  // plain fares first, so a plain fare wins if an index occurs in both.
  const fares = [...solutionVOForAppList, ...(rightSolutionVOForAppList ?? [])]
  const fare = fares.find(({ solutionIndex }) => solutionIndex === index)
  if (!fare) throw new Refusal('BIZ_FLIGHT_SEARCH_EXPIRED', '舱位信息已过期，请重新查询')
  return fare
}

export const flight: Answers = {
  // Offers for a change are kept under leg 0, like an ordinary first search, so the same cabin
  // lookup works for both. An undefined sequenceOd also falls back to leg 0.
  queryFlightCompressed: (fields: FlightSearch | ChangeFlightSearch, world, session) =>
    fields.endorseQuery === 1
      ? keepFound(session, changeOffers(world, fields))
      : search(fields, world, session, fields.sequenceOd),
  queryReturnFlightCompressed: (fields: FlightSearch, world, session) => search(fields, world, session, 1),
  // The leg must be the one the search stored. An explicit sequenceOd wins; otherwise isReturn
  // true gives 1, the leg queryReturnFlightCompressed uses, and false or missing gives 0.
  queryCabin: (
    fields: { solutionGroupIndex?: number; isReturn?: boolean; sequenceOd?: number },
    _world,
    session,
  ) => foundFlight(session, fields.sequenceOd ?? Number(fields.isReturn ?? 0), fields.solutionGroupIndex),
}
