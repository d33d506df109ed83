import { currentVisit, hybridOrderFinish, stopWithAlert, withCleanUp } from '@/core'
import type { Id } from '@/core/records/person'
import { isRefusal } from '@/core/request/failure'
import { Dialog } from '@/lib'

/**
 * Orders a choice, once, and hands its journey over. The choice counts as ordered from the moment that the order leaves, until
 * the server refuses it: it isn't sent again, and the needs of its form turn away a user who comes back.
 */
export async function placeOrder(
  choice: { isOrdered?: boolean },
  create: () => Promise<Id>,
  handOver: (journeyNo: Id) => unknown = hybridOrderFinish,
) {
  if (choice.isOrdered) await stopWithAlert('订单已发出，请先到订单列表确认，避免重复操作')
  const visit = currentVisit()
  choice.isOrdered = true
  const journeyNo = await withCleanUp(
    create(),
    (ordered) => ordered,
    (failure) => {
      if (isRefusal(failure)) choice.isOrdered = false
      throw failure
    },
  )
  await handOver(journeyNo)
  // Nobody has shown the order: an old shell can't, and the pages have no end of their own for a coach.
  if (!visit.aborted) await Dialog.alert('预订成功')
}
