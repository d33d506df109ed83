/*
 * Checks the masking of secrets, for a record and for its JSON text.
 */
import { startApp } from '@host/testing'
import { expect, it } from 'vitest'
import { forTesters } from './forTesters'

/**
 * The escaped quote and backslash mustn't end the mask early; `isPayPwd` stays, as its value is
 * under four characters.
 */
const answer = { userName: 'zhangwei', password: 'a"b\\c1234', isPayPwd: '1' }
const shown = '{"userName":"zhangwei","password":"***","isPayPwd":"1"}'

it.each([
  [true, [shown, shown]],
  [false, []],
])('in a build for testers (%s) the console gets %j', (isExam, lines) => {
  startApp({ settings: { isExam } })
  expect(forTesters(answer, JSON.stringify(answer))).toEqual(lines)
})
