import { hybridOrderFinish, stillOnPage, withCleanUp } from '@/core'
import type { Id } from '@/core/records/person'
import { Dialog } from '@/lib'

/**
 * Orders a chosen train, coach or car, once, and hands its journey over. The choice is marked as ordered also when the
 * user has left meanwhile, so that the needs of its form turn him away.
 */
export async function placeOrder(
  choice: { isOrdered?: boolean },
  create: () => Promise<Id>,
  handOver: (journeyNo: Id) => unknown = hybridOrderFinish,
) {
  if (!choice.isOrdered) {
    const journeyNo = await withCleanUp(async () => {
      const created = await create()
      choice.isOrdered = true
      return created
    })
    await stillOnPage(Promise.resolve(handOver(journeyNo)))
  }
  // Nobody has shown the order: an old shell can't, and the pages have no end of their own for a coach.
  await Dialog.alert('预订成功')
}
