import { expect, it } from 'vitest'
import { withParams } from '@/core'
import { openPage, texts } from '@host/testing'
import { mixed } from '@host/server/world/samples/mixedJourneys'
import { orders } from '@host/server/world/samples/orders'

const detailOf = (id: number) => withParams('OrderDetail', { id })

it.each([
  ['the order list', '/order/list', 'zhangwei', { eye: '审批中', warn: '已拒绝', done: '已订妥' }],
  ['the order detail', detailOf(orders.twoLevels), 'zhangwei', { eye: '审批中' }],
  ['the classic detail', detailOf(mixed.booked), 'zhangwei', { done: '支付成功' }],
  ["the approver's list", '/approval/list', 'chenjing', { eye: '审批中' }],
  ['the travel orders', '/travelorder/list', 'zhangwei', { eye: '审批中', warn: '已拒绝' }],
])('gives a state its one colour in %s', async (_, page, user, states) => {
  await openPage(page, { user })
  for (const [tone, state] of Object.entries(states)) {
    expect(texts(`.velmora-tag-${tone}`)).toContain(state)
    expect(texts(`.velmora-tag:not(.velmora-tag-${tone})`)).not.toContain(state)
  }
})

it("stamps a classic ticket's segments from the same table", async () => {
  await openPage('/change/list')
  expect(texts('.segment .velmora-tag-done')).toContain('已改签')
})
