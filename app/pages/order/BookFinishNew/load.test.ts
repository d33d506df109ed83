/*
 * Lets the journey load while the payment query after it fails, and checks that the page keeps the
 * journey and can load the rest.
 */
import { expect, it } from 'vitest'
import { aFlightItem, aJourney, answerDialogs, asked, openPage, startApp, tap, text } from '@host/testing'

it('offers to load again when the journey has come but its next steps have not', async () => {
  const host = startApp()
  host.answers.queryJourDetailWithApvHisByNo = () => aJourney({ airItemVOList: [aFlightItem()] })
  host.trouble('queryOnlinePayment', { code: 'BIZ_BUSY', text: '系统繁忙' })
  answerDialogs()
  await openPage('/bookFinish?journeyNo=7')
  expect(text()).toContain('航班信息')

  // Without a second argument the trouble ends, so the next request succeeds.
  host.trouble('queryOnlinePayment')
  await tap('重新加载')
  expect(asked('queryOnlinePayment')).toHaveLength(2)
  expect(text()).not.toContain('重新加载')
})
