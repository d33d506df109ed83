import {
  router,
  useApvOrderStore,
  useFlightStore,
  useHotelStore,
  useJourneyStore,
  usePsgStore,
  useTrainStore,
} from '@/core'
import { keptForReturn } from '@/widgets/common/keptForReturn'

const stores = () => [
  useApvOrderStore(),
  useFlightStore(),
  useHotelStore(),
  useJourneyStore(),
  usePsgStore(),
  useTrainStore(),
]
const bookingNow = () => stores().map(({ $state }) => ({ ...$state }))

/** An order names its flight or its train only by the place in the server's last search. */
const searches = () => [useFlightStore().flightParams, useTrainStore().trainParams]

const keeper = () =>
  keptForReturn(
    ['OrderDetail', 'OrderDetail-s'],
    () => [],
    () => ({ booking: bookingNow() }),
  )

/** By the page's place in the history, since an addition may wait for a form of its own. */
const keepers: ReturnType<typeof keeper>[] = []

/** The booking that waits for a form is the same after a look at the form's journeys and at what can be added to them. */
export function keepWaitingBooking() {
  const { forward, position } = router.options.history.state
  const kept = (keepers[Number(position)] ??= keeper()).use()
  // Nothing lies ahead of a page that is opened for another booking.
  if (!forward) kept.booking = bookingNow()
  const latest = searches()
  stores().forEach((store, index) => Object.assign(store, kept.booking[index]))
  // After another search the user has to choose again, so his choice counts as ordered, which no form offers.
  searches().forEach((search, index) => {
    if (search !== latest[index]) search.isOrdered = true
  })
}
