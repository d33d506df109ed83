import { FlowEnded, router, withParams } from '@/core'
import type { JourneyVO } from '@/core/records/journey'
import type { Id } from '@/core/records/person'
import { Toast } from '@/lib'
import { queryJourDetailWithApvHisByNo } from '@/services/journey'
import { itemsToOrder } from './items'

/**
 * Loads the journey of a form or a pay page, without its deleted items. A step back or forward may reach such a page
 * when the journey is past it: then the order's detail takes its place.
 */
export async function loadForStep(
  journeyNo: Id,
  isOpen: (journey: JourneyVO) => boolean,
  hideLoading?: boolean,
) {
  const journey = await queryJourDetailWithApvHisByNo(journeyNo, hideLoading)
  if (isOpen(journey)) return itemsToOrder(journey)
  Toast('订单状态已更新')
  await router.replace(withParams('OrderDetail', { id: journeyNo }))
  throw new FlowEnded()
}
