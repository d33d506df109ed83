/*
 * Runs good and bad texts through each check together: the filter must return exactly the good
 * ones, in order.
 */
import { expect, it } from 'vitest'
import { checkPassword, checkPassword2 } from './passwords'

it('wants two kinds of characters and a sound length', () => {
  const good = ['abc123', 'abc!?.', '123!?.', 'a1'.repeat(10)]
  const bad = [
    'abcdef',
    '123456',
    '!?.,;:',
    'abc 123',
    'abc\n123',
    'abc123中',
    'abc12',
    `${'a1'.repeat(10)}b`,
    undefined,
  ]
  expect([...good, ...bad].filter(checkPassword)).toEqual(good)
})

it('also refuses short runs and repeats for the login', () => {
  // "!!!" passes since `\w` doesn't match it, "aBc" since the case breaks the run of codes, and
  // 13579 rises by two.
  const good = ['a1b2c3d4', 'aCe!!!24', 'aBc13579']
  const bad = ['a1b2c3d', 'abc13579', 'x321ba97', 'aaa13579', '']
  expect([...good, ...bad].filter(checkPassword2)).toEqual(good)
})
