/*
 * Enters the page for confirming a hotel guarantee from an order detail and checks the code, the
 * CVV and the way back. Each test first sets the age of the order, because the page offers
 * different things as time passes.
 */
import { sentCode } from '@host/server/world/account/accounts'
import { findJourney } from '@host/server/world/order/journeys'
import { mixed } from '@host/server/world/samples/mixedJourneys'
import { asked, dialog, fill, host, openPage, route, startApp, tap, text, toasts, wait } from '@host/testing'
import { expect, it } from 'vitest'
import { withParams } from '@/core'

const detail = withParams('OrderDetail', { id: mixed.twoRooms, isBack: true })

async function open(minutesAgo: number) {
  startApp()
  // Six minutes after the booking there is no button to ask for a code yet; after eight there is.
  findJourney(host.world, mixed.twoRooms).hotelItemVOList![0].createTime = Date.now() - minutesAgo * 60_000
  await openPage(detail)
  await tap('确定')
}

it('stays after a wrong code, and returns to the same detail after the right one', async () => {
  await open(6)
  expect(text()).not.toContain('获取验证码')
  await tap('提交')
  await fill('验证码', '1')
  await tap('提交')
  expect(dialog()).toBe('验证码错误或已过期')
  await tap('确认')
  await fill('验证码', sentCode)
  await tap('提交', { times: 2 })

  // The first request carried the wrong code. The empty rest shows that the double tap sent the
  // right one only once.
  const [, request, ...more] = asked('guaranteeComfirm')
  expect(request).toMatchObject({ resGuaranteeComfirmRQ: { smsCode: sentCode, creditCardInfo: {} } })
  expect([more, request.resGuaranteeCodeRetrieveRQ]).toEqual([[], undefined])
  expect(route()).toMatchObject(detail)
  expect(text()).toContain('验证成功')
})

it('leads to the detail when nobody knows whether the code was taken', async () => {
  await open(6)
  host.trouble('guaranteeComfirm', { silent: true })
  await fill('验证码', sentCode)
  await tap('提交')
  // Waits until the request without an answer is given up.
  await wait(61_000)
  await tap('确认')
  expect(route()).toMatchObject(detail)
})

it('sends a CVV without losing its zero, once in 90 seconds', async () => {
  async function askWith(cvv: string) {
    await tap('获取验证码')
    await fill('CVV输入', cvv)
    await tap('确定')
  }
  await open(8)
  await askWith('12a')
  expect(toasts()).toEqual(['请输入正确的CVV'])
  await askWith('012')
  expect(text()).toMatch(/8\d S/)
  await wait(90_000)
  await askWith('1234')
  // As a number "012" would become 12, so it goes out as a string, while "1234" is sent as a
  // number.
  expect(asked('guaranteeCodeRetrieve').map(({ cvv }) => cvv)).toEqual(['012', 1234])
})
