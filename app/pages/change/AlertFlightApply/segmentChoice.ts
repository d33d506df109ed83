/** From the marked segments of a ticket to what the search for new flights works from. */
import { stopAtFault, stopWithAlert, useLoginStore } from '@/core'
import { i18n } from '@/core/i18n'
import type { ChangeSearch, TicketToChange } from '@/core/records/ticket'
import { departureOf, isSameCity } from '@/services/rules/change/tickets'

type Segments = NonNullable<TicketToChange['bcSegmentVOList']>

/** Segments that are priced together are changed together. */
export function toggleSegment(ticket: TicketToChange, tapped: Segments[number]) {
  const isSelected = !tapped.isSelected
  const areTied = ticket.flightSegType && ticket.flightPriceType === '2'
  for (const segment of areTied ? (ticket.bcSegmentVOList ?? []) : [tapped]) segment.isSelected = isSelected
}

function transferSearch(segments: Segments, chosen: Segments): ChangeSearch {
  const offersTransfers = useLoginStore().userVO.corpPrefConfig?.showTransferFlight === '1'
  const place = segments.indexOf(chosen[0])
  return {
    bcSegmentVOList: chosen,
    isSingle: true,
    isGo: true,
    isTransfer: true,
    isTransferFlight: true,
    queryType: offersTransfers && chosen.length > 1 ? '0' : '1',
    ...(chosen.length === 1 && {
      exchangeSegIndex: place,
      anotherDepartureDate: departureOf(segments[place === 0 ? 1 : 0]),
    }),
  }
}

async function roundTripSearch(ticket: TicketToChange, segments: Segments): Promise<ChangeSearch> {
  const [there, back] = segments
  if (!there.isSelected || !back.isSelected) {
    const isGo = Boolean(there.isSelected)
    return { bcSegmentVOList: segments, isSingle: true, isGo, exchangeSegIndex: isGo ? 0 : 1 }
  }
  const areTwoFares =
    ticket.flightPriceType === '1' && segments.some(({ flightSegType }) => flightSegType === 'OW')
  if (areTwoFares) await stopWithAlert('该票的去程和返程需分别改签，请先选择一程')
  return { bcSegmentVOList: segments, isSingle: false, queryType: 3, returnFlight: true }
}

/** A ticket that doesn't say which it is goes by where it ends. */
function isRoundTrip({ flightSegType }: TicketToChange, segments: Segments) {
  if (flightSegType === 'RT' || flightSegType === 'TS') return flightSegType === 'RT'
  return isSameCity(segments[0].takeoffCity, segments.at(-1)?.arriveCity)
}

export async function searchForChoice(ticket: TicketToChange): Promise<ChangeSearch> {
  const segments = ticket.bcSegmentVOList ?? []
  const chosen = segments.filter(({ isSelected }) => isSelected)
  await stopAtFault([[!chosen.length, i18n.global.t('chooseSegment')]])
  const selectNum = chosen.length
  return isRoundTrip(ticket, segments)
    ? { ...(await roundTripSearch(ticket, segments)), flightSegType: 'RT', selectNum }
    : { ...transferSearch(segments, chosen), flightSegType: 'TS', selectNum }
}
