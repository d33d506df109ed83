/** Which items a journey has, and what follows from them. */
import {
  isDomestic,
  isInternational,
  JourState,
  type HotelItem,
  type JourneyVO,
} from '@/core/records/journey'
import { isPrepaid } from '@/services/codes/hotel'

function live<Item>(items: Item[] | undefined, isLive: (item: Item) => boolean) {
  const kept = items?.filter(isLive)
  return kept?.length ? kept : undefined
}

const itemsWith = <Journey extends JourneyVO>(
  journey: Journey,
  isLive: (state?: string) => boolean,
): Journey => ({
  ...journey,
  airItemVOList: live(journey.airItemVOList, (item) => isLive(item.airItemState) && !item.lowestType),
  trainItemVOList: live(journey.trainItemVOList, (item) => isLive(item.trainItemStatus)),
  hotelItemVOList: live(journey.hotelItemVOList, (item) => isLive(item.hotelItemState)),
  carItemVOList: live(journey.carItemVOList, (item) => isLive(item.carItemStatus)),
})

/** A copy without the deleted items. A list that is left empty is gone; coaches are never deleted. */
export const filterDeleteItem = <Journey extends JourneyVO>(journey: Journey) =>
  itemsWith(journey, (state) => state === '1')

/** The same for the steps from a booking to its payment, where an item without any state counts. */
export const itemsToOrder = (journey: JourneyVO) => itemsWith(journey, (state) => !state || state === '1')

const itemLists = {
  flight: 'airItemVOList',
  train: 'trainItemVOList',
  hotel: 'hotelItemVOList',
  car: 'carItemVOList',
} as const

export type Product = keyof typeof itemLists

export const hasItems = (journey: JourneyVO, product: Product) => Boolean(journey[itemLists[product]]?.length)

/** Coaches take no part in any rule about a journey's products. */
export const productsOf = (journey: JourneyVO) =>
  (Object.keys(itemLists) as Product[]).filter((product) => hasItems(journey, product))

export const hasOnly = (journey: JourneyVO, product: Product) =>
  hasItems(journey, product) && productsOf(journey).length === 1

export const itemCount = (journey: JourneyVO) =>
  Object.values(itemLists).reduce((count, list) => count + (journey[list]?.length ?? 0), 0)

/** Whether `OrderDetail-s` shows the journey; any other belongs to the classic `OrderDetail`. */
export const isSingleProduct = (journey: JourneyVO) =>
  (isInternational(journey) && hasItems(journey, 'flight')) ||
  (isDomestic(journey) && hasOnly(journey, 'flight')) ||
  hasOnly(journey, 'train') ||
  hasOnly(journey, 'hotel')

export const isAggregatorItem = ({ hotelSource }: HotelItem) => hotelSource === '1'
export const isOwnHotelItem = ({ hotelSource }: HotelItem) => hotelSource === '3'

/** Nothing but hotels, all booked through the own channel: "3" to the single-product detail, "1" to the classic one. */
export const onlyOwnHotel = (journey: JourneyVO, ownSource = '3') =>
  hasOnly(journey, 'hotel') && journey.hotelItemVOList!.every(({ hotelSource }) => hotelSource === ownSource)

/** An order that waits with the agency and hasn't reached the hotel yet. */
export const isCacheOrder = ({ cacheFlag, hotelBookStatus }: HotelItem) =>
  cacheFlag?.toUpperCase() === 'Y' && hotelBookStatus === 'NEW'

export const isPaidInAdvance = (hotel: HotelItem) => hotel.prePayStatus === '1' && isPrepaid(hotel)

/** A hotel that is cancelled, refused, or could not be booked costs nothing. */
export const isHotelCharged = ({ hotelBookStatus = '' }: HotelItem) =>
  !['CAN', '0', 'HAC', 'FAILURE'].includes(hotelBookStatus)

/** Planned or rejected: the journey is still the traveller's to change. */
export const isInPlanning = ({ jourState }: JourneyVO) =>
  jourState === JourState.planned || jourState === JourState.rejected

/** Not yet with the approvers or the agency, or approved and waiting for the traveller. */
export const awaitsTraveller = ({ jourState = JourState.planned }: JourneyVO) =>
  [JourState.planned, JourState.approved, JourState.rejected].includes(jourState)

export const takesApproval = (journey: JourneyVO) =>
  awaitsTraveller(journey) && journey.jourState !== JourState.approved

/** The money has left the payer, also where it has yet to be received. */
export const isPaid = ({ airItemPayStatus }: JourneyVO) =>
  ['1', '3', '9', 'c'].includes(airItemPayStatus ?? '')

/** A first payment, or what a journey owes later on. */
export const takesPayment = (journey: JourneyVO) =>
  journey.airItemPayStatus === '2' || (awaitsTraveller(journey) && !isPaid(journey))

/** The map provider handles its rides itself. A journey goes by its first car. */
export const isProviderRide = ({ carItemVOList }: JourneyVO) => carItemVOList?.[0]?.platformType === '3'
