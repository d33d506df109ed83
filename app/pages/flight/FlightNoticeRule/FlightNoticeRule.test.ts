import { expect, it } from 'vitest'
import { openPage, outside, route, tap, text } from '@host/testing'

const rule = (baggageRuleUrl: string) => JSON.stringify({ baggageRules: '行李规定', baggageRuleUrl })

it.each([
  [rule('https://airline.example/bags'), '行李规定', 'https://airline.example/bags'],
  [rule('javascript:alert(1)'), '行李规定', undefined],
  ['{"baggageRules', '暂无内容返回首页', undefined],
  [undefined, '暂无内容返回首页', undefined],
])('with %s shows "%s" over %s', async (json, title, framed) => {
  await openPage({ name: 'FlightNoticeRule', query: { rule: json } })
  expect([text(), document.querySelector('iframe')?.src]).toEqual([title, framed])
  await tap('返回')
  expect(route().path).toBe(outside)
})
