/*
 * Opens the order link with and without a token and follows it to its end: the approver's detail,
 * or an error dialog and a call to the host that leads home.
 */
import { dialog, goBack, openPage, outside, route, tap, told } from '@host/testing'
import { expect, it } from 'vitest'

it("hands the link's token to the approver's detail, from which a step back leaves", async () => {
  await openPage('/order?token=abc')
  expect(route()).toMatchObject({ name: 'ApprovalDetail', query: { token: 'abc', orderDetail: 'true' } })
  await goBack()
  expect(route().path).toBe(outside)
})

it('says so when the link has none, and leads home', async () => {
  await openPage('/order')
  expect(dialog()).toBe('查询失败')
  await tap('确认')
  await tap('返回首页')
  expect(told('nativeMethod')).toEqual([[0]])
})
