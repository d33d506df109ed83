/*
 * Checks `maskText` row by row, each with a text, a head, a tail and the result.
 */
import { expect, it } from 'vitest'
import { maskText } from './maskText'

it.each([
  ['13812345678', '3', '2', '138******78'],
  ['13812345678', 3, 4, '138****5678'],
  ['zhangsan@velmora.com', '3', '@', 'zha*****@velmora.com'],
  ['zhangsan@a.com@b.com', '3', '@', 'zha***********@a.com'],
  ['zhangsan.velmora', '3', '@', 'zha*************'],
  ['a@mail.cn', '3', '@', 'a@*****cn'],
  ['E12345678', '3', '4', 'E1*****78'],
  ['1381234', '3', '2', '13***34'],
  ['138', '3', '2', '138'],
  ['13812345678', '7', '7', '13812345678'],
  ['13812345678', undefined, undefined, '***********'],
  [undefined, '3', '2', ''],
  [0, '3', '2', ''],
])('masks %s with head %s and tail %s', (value, head, tail, masked) => {
  expect(maskText(value, head, tail)).toBe(masked)
})
