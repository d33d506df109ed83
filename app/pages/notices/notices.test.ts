/*
 * Opens the notice pages by their routes and checks what they show for whole, missing and damaged
 * query values, and where their buttons lead. The rules of a cabin product are tested directly,
 * without a page.
 */
import { describe, expect, it, vi } from 'vitest'
import * as app from '@host/testing'
import { router } from '@/core'
import { ruleText } from './YouXuanFeiDetail/rules'

it('lists the cut-off times, and goes back through the shell', async () => {
  await app.openPage('/flyRemind')
  const rows = app.texts('tbody tr')
  expect([rows.length, rows[0]]).toEqual([133, expect.stringMatching(/北京.*2号航站楼.*30~45/)])
  await app.tap('返回')
  expect(app.told('nativeMethod')).toEqual([[1]])
})

describe('the rights of a preferred product', () => {
  const open = (query: Record<string, string>) => app.openPage({ name: 'YouXuanDetail', query })

  it('link each web address to itself, and no other scheme', async () => {
    const addresses = ['https://a.example/x?a=1&region=2', 'http://b.example/y']
    await open({
      detailsPage: JSON.stringify(`见${addresses[0]}，<br/>或 ${addresses[1]}. ftp://c.example/z`),
    })
    // The ftp address stays plain text, and the full stop after the second address is not part of
    // its link.
    const links = [...document.querySelectorAll('a')].map((link) => [
      link.href,
      link.textContent,
      link.target,
    ])
    expect(links).toEqual(addresses.map((address) => [address, address, '_blank']))
  })

  it.each([
    ['1', 'OrderDetail'],
    ['2', 'ApprovalDetail'],
  ])('return with type %s to %s, also from a damaged text', async (type, name) => {
    // The text lacks its closing quote, so parsing fails and nothing is shown. The button must
    // work all the same and pass parama on unchanged as routeParams.
    await open({ detailsPage: '"cut', type, parama: '{"id":2601010001}' })
    expect(app.texts('.rights').join('')).toBe('')
    const replace = vi.spyOn(router, 'replace')
    await app.tap('确定')
    expect(replace).toHaveBeenCalledWith({ name, query: { routeParams: '{"id":2601010001}' } })
  })
})

// The rule is the second piece between the signs, so "退票#免费#备注" gives "免费". A trailing break
// leaves one empty entry, hence the doubled mark at the end of the second row.
it.each([
  [['退票#免费#备注', '含餐'], '免费|含餐|'],
  ['退票#免费<br/>改期#收费<br/>', '免费|收费||'],
  ['', ''],
  [{}, ''],
])('reads the rules of a cabin product from %j', (rules, shown) =>
  expect(ruleText(rules).replaceAll('<br/><br/>', '|')).toBe(shown),
)

it.each([
  ['YouXuanFeiDetail', { cityStr: '北京-上海', content: '{' }, '北京-上海'],
  ['YouXuanFeiDetail', {}, '详情'],
  ['EnjoyFlyDetail', { productDetail: '<b>贵宾厅</b>' }, '<b>贵宾厅</b>'],
])('%s with %j shows %s', async (name, query, shown) => {
  await app.openPage({ name, query })
  expect(app.text()).toContain(shown)
  await app.tap('返回')
  expect(app.route().path).toBe(app.outside)
})
