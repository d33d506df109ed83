/*
 * Drives `usePaged` against a fake paged server whose answers the test releases by hand, so
 * failures and late answers arrive in a chosen order.
 */
import { expect, it } from 'vitest'
import { usePaged } from './paged'

/** A server of three pages, whose answers wait until they are let go. */
function openList() {
  const waiting: { page: number; settle(works?: boolean): Promise<unknown> }[] = []
  const list = usePaged(
    (page) =>
      new Promise<{ resultList: string[]; totalPage: number }>((resolve, reject) =>
        waiting.push({
          page,
          settle(works = true) {
            // `waiting.length` is read on settling, so a row names how many questions were out by
            // then: "3-2" is page 2 after three.
            if (works) resolve({ resultList: [`${waiting.length}-${page}`], totalPage: 3 })
            else reject(new Error('offline'))
            // The timer lets the promise callbacks in `load` finish before the test looks.
            return new Promise((done) => setTimeout(done))
          },
        }),
      ),
  )
  return { list, waiting }
}

it('asks again for the page that failed, and ends with the last one', async () => {
  const { list, waiting } = openList()
  for (const works of [true, false, true, true]) {
    // `load` rethrows a failure; uncaught, it would end the test.
    const load = list.load().catch(() => {})
    await waiting.at(-1)!.settle(works)
    await load
    expect(list.error.value).toBe(!works)
  }
  expect(waiting.map(({ page }) => page)).toEqual([1, 2, 2, 3])
  expect(list.rows.value).toEqual(['1-1', '3-2', '4-3'])
  expect(list.finished.value).toBe(true)
})

it('drops what an older question has brought or still brings after a restart', async () => {
  const { list, waiting } = openList()
  void list.load()
  await waiting[0].settle()
  void list.load()
  void list.restart()
  expect(list.rows.value).toEqual([])
  await waiting[2].settle()
  // Page 2 of the abandoned list answers last and must add nothing.
  await waiting[1].settle()
  expect(list.rows.value).toEqual(['3-1'])
  expect(list.loading.value).toBe(false)
})
