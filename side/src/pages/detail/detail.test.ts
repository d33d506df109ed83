/*
 * Drives the detail page through its entries, `render` and `showFollowResult`, and reads back the
 * page's text, the toasts and the requests sent to the shell. `openDetail` sets up each case with
 * a flight and the list of followed ones. `following` joins the tip and the button's text, so an
 * empty string means that neither is there.
 */
import { expect, it } from 'vitest'
import { openWidget, tap, text, texts, toasts, wait } from '@host/testing'
import { flightStatus, followedText, listenAsSdk, statusReply } from '@host/testing/flightSdk'
import type { FlightStatus } from '../../records'
import { createDetail } from './detail'
import DetailPage from './DetailPage.vue'

/**
 * The empty gate and the null baggage belt are two kinds of missing value, and the lines of both
 * must go.
 */
const planned = flightStatus({ ckiCounter: 'F01', pgate1: '', baggageTurn: null, ontime: '82.9%' })
const arrived = flightStatus({ pstatus: '到达' })

async function openDetail(flights: FlightStatus[], followed: FlightStatus[] = [], showFlag?: string) {
  const detail = createDetail()
  await openWidget(DetailPage, { detail })
  const requests = listenAsSdk()
  detail.entries.render('android', statusReply(flights), followedText(followed), showFlag)
  await wait(1)
  return { ...detail.entries, requests }
}

const following = () => texts('.tip, .velmora-button').join(' ')

it('hides the empty lines, and says so when there is no flight', async () => {
  const { render } = await openDetail([planned])
  expect(text()).toContain('值机柜台：F01准点率：82.9%')
  // An empty reply holds no flight, which takes the button away as well.
  render('android', '', '')
  await wait(1)
  expect(texts('p, button')).toEqual(['亲，没有符合查询条件的航班哦，请重新输入'])
})

it.each([
  ['a flight not followed', planned, [], undefined, '亲！你还没有关注过任何航班信息。 关注航班'],
  [
    'one followed on another day',
    planned,
    [{ ...planned, pdate1: '2013-12-04' }],
    'true',
    '亲！你已关注了1条航班信息 关注航班',
  ],
  ['an arrived one', arrived, [], undefined, ''],
  ['an arrived one that is followed', arrived, [arrived], undefined, '亲！你已关注了1条航班信息 取消关注'],
  ['the assistant', planned, [planned], 'false', ''],
])('the offer to follow for %s', async (_, flight, followed, showFlag, shown) => {
  await openDetail([flight], followed, showFlag)
  expect(following()).toBe(shown)
})

it.each([
  ['subscribe', 1, ['关注成功'], '亲！你已关注了2条航班信息 取消关注'],
  ['subscribe', '-2', ['亲，您已关注过此航班'], '亲！你已关注了2条航班信息 取消关注'],
  ['subscribe', '0', ['亲，关注失败，请稍后再试'], '亲！你已关注了1条航班信息 关注航班'],
  ['cancelSubscribe', '1', [], '亲！你已关注了0条航班信息 关注航班'],
])('%s answered with %j', async (type, result, notices, shown) => {
  // The followed list holds another flight, so the count starts at 1: a follow makes it 2, an
  // unfollow 0, and a failure leaves it.
  const { showFollowResult } = await openDetail([planned], [flightStatus({ pflycode: 'MU5101' })])
  showFollowResult(type, result)
  await wait(1)
  expect([toasts(), following()]).toEqual([notices, shown])
})

it('an arrived flight can be unfollowed, and then not followed again', async () => {
  const { requests, showFollowResult } = await openDetail([arrived], [arrived])
  await tap('取消关注')
  await tap('确定')
  // Confirming only sends the request. The offer goes when the shell reports success, because the
  // flight is over.
  showFollowResult('cancelSubscribe', '1')
  await wait(1)
  expect([requests, following()]).toEqual([[['cancelAttentionService']], ''])
})

// In the first row the second tap comes too soon and the third begins a new pair. In the second
// row the second tap is late enough, and the third begins a new pair, so its 100 ms don't matter.
it.each([
  [[300, 300, 300], 2],
  [[1, 2000, 100], 3],
])('taps after %j ms send %i requests', async (pauses, count) => {
  // No result comes back, so the flight stays unfollowed and each tap that counts sends a request.
  const { requests } = await openDetail([planned])
  for (const pause of pauses) {
    await wait(pause)
    document.querySelector<HTMLElement>('.velmora-button')!.click()
  }
  expect(requests).toHaveLength(count)
})
