/*
 * Drives the page of followed flights and checks which position each request names and which card
 * each answer reaches while other cards are being deleted. `openCards` renders the page, which
 * starts the timers of the background refreshes, a second apart. The waits therefore decide
 * whether a deletion or an answer falls before or after a refresh, and changing one can change
 * what a test proves. `confirmDeletion` only sends the request; the card goes when
 * `showFollowResult` reports success.
 */
import { expect, it } from 'vitest'
import { controls, dialog, openWidget, tap, text, texts, toasts, wait } from '@host/testing'
import { flightStatus, followedText, listenAsSdk, statusReply } from '@host/testing/flightSdk'
import { createSearch } from './search'
import SearchPage from './SearchPage.vue'

/**
 * Different flight numbers let the headings show which answer a card has received.
 */
const flights = ['CA1', 'MU2', 'CZ3', 'HU4'].map((pflycode) => flightStatus({ pflycode }))
const replyOf = (index: number) => statusReply([flights[index]])

async function openCards(list: string, ...flags: string[]) {
  const search = createSearch()
  await openWidget(SearchPage, { search })
  const requests = listenAsSdk()
  search.entries.render('android', replyOf(0), list, ...flags)
  await wait(1)
  return { ...search.entries, requests }
}

/** As `tap`, without letting the clock run on. */
async function confirmDeletion(position: number) {
  document.querySelectorAll<HTMLElement>('[aria-label=删除]')[position].click()
  await wait(1)
  document.querySelector<HTMLElement>('.dialog-btn button:last-child')!.click()
  await wait(1)
}

it('every card shows the first flight until its own comes, a second after the one before', async () => {
  const { requests, refreshPage } = await openCards(followedText(flights.slice(0, 3)))
  // The reply holds only CA1, so all three cards begin with it.
  expect(texts('header')).toEqual(Array(3).fill('CA12013-12-03 周二'))
  await wait(1000)
  expect(requests).toEqual([['refreshBg', 1]])

  // The position may come as a text or a number. Replies without a flight leave card 2 as it was,
  // and position 3 has no card, so its answer is dropped.
  refreshPage('1', replyOf(1))
  refreshPage(2, '')
  refreshPage(2, '{}')
  refreshPage(3, replyOf(3))
  await wait(1)
  expect(texts('h2')).toEqual(['CA1', 'MU2', 'CA1'])
  await wait(1000)
  expect(requests.at(-1)).toEqual(['refreshBg', 2])
})

it('a card keeps to its flight when others go before its refresh is sent or answered', async () => {
  const { requests, refreshPage, showFollowResult } = await openCards(followedText(flights))
  await wait(1000)
  // CZ3 goes before its refresh is due, and CA1 goes while MU2's refresh is still open.
  for (const position of [2, 0]) {
    await confirmDeletion(position)
    showFollowResult('cancelSubscribe', 1)
    await wait(300)
  }
  // MU2 now stands at position 0, but the answer repeats the 1 that was named when it was asked
  // for.
  refreshPage(1, replyOf(1))
  // The timer of the deleted CZ3 finds no card and sends nothing. HU4 has moved from position 3 to
  // 1 and names that.
  await wait(3000)
  refreshPage(1, replyOf(3))
  await wait(1)

  expect(requests).toEqual([
    ['refreshBg', 1],
    ['cancelAttentionService', 2],
    ['cancelAttentionService', 0],
    ['refreshBg', 1],
  ])
  expect(texts('h2')).toEqual(['MU2', 'HU4'])
})

it.each([
  [1, 2],
  [2, 1],
])('two cards that named the same position get their own flights, answered %i then %i', async (...order) => {
  const { requests, refreshPage, showFollowResult } = await openCards(followedText(flights.slice(0, 3)))
  // MU2 has now asked as position 1. Once CA1 is gone, CZ3 moves there and names 1 as well.
  await wait(1000)
  await confirmDeletion(0)
  showFollowResult('cancelSubscribe', 1)
  await wait(1000)
  expect(requests.at(-1)).toEqual(['refreshBg', 1])

  // Both requests are open under position 1, so only the flight in the answer can tell the cards
  // apart.
  for (const index of order) refreshPage(1, replyOf(index))
  await wait(1)
  expect(texts('h2')).toEqual(['MU2', 'CZ3'])
})

it.each([
  [1, 1, ['CZ3']],
  [0, 2, ['CA1', 'CZ3']],
])(
  'while an unfollow is unanswered no position is named; after the result %i the right ones are, a second apart',
  async (result, last, left) => {
    const { requests, refreshPage, showFollowResult } = await openCards(followedText(flights.slice(0, 3)))
    await confirmDeletion(0)
    await wait(500)
    // While the first unfollow is open, a second deletion doesn't even bring up the dialog.
    document.querySelectorAll<HTMLElement>('[aria-label=删除]')[1].click()
    // Long enough for both refreshes to fall due, at 1000 and 2000 ms; they are held back instead
    // of sent.
    await wait(3000)
    expect([dialog(), requests]).toEqual([undefined, [['cancelAttentionService', 0]]])

    // With result 1 the first card goes and the held refreshes name 0 and 1; with result 0 it
    // stays and they name 1 and 2.
    showFollowResult('cancelSubscribe', result)
    // The first held refresh goes out at once, the second only after a full second, so 999 ms must
    // show just one.
    await wait(999)
    expect(requests.slice(1)).toEqual([['refreshBg', last - 1]])
    await wait(1)
    await confirmDeletion(last - 1)
    // CZ3's answer arrives while MU2's unfollow is open, and still reaches its card.
    refreshPage(last, replyOf(2))
    showFollowResult('cancelSubscribe', 1)
    await wait(1)
    expect(requests.slice(1)).toEqual([
      ['refreshBg', last - 1],
      ['refreshBg', last],
      ['cancelAttentionService', last - 1],
    ])
    expect(texts('h2')).toEqual(left)
  },
)

it('the last card goes only when the user has confirmed and the shell has done it', async () => {
  // An empty list still gives a card for the flight in the reply, one without an entry in the
  // shell's list.
  const { requests, showFollowResult } = await openCards('[]')
  await tap('删除')
  await tap('取消')
  // Nothing is marked for deletion after the user has declined, so even a success is told as a
  // failure.
  showFollowResult('cancelSubscribe', '1')
  await tap('删除')
  await tap('确定')
  // The card stays and remains marked, so the later result 1 can still remove it.
  showFollowResult('cancelSubscribe', -2)
  await tap('刷新')
  expect(toasts()).toEqual(['亲，取消关注失败，请稍后再试', '亲，您已关注过此航班'])
  expect(requests).toEqual([
    ['cancelAttentionService', 0],
    ['refresh', 0],
  ])

  showFollowResult('cancelSubscribe', '1')
  await wait(1)
  expect(text()).toContain('关注航班 免费获得通知')
})

it('without a followed list there is no card', async () => {
  // An empty text means no list at all, so the flight in the reply gets no card, unlike with '[]'.
  await openCards('')
  expect(text()).toContain('关注航班 免费获得通知')
})

it('the flags hide buttons and arrows, on a redrawn card too', async () => {
  const { requests, refreshPage } = await openCards('[]', 'false', 'false')
  // No refresh is open here, so the answer goes to the card that stands at position 0.
  refreshPage(0, replyOf(1))
  await tap('上海')
  expect(controls()).toEqual([expect.stringMatching(/^北京/), expect.stringMatching(/^上海/)])
  expect(texts('.velmora-row-go')).toEqual([])
  expect(requests).toEqual([['sdk.goAirport', 'SHA']])
})
