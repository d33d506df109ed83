/** From the marked segments of a ticket to what the search for new flights works from. */
import { stopAtFault, stopWithAlert, useLoginStore } from '@/core'
import { i18n } from '@/core/i18n'
import { hasTransfer, isOneWay, isRoundTrip } from '@/core/records/flight'
import type { ChangeSearch, TicketToChange } from '@/core/records/ticket'
import { departureOf, isSameCity } from '@/services/rules/change/tickets'
import { millisecondsOf } from '@/services/rules/refund/times'

type Segments = NonNullable<TicketToChange['bcSegmentVOList']>

/** Segments that are priced together are changed together. */
export function toggleSegment(ticket: TicketToChange, tapped: Segments[number]) {
  // The new mark is taken once from the tapped segment, so tied segments whose marks differed
  // before all end up alike.
  const isSelected = !tapped.isSelected
  const areTied = ticket.flightSegType && ticket.flightPriceType === '2'
  for (const segment of areTied ? (ticket.bcSegmentVOList ?? []) : [tapped]) segment.isSelected = isSelected
}

function transferSearch(segments: Segments, chosen: Segments): ChangeSearch {
  const offersTransfers = useLoginStore().userVO.corpPrefConfig?.showTransferFlight === '1'
  // The chosen segments are the same objects as in the full list, so indexOf finds their place by
  // identity.
  const place = segments.indexOf(chosen[0])
  // This needs the chosen segments to be adjacent, which areOneWay has checked by now. With the
  // middle one of three chosen, place is 1, before is segment 0 and after is segment 2; at either
  // end one of them is undefined and its date is left out.
  const [before, after] = [segments[place - 1], segments[place + chosen.length]]
  const neighbour = before ?? after
  return {
    bcSegmentVOList: chosen,
    isSingle: true,
    isGo: true,
    isTransfer: true,
    isTransferFlight: true,
    queryType: offersTransfers && chosen.length > 1 ? '0' : '1',
    ...(neighbour && { exchangeSegIndex: place, anotherDepartureDate: departureOf(neighbour) }),
    ...(before && after && { nextDepartureDate: departureOf(after) }),
  }
}

async function roundTripSearch(ticket: TicketToChange, segments: Segments): Promise<ChangeSearch> {
  const [there, back] = segments
  if (!there.isSelected || !back.isSelected) {
    const isGo = Boolean(there.isSelected)
    return { bcSegmentVOList: segments, isSingle: true, isGo, exchangeSegIndex: isGo ? 0 : 1 }
  }
  // A priceType of '1' alone is not enough: at least one segment must also count as one-way.
  const areTwoFares = ticket.flightPriceType === '1' && segments.some(isOneWay)
  if (areTwoFares) await stopWithAlert('该票的去程和返程需分别改签，请先选择一程')
  return { bcSegmentVOList: segments, isSingle: false, queryType: 3, returnFlight: true }
}

/** A ticket that doesn't say which it is goes by where it ends. */
function goesAndReturns(ticket: TicketToChange, segments: Segments) {
  // A round trip gives true and a mere transfer false; the cities decide when the ticket is
  // neither.
  if (isRoundTrip(ticket) || hasTransfer(ticket)) return isRoundTrip(ticket)
  return isSameCity(segments[0].takeoffCity, segments.at(-1)?.arriveCity)
}

/** The way back begins after the longest stay. */
function placeOfWayBack(segments: Segments) {
  const times = segments.map((segment) => millisecondsOf(departureOf(segment)))
  // Stays run from departure to departure. For departures on days 1, 2, 6 and 7 they are 1, 4 and
  // 1, so the way back begins at index 2. A single segment has no stays, and the result is 0.
  const stays = times.slice(1).map((time, place) => time - times[place])
  return stays.indexOf(Math.max(...stays)) + 1
}

/** One search replaces segments that follow each other in one direction. */
function areOneWay(ticket: TicketToChange, segments: Segments, chosen: Segments) {
  const [first, last] = [segments.indexOf(chosen[0]), segments.indexOf(chosen.at(-1)!)]
  const wayBack = goesAndReturns(ticket, segments) ? placeOfWayBack(segments) : 0
  // Segments 0 and 2 fail because 2 - 0 is not below 2. With the way back at 2, segments 1 and 2
  // fail for lying on both sides of it. A wayBack of 0 leaves adjacency as the sole condition.
  return last - first < chosen.length && (last < wayBack || first >= wayBack)
}

export async function searchForChoice(ticket: TicketToChange): Promise<ChangeSearch> {
  const segments = ticket.bcSegmentVOList ?? []
  const chosen = segments.filter(({ isSelected }) => isSelected)
  // An empty choice is dealt with first, since the steps below read the first and last chosen
  // segment.
  await stopAtFault([[!chosen.length, i18n.global.t('chooseSegment')]])
  const selectNum = chosen.length
  if (segments.length === 2 && goesAndReturns(ticket, segments))
    return { ...(await roundTripSearch(ticket, segments)), flightSegType: 'RT', selectNum }
  if (!areOneWay(ticket, segments, chosen))
    await stopWithAlert('所选航段无法一起改签，请分别改签或联系差旅服务商')
  return { ...transferSearch(segments, chosen), flightSegType: 'TS', selectNum }
}
