/*
 * Checks on one shared grouping that months are counted in Shanghai time, keep the order of first
 * sight, and sort newest first.
 */
import { expect, it } from 'vitest'
import { groupByMonth, newestMonthFirst } from './months'

/**
 * Midnight of 1 March in Shanghai, eight hours ahead of UTC; one millisecond less still falls in
 * February.
 */
const marchInShanghai = Date.parse('2026-02-28T16:00:00Z')
const groups = groupByMonth(
  ['2026-02-10 08:00:00', null, marchInShanghai, '2025-12-31', marchInShanghai - 1],
  (time) => time,
)

it('gathers the rows of a month where it is first met', () => {
  expect(groups).toEqual([
    { month: '2026-02', rows: ['2026-02-10 08:00:00', marchInShanghai - 1] },
    { month: '', rows: [null] },
    { month: '2026-03', rows: [marchInShanghai] },
    { month: '2025-12', rows: ['2025-12-31'] },
  ])
})

it('puts the newest month first, and rows without a time last', () => {
  expect(newestMonthFirst(groups).map(({ month }) => month)).toEqual(['2026-03', '2026-02', '2025-12', ''])
})
