/*
 * Follows travellers from the selection page through adding and deleting to the product pages. The
 * selection in the passenger store is the state that these pages share: the tests set it directly
 * or by taps, and then read it back along with the route, the dialogs and the recorded requests.
 */
import { expect, it, vi } from 'vitest'
import { useLoginStore, usePsgStore } from '@/core'
import type { BookingPassenger } from '@/core/records/passenger'
import { settings } from '@/settings'
import {
  answerDialogs,
  asked,
  dialogs,
  goBack,
  host,
  openPage,
  outside,
  route,
  settle,
  startApp,
  tap,
  text,
} from '@host/testing'

const names = () => usePsgStore().selectPsg.map(({ parChnName }) => parChnName)
/**
 * Replaces the whole selection instead of adding to it.
 */
const choose = (...travellers: BookingPassenger[]) => usePsgStore().COMMIT_SELECT_PSG(travellers)
/**
 * Gives each traveller an id and a name of his own, so that only the count can offend. None has a
 * mobile number, which the last ride case below relies on.
 */
const crowd = (count: number) =>
  Array.from({ length: count }, (_, index) => ({ parId: index + 1, hostName: `旅客${index}` }))

const flight = '/choosePsg?type=flight&routeName=FlightQuery'

it('takes the personal user along, and then offers no frequent travellers', async () => {
  await openPage(flight)
  expect(names()).toEqual(['张伟'])
  expect(text()).not.toContain('添加常客')
  await tap('删除张伟')
  expect(text()).toContain('添加常客')
  // With the selection emptied, the tap leads nowhere.
  await tap('下一步')
  expect(route().name).toBe('ChoosePsg')
})

it('books for oneself at once when nobody else travels', async () => {
  await openPage(flight, { user: 'liuyang' })
  await tap('本人快速预订')
  expect(route().name).toBe('FlightQuery')
  await goBack()
  choose({ parId: 1, parChnName: '王浩' })
  await tap('本人快速预订')
  // The user joins behind the one already chosen, and the page stays open because he no longer
  // travels alone.
  expect(names()).toEqual(['王浩', '刘洋'])
  expect(route().name).toBe('ChoosePsg')
})

// Six exceed the five seats of a coach and ten the nine of a flight. The two travellers without
// names count as having the same one.
it.each([
  ['type=coach&routeName=CoachQuery', crowd(6), '你好，长途汽车最多只能添加五名乘客。'],
  ['type=flight&routeName=FlightQuery', crowd(10), '你好，机票最多只能添加九名乘客。'],
  ['type=flight&routeName=FlightQuery', [{ parId: 1 }, { parId: 2 }], '姓名或姓名对应的拼音不能相同'],
  ['type=car&routeName=RentCarList', crowd(2), '最多选择1名旅客'],
  ['type=car&routeName=RentCarList', crowd(1), '请先维护乘车人手机号'],
])('with %s refuses a wrong selection', async (query, travellers, message) => {
  startApp({ user: 'liuyang' })
  useLoginStore().userVO.corpConfigVO!.amapCarFlag = '1'
  await openPage(`/choosePsg?${query}`)
  choose(...travellers)
  await tap('下一步')
  expect(dialogs()).toEqual([message])
  expect(route().name).toBe('ChoosePsg')
})

it('puts persons first, who share their cost centre with temporary travellers', async () => {
  await openPage(flight, { user: 'liuyang' })
  choose(
    { seqId: 1, parChnName: '高远' },
    { parId: 2, parChnName: '王浩', hostName: '王浩', costCenter: '市场部' },
  )
  await tap('下一步')
  // The person moves ahead of the temporary traveller, who had no cost centre and takes over
  // "市场部".
  expect(usePsgStore().selectPsg).toMatchObject([{ parId: 2 }, { seqId: 1, costCenter: '市场部' }])
})

it('hands one traveller over to the ride-hailing pages', async () => {
  startApp({ user: 'liuyang' })
  const { userVO } = useLoginStore()
  userVO.corpConfigVO!.amapCarFlag = '1'
  // Without a host, openRidePage stops with an alert and never sets the address.
  settings.rideHost = 'rides.example'
  await openPage('/choosePsg?type=car&routeName=RentCarList')
  // Catches the assignment to location.href, so the test stays on its page and can read the
  // address.
  const leave = vi.spyOn(location, 'href', 'set').mockImplementation(() => {})
  answerDialogs()
  choose({
    parId: 2,
    parChnName: '王浩',
    mobile: '138',
    travelProxy: { amapRideTypes: '1,3', amapLimitedAmount: 90 },
  })
  await tap('下一步')
  choose(userVO.parInfo!)
  await tap('下一步')
  // The text "1,3" is sent as the numbers 1 and 3. The second request is for the user himself and
  // names no passenger.
  expect(asked('gauderCar')).toEqual([
    { passengerPhone: '138', passengerName: '王浩', psgParId: 2, rideTypes: [1, 3], limitedAmount: 90 },
    { rideTypes: [1, 2], limitedAmount: 100 },
  ])
  expect(leave.mock.lastCall?.[0]).toMatch(/^https:\/\/rides\.example\/korhalt\?token=ride-\d+$/)
})

it('keeps the other travellers behind those that were ticked, and counts them', async () => {
  startApp({ user: 'liuyang' })
  const temporary = Array.from({ length: 4 }, (_, index) => ({
    seqId: index + 1,
    parChnName: `临客${index}`,
  }))
  // Five are chosen already, the most a coach takes, so ticking one more is refused until 王浩 is
  // unticked.
  choose({ parId: 10004, parChnName: '王浩' }, ...temporary)
  await openPage('/choosePsg/add?title=const&journeyType=coach&journeyName=长途汽车')
  await tap('陈静')
  expect(dialogs()).toEqual(['你好，长途汽车最多只能添加五名乘客。'])
  await tap('确认')
  await tap('王浩')
  await tap('陈静')
  await tap('添 加')
  // The ticked person comes first, and the temporary travellers, who are not on this tab, follow
  // in their old order.
  expect(names()).toEqual(['陈静', '临客0', '临客1', '临客2', '临客3'])
  expect(route().path).toBe(outside)
})

it('loads all pages of a search with its text', async () => {
  startApp({ user: 'liuyang' })
  // Two pages for every search, so the list and the search each cause two requests, in page order.
  host.answers.queryPar = () => ({ resultList: [{ parId: Math.random() }], totalPage: 2 })
  const page = await openPage('/choosePsg/add?title=const')
  await page.get('input').setValue('王')
  await page.get('form').trigger('submit')
  await settle()
  expect(asked('queryPar').map(({ currentPage, queryString }) => [currentPage, queryString])).toEqual([
    [1, undefined],
    [2, undefined],
    [1, '王'],
    [2, '王'],
  ])
})

it('deletes the ticked temporary travellers and shows who is left', async () => {
  await openPage('/choosePsg/del', { user: 'liuyang' })
  await tap('高远')
  await tap('林晓')
  answerDialogs()
  await tap('删 除')
  // One request covers both travellers, with their ids joined by a comma as its whole content.
  expect(asked('delTempPsg')).toEqual(['9001,9002'])
  expect(text()).not.toContain('高远')
  expect(text()).toContain('宋瑶')
})
