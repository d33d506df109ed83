/*
 * Checks how texts and numbers are rewritten for display, with the odd inputs beside the plain
 * ones. Many expectations hang on the type: the number 0 is a missing duration, the text "0" is a
 * real one.
 */
import { expect, it } from 'vitest'
import {
  chineseNumeral,
  durationText,
  handEscapeChr,
  minutesToHm,
  slashesToCommas,
  stripParentheses,
  toChinesNum,
  toTwoDecimals,
} from './texts'

it('makes the JSON of the shell readable', () => {
  // The parsed text has one backslash before the "b". Unescaped, JSON would read the pair as a
  // backspace, and the raw line break and tab would make the parser throw.
  const text = '{"remark":"a\\b\n\t《b》 <i> & x=\'1\'"}'
  expect(JSON.parse(handEscapeChr(text))).toEqual({ remark: "a\\b\n\t<b> <i> & x='1'" })
  const record = {}
  expect(handEscapeChr(record)).toBe(record)
})

it('writes numerals up to ten', () => {
  expect([0, '10', 11, null].map(chineseNumeral)).toEqual(['零', '十', '', undefined])
  expect([0, '10', 11, null].map(toChinesNum)).toEqual(['零', '十', undefined, undefined])
})

it.each([
  [45, '45分钟', '45m', '0h45m'],
  ['120', '2小时', '2h', '2h0m'],
  [135, '2时15分', '2h15m', '2h15m'],
  ['0', '0时0分', '0h0m', '0h0m'],
  [0, undefined, undefined, undefined],
  ['--', undefined, undefined, undefined],
])('writes %s minutes', (minutes, chinese, english, plain) => {
  expect([durationText(minutes), durationText(minutes, true), minutesToHm(minutes)]).toEqual([
    chinese,
    english,
    plain,
  ])
})

it('reads durations with a colon', () => {
  expect(['2:05', '0:30', '0:00'].map((text) => durationText(text))).toEqual(['2时5分', '30分钟', '0时0分'])
})

it('shortens amounts', () => {
  // 0.125 is exact in binary and rounds up to 0.13, while 1.005 is stored slightly below its
  // decimal value and ends as 1.
  expect(['12.50', '3.00', '0.125', '1.005', '0', '12abc', 'abc', 0].map(toTwoDecimals)).toEqual([
    '12.5',
    '3',
    '0.13',
    '1',
    '0',
    '12',
    'abc',
    '',
  ])
})

it('rewrites lists', () => {
  expect(slashesToCommas('//北京//上海/')).toBe('北京，上海')
  expect(stripParentheses('张三(成人),李四(儿童)')).toBe('张三 李四')
})
