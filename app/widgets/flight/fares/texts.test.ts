import { expect, it } from 'vitest'
import { flightRuleMarkup, lccRuleTexts } from './texts'

it.each([
  ['a list', ['行李#含10公斤托运#备注', '不可退票']],
  ['one text', '行李#含10公斤托运#备注<br/>不可退票'],
])('leaves the headings out of the rules in %s', (_, rules) =>
  expect(lccRuleTexts(rules)).toEqual(['含10公斤托运', '不可退票']),
)

it('says so where there are no rules', () =>
  expect(flightRuleMarkup([{ refundAndReissues: [], baggageAllow: '' }])).toBe(
    '<h4>退改规定</h4>暂无退改规则<h4>行李规定</h4>以航司舱位额度为准',
  ))

it('gathers the rules of all records, line by line', () =>
  expect(
    flightRuleMarkup(
      [
        { refundAndReissues: ['退票#10%\n改期#5%<br />null'], baggageAllow: '20KG' },
        { refundAndReissues: ['不得签转'], baggageAllow: ['手提5KG', '1件'] },
      ],
      'LCC_NDC',
    ),
  ).toBe('<h4>退改规定</h4>退票 - 10%<br />改期#5%<hr>不得签转<h4>行李规定</h4>20KG<hr>手提5KG<hr>1件'))
