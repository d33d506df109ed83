import { dialog, openPage, route } from '@host/testing'
import { expect, it } from 'vitest'

it("hands the link's token to the approver's detail", async () => {
  await openPage('/order?token=abc')
  expect(route()).toMatchObject({ name: 'ApprovalDetail', query: { token: 'abc', orderDetail: 'true' } })
})

it('says so when the link has none', async () => {
  await openPage('/order')
  expect(dialog()).toBe('查询失败')
})
