/*
 * Checks the list's state without drawing a page: how pulls turn into requests for earlier and
 * later pages, where the answers land among the rows, and which legs are marked as followed.
 * `openAt` renders one page out of three and returns the entries together with the paging, so a
 * test can play both the finger and the shell.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { flightStatus, followedText, listenAsSdk } from '@host/testing/flightSdk'
import { createList } from './list'

// Runs even after a failed test, so faked timers don't leak into the next one.
afterEach(() => vi.useRealTimers())

const page = (number: number) =>
  JSON.stringify({ page: `${number}`, pageSize: '3', pcont: [flightStatus({ pflycode: `CA${number}` })] })

function openAt(number: number) {
  const requests = listenAsSdk()
  const { state, entries } = createList()
  entries.render('android', page(number), '', '0')
  const paging = state.paging!
  function drag(...offsets: number[]) {
    offsets.forEach(paging.pull)
    paging.release()
  }
  return {
    ...entries,
    ...paging,
    requests,
    drag,
    numbers: () => state.rows.map(({ flight }) => flight.pflycode),
  }
}

it('pulls in the earlier and the later page, one at a time, until there are no more', () => {
  const { drag, top, bottom, requests, numbers, renderPrevPage, renderNextPage } = openAt(2)
  // 55 and -5 are the limits themselves; a pull has to go beyond them to load anything.
  drag(55)
  drag(-5)
  expect(requests).toEqual([])

  // Going back to 20 before the release keeps the tip armed, so page 1 is still asked for.
  drag(56, 20)
  drag(-20)
  expect(top.text).toBe('正在载入...')
  renderPrevPage(page(1))
  // The first of these asks for page 3; the second is ignored while that answer is awaited.
  drag(-20)
  drag(-20)
  renderNextPage(page(3))
  expect([top.isShown, bottom.isShown, numbers()]).toEqual([false, false, ['CA1', 'CA2', 'CA3']])

  // Page 3 of 3 is already there, so the tip says so and no request goes out.
  drag(-20)
  expect(bottom).toEqual({ isShown: true, isLoading: false, text: '亲，只有这么多了' })
  expect(requests).toEqual([
    ['service', 1, 1],
    ['service', 3, 0],
  ])
})

it('above the first page the tip loads for a moment and asks for nothing', () => {
  // Must come before the release, which starts the 300 ms timer.
  vi.useFakeTimers()
  const { pull, release, top, requests } = openAt(1)
  pull(60)
  expect(top.text).toBe('松开查看当天更多历史航班')
  release()
  expect(top.text).toBe('正在载入...')
  vi.advanceTimersByTime(300)
  expect([top.isShown, requests]).toEqual([false, []])
})

it.each([
  ['2013-12-03', undefined, true],
  ['2013-12-04', '2013-12-04', true],
  ['2013-12-04', '2013-12-05', false],
])('a leg followed on %s, in a search for %s, is marked: %s', (pdate1, date, followed) => {
  const { state, entries } = createList()
  // The second leg has other airports than the followed flight, so it stays unmarked whatever the
  // date.
  const legs = [flightStatus(), flightStatus({ pairport1: 'SHA', pairport2: 'CAN' })]
  entries.render('iphone', JSON.stringify(legs), followedText([flightStatus({ pdate1 })]), '1', date)
  expect(state.rows.map((row) => row.followed)).toEqual([followed, false])
  expect(state.paging).toBeUndefined()
})
