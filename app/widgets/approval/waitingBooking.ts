import {
  router,
  useApvOrderStore,
  useFlightStore,
  useHotelStore,
  useJourneyStore,
  usePsgStore,
  useTrainStore,
} from '@/core'
import { forgetFlights } from '@/services/rules/flight/fareExtras'
import { forgetTrains } from '@/services/rules/train/forgetTrains'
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
  const { flightParams } = useFlightStore()
  const { trainParams } = useTrainStore()
  stores().forEach((store, index) => Object.assign(store, kept.booking[index]))
  // What the look may have searched for is the server's last search now.
  if (useFlightStore().flightParams !== flightParams) forgetFlights(useFlightStore().flightParams)
  if (useTrainStore().trainParams !== trainParams) forgetTrains(useTrainStore().trainParams)
}
