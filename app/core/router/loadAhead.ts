import { loadRouteLocation } from 'vue-router'
import { screen } from '@/core/visit'
import type { RouteName } from './routeTable'
import { router } from '.'

/** The pages that flows begin with, the most wanted first. */
const firstPages: RouteName[] = [
  'OrderList',
  'OrderDetail-s',
  'ChoosePsg',
  'FlightQuery',
  'TrainQuery',
  'HotelQuery',
  'ApprovalList',
  'TravelorderList',
  'ApvOrderList',
  'ApvOrderDetail',
  'RentCarList',
  'BookFinishNew',
  'ChangeList',
  'RefundList',
  'editAppPerInfo',
]

const pause = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds))

/** What the user will want next. A load that fails is tried again by the page or flow that needs it. */
export async function loadAhead() {
  await router.isReady()
  // Nearly every page looks up a place. The tables are large, so the first page gets on the screen before they come.
  await pause(500)
  await import('@/data/places')
  await pause(3000)
  for (const name of firstPages) {
    // A flow that is opening goes first.
    do await pause(300)
    while (!screen.hasPage && !screen.isOver)
    await loadRouteLocation(router.resolve({ name }))
  }
}
