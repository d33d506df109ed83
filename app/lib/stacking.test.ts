/*
 * Checks `nextZIndex` over an empty body and over elements with no, negative, nested and hidden
 * orders.
 */
import { expect, it } from 'vitest'
import { nextZIndex } from './stacking'

it.each([
  ['', 2000],
  ['<p></p>', 1],
  ['<p style="z-index: -1"></p>', 1],
  ['<div><p style="z-index: 7"></p></div><p style="z-index: 3000; display: none"></p>', 3001],
])('over %s comes %i', (page, order) => {
  document.body.innerHTML = page
  expect(nextZIndex()).toBe(order)
})
