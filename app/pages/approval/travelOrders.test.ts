/*
 * Follows travel orders through their life: opened by the shell, listed, edited, sent for
 * approval, withdrawn and booked from a plan. The tests tap and fill the page as a user would,
 * then check what the host was asked, what the shell was told and what the stores hold for the
 * page that comes next. Answers are replaced, slowed or made to fail through the host, which has
 * to happen before the step whose request is meant. Where a test taps twice, the second tap must
 * cause no second request or call.
 */
import { describe, expect, it } from 'vitest'
import {
  aJourney,
  asked,
  controls,
  dialog,
  dialogs,
  enterFlow,
  fill,
  goBack,
  goForward,
  goTo,
  host,
  isOn,
  openPage,
  pressKey,
  reload,
  route,
  startApp,
  tap,
  text,
  texts,
  toasts,
  told,
  valueOf,
  wait,
} from '@host/testing'
import { useHotelStore, useJourneyStore, usePsgStore, useTrainStore, useTravelStore } from '@/core'

const [approved, saved, sent, rejected, needsNoApproval] = [70_201, 70_202, 70_203, 70_204, 70_205]
const busy = { code: 'BIZ_BUSY', text: '系统繁忙' }

/**
 * A journeyType such as TrainBook narrows the page to the plans of that product. Left undefined,
 * it does not appear in the address.
 */
const detail = (slipId: number, travelState = '0', journeyType?: string) => ({
  name: 'TravelorderDetail',
  query: { slipId, travelState, journeyType },
})
/**
 * The buttons at the foot, in their order, tell which steps the page offers for the state of the
 * order.
 */
const foot = () => texts('.velmora-foot button')

const enter = (slipId: number) => enterFlow('TRAVEL-DETAIL', String(slipId))

describe('opened by the shell', () => {
  it('shows and hands over the order of the latest entry', async () => {
    // The answer repeats the id it was asked for, so the text on the page and the order handed to
    // the shell both show which entry they belong to.
    startApp().answers.travelQueryBySlipId = (slipId: string) => ({
      slipId,
      status: '3',
      matter: `事由${slipId}`,
      bizTripSlipAirVOs: [{ airId: 1 }],
    })
    await openPage('/fake')
    await enter(71)
    await enter(72)
    expect(text()).toContain('事由72')
    await tap('去预订')
    expect(told('approverBook')).toMatchObject([[{ slipId: '72' }]])
  })

  it.each([approved, saved])('gives %i back once', async (slipId) => {
    await openPage('/fake')
    await enter(slipId)
    await tap('返回')
    expect(told('nativeMethod')).toEqual([[1]])
  })

  it('steps back from an order that was opened later in that flow', async () => {
    await openPage('/fake')
    await enter(approved)
    await goTo({ name: 'TravelorderList' })
    await goTo(detail(saved))
    // The flow began in the shell, but a list was opened since. The button must go back to that
    // list and tell the shell nothing.
    await tap('返回')
    expect([route().name, told('nativeMethod')]).toEqual(['TravelorderList', []])
  })
})

describe('the list', () => {
  it('filters by state, and asks only once for the same', async () => {
    await openPage('/travelorder/list')
    expect(texts('.month')).toEqual(['时间: 2026-01', '时间: 2025-12'])
    // The second round repeats the same two filters. Only two requests are expected in total, so
    // it must be served from what is already loaded.
    for (const _ of [1, 2]) {
      await tap('出差单列表')
      await tap('已拒绝')
    }
    expect(asked('biztripPaged').map(({ statusEq }) => statusEq)).toEqual(['', '2'])
    expect(route().query.travelState).toBe('2')
    await tap('成都')
    expect(route().query).toEqual({ slipId: `${rejected}`, travelState: '2' })
  })

  it('offers a booking page only the approved orders', async () => {
    await openPage('/travelorder/list?journeyType=HotelBook&travelState=0', { user: 'liuyang' })
    // The address asks for state 0, but a booking page can only use approved orders, so the
    // request goes out with status 3.
    expect(asked('biztripPaged')).toMatchObject([{ statusEq: '3', bookerIdEq: 502, numPerPage: 100 }])
    expect(text()).toBe('出差单列表没有您查询的出差单')
  })
})

describe('editing', () => {
  it('keeps edits, rule and cost centre over a visit to the travellers', async () => {
    await openPage(detail(rejected))
    await tap('修改')
    await fill('请填写出差目标', '缩短行程')
    await tap('添加出差人员')
    expect(isOn('张伟')).toBe(true)
    await tap('王浩')
    await tap('添 加')
    expect(valueOf('请填写出差目标')).toBe('缩短行程')
    expect(text()).not.toContain('成本中心')

    // The two taps must lead to one request, which the length of the expected array checks.
    await tap('保存', { times: 2 })
    expect(asked('travelOrderUpdate')).toMatchObject([
      {
        slipId: `${rejected}`,
        status: '2',
        apvruleId: 401,
        costcenterId: 2,
        matter: '缩短行程',
        parNames: '张伟,王浩',
      },
    ])
    expect(foot()).toEqual(['修改', '送审'])
  })

  it('saves the plans that the view has hidden, also after a reload', async () => {
    await openPage(detail(saved, '0', 'TrainBook'))
    expect(texts('h2')).toEqual(['出差目标/任务', '出差计划'])
    await tap('修改')
    // The page opened with the goal and the train plan. Editing brings back the flight and the
    // hotel, which makes four headings. Saving only what was visible before would lose those two
    // plans.
    expect(texts('h2')).toHaveLength(4)
    await reload()
    await tap('删除欧阳若兰')
    await tap('保存')
    expect(asked('travelOrderUpdate')).toMatchObject([
      {
        apvruleId: 402,
        bizTripSlipAirVOs: [{ bizTripSlipPsgVOs: [{ name: '张伟' }, { name: '许诺' }] }],
        bizTripSlipHotelVOs: [{ paymentMethod: 'S' }],
        bizTripSlipTrainVOs: [{}],
      },
    ])
  })

  it('saves nothing while the travellers differ in their cost centres', async () => {
    await openPage(detail(needsNoApproval, '-2'))
    await tap('添加出差人员')
    await tap('王浩')
    await tap('添 加')
    await tap('保存')
    expect(text()).toContain('请统一成本中心')
    expect(asked('travelOrderUpdate')).toEqual([])
    await tap('更换成本中心')
    expect(route().query).toEqual({ costCenterType: '1', fromPage: 'travel' })
  })

  it('starts a new order with the plans left behind, but nothing of their record', async () => {
    await openPage(detail(rejected))
    await goTo('/travelorder/list')
    await tap('新建')
    host.trouble('travelOrderSave', busy)
    await tap('保存')
    await tap('确认')
    // Without a second argument the operation answers normally again. The failed attempt stays in
    // the record of requests, so the one that succeeds is at index 1.
    host.trouble('travelOrderSave')
    await tap('保存')
    expect(asked('travelOrderSave')[1]).toMatchObject({ status: '0', apvruleId: null, matter: '市场活动' })
    // The new order has no approval rule, so it is submitted directly (提交) instead of being sent
    // for approval (送审).
    expect(foot()).toEqual(['修改', '提交'])
  })

  it('does not offer a new order again that was saved after its page was left', async () => {
    await openPage(detail(rejected))
    await goTo('/travelorder/list')
    await tap('新建')
    host.trouble('travelOrderSave', { slow: 5000 })
    await tap('保存')
    await goBack()
    await wait(6000)
    // The answer came after the page was left. Stepping forward must show a blank form, or the
    // same order could be saved a second time.
    await goForward()
    expect([toasts(), valueOf('请填写出差目标')]).toEqual([['出差单已保存'], ''])
  })

  it('holds nine plans at most, and nine travellers in each', async () => {
    await openPage('/travelorder/detail?travelState=-1')
    // One plan is there from the start, so eight taps make nine and the button disappears.
    // Deleting one leaves eight.
    await tap('添加出差计划', { times: 8 })
    expect(controls()).not.toContain('添加出差计划')
    await tap('删除出差计划1')
    expect(texts('h2').at(-1)).toBe('出差计划8')

    await tap('请添加出差人员', { nth: 1 })
    // Ten travellers are tapped. The tenth brings up the dialog and is not taken, so nine go into
    // the plan. As nth counts from 0, that plan is the second one.
    for (const name of controls('checkbox').slice(0, 10)) await tap(name)
    expect(dialog()).toBe('最多只能添加九名出差人员。')
    await tap('确认')
    await tap('添 加')
    expect(useTravelStore().travelList.map(({ psg }) => psg.length)).toEqual([0, 9, 0, 0, 0, 0, 0, 0])
  })
})

describe('on the way to the approval', () => {
  it('submits an order that needs none', async () => {
    await openPage(detail(needsNoApproval))
    await tap('提交', { times: 2 })
    expect(asked('travelApvSubmit')).toEqual([{ slipId: needsNoApproval }])
    expect(route().query.travelState).toBe('3')
  })

  it.each([
    [saved, 'queryApvRuleRefund', '送审'],
    [approved, 'queryApvRuleRefund', '去预订'],
    [saved, 'travelQueryBySlipId', '送审'],
  ] as const)('offers only to load %s again when %s fails', async (slipId, operation, wayOn) => {
    startApp().trouble(operation, busy)
    await openPage(detail(slipId))
    await tap('确认')
    // The way back and controls without a name are left out. What remains must be the reload
    // alone: an order whose approval rules failed to load may not be sent or booked, even though
    // the order itself is there.
    expect(controls().filter((name) => name !== '返回' && name)).toEqual(['重新加载'])
    host.trouble(operation)
    await tap('重新加载')
    expect(controls()).toContain(wayOn)
  })

  it('leaves the next page alone when the order comes late', async () => {
    startApp().trouble('travelQueryBySlipId', { slow: 3000 })
    await openPage(detail(sent), { from: '/travelorder/list' })
    await goBack()
    await wait(3000)
    expect(route().name).toBe('TravelorderList')
  })

  it('withdraws an order only with a reason', async () => {
    await openPage(detail(sent, '1'))
    await tap('撤回送审')
    await tap('确定')
    // The reason was left empty, so the dialog asks for it and no request goes out.
    expect(dialog()).toBe('请输入撤回送审原因')
    expect(asked('travelApvBack')).toEqual([])
  })

  // At 6000 ms the user goes back before the answer, and the wait of 7000 ms outlasts it. In both
  // cases the order must then offer only its withdrawal, and the page ahead must show that it was
  // sent and have no buttons.
  it.each([0, 6000])('does not offer to send an order again (answer after %i ms)', async (slow) => {
    await openPage(detail(saved))
    await tap('送审')
    host.trouble('travelApvSubmit', { slow })
    await tap('确定送审')
    await goBack()
    await wait(7000)
    expect(foot()).toEqual(['撤回送审'])
    await goForward()
    expect([text(), foot()]).toEqual(['送审该出差单已送审', []])
  })

  // Level 2 comes first and two approvers of level 1 share a name, so neither the position in the
  // list nor the name is enough to tell who was picked.
  const apverVOList = [
    { apverLevel: '2', apverName: '孙涛', apverParId: 6 },
    { apverLevel: '1', apverName: '陈静', apverParId: 3 },
    { apverLevel: '1', apverName: '陈静', apverParId: 5 },
  ]

  // Only level 1 is picked by hand, as the second of the namesakes, 5. Mode 0 sends just that one.
  // Mode 1 adds level 2, whose only candidate, 6, needs no tap, and puts the higher level first.
  it.each([
    ['0', '5'],
    ['1', '6,5'],
  ])(
    'sends one approver for each level in mode %s, even among namesakes',
    async (chooseApverMode, selectedApvers) => {
      startApp().answers.queryApvRuleRefund = () => [{ chooseApverMode, apverVOList }]
      await openPage(`/travelorder/apv?slipId=${saved}`)
      await tap('1级审批人')
      await tap(/^陈静$/, { nth: 1 })
      await tap('确认')
      await tap('确定送审', { times: 2 })
      expect(asked('travelApvSubmit')).toEqual([{ slipId: saved, selectedApvers }])
      expect(dialogs()).toEqual(['送审成功'])
    },
  )
})

describe('booking from a plan', () => {
  const link = { travelOrderId: approved, isfromTravelOrderToBook: true, privateBook: '1' }

  it('hands a flight to the shell, whoever asked', async () => {
    startApp().answers.travelQueryBySlipId = () => ({
      status: '3',
      matter: null,
      bizTripSlipAirVOs: [{ airId: 1 }, { airId: 2 }],
    })
    await openPage(detail(approved, '3', 'FlightBook'))
    await tap('去预订', { nth: 1, times: 2 })
    // The shell gets the order cut down to the plan that was tapped, here the second, and is
    // called once for two taps.
    expect(told('approverBook')).toEqual([[{ status: '3', matter: null, bizTripSlipAirVOs: [{ airId: 2 }] }]])
  })

  it('starts a train search under the terms of the order', async () => {
    await openPage(detail(approved, '3'))
    await tap('去预订', { near: '火车' })
    expect(route().name).toBe('TrainList')
    expect(useTrainStore().trainParams).toMatchObject({
      ...link,
      depStation: '上海',
      arriveStation: '北京',
      depDate: '2026-01-15',
      travelOrderItemId: 7_020_120,
    })
    expect(asked('updatePrivateBooking')).toEqual(['1'])
    // The traveller carries the travel policy and the approval rule of the order, so that the
    // search runs under these terms.
    expect(usePsgStore().selectPsg).toMatchObject([
      { parId: 10_001, departmentId: 2, travelProxy: { travelPolicyId: 301 }, apvrule: { apvRuleId: 401 } },
    ])
  })

  it.each([
    `/travelorder/detail?slipId=${approved}&travelState=3`,
    '/apvorder/detail?relatedApprovalNO=50302',
    '/travelorder-marlund/detail?approvalFormNo=ML2601001',
  ])('from %s leaves the journey whose extension or change was given up', async (page) => {
    await openPage(page)
    // The journey and the flag below stand for a train change that was begun and then given up.
    // Booking from the order must clear both, or the new ticket would be taken for a change of
    // that journey.
    useJourneyStore().COMMIT_JOURNEY_VO(aJourney())
    await goTo('/train/query')
    useTrainStore().trainParams.changeJourney = true
    await goBack()
    await tap('去预订', { near: '火车' })
    const { addJourney, changeJourney } = useTrainStore().trainParams
    expect([useJourneyStore().journeyVO, addJourney, changeJourney]).toEqual([null, undefined, undefined])
  })

  it('searches the hotels of Beijing by their own code, with empty terms where the order has none', async () => {
    const stay = {
      hotelId: 4,
      hotelCity: 'BJS',
      hotelCityName: '北京',
      checkinDateS: '2026-01-09',
      checkoutDateE: '2026-01-11',
      bizTripSlipPsgVOs: [{ parId: 10_001 }],
    }
    startApp().answers.travelQueryBySlipId = () => ({
      slipId: approved,
      status: '3',
      bizTripSlipHotelVOs: [stay],
    })
    await openPage(detail(approved, '3', 'HotelQuery'))
    await tap('去预订')
    expect(route().name).toBe('HotelQuery')
    expect(useHotelStore().hotelParams).toMatchObject({
      ...link,
      travelOrderItemId: 4,
      checkIn: '2026-01-09',
      checkOut: '2026-01-11',
      cityInfo: { cityCode: 'PEK', cityName: '北京' },
    })
    // The order names no policy, so the traveller gets empty terms and no policy is requested.
    expect(usePsgStore().selectPsg[0].travelProxy).toEqual({})
    expect(asked('queryTravelPolicyById')).toEqual([])
  })

  it('offers nothing in an order without plans, which gets a blank one only for editing', async () => {
    startApp().answers.travelQueryBySlipId = (slipId: string) => ({
      status: Number(slipId) === approved ? '3' : '0',
    })
    await openPage(detail(approved, '3'))
    expect(controls()).not.toContain('去预订')
    await goTo('/outside')
    await goTo(detail(saved))
    await tap('修改')
    expect(controls()).toContain('添加出差计划')
  })

  // Each of the three requests in turn is held up while the user goes back. The empty parameters
  // prove that nothing is written to the train store once the page has been left.
  it.each(['queryTravelPolicyById', 'queryParForAppByParIds', 'updatePrivateBooking'] as const)(
    'starts no search for a user who has left during %s',
    async (operation) => {
      startApp().trouble(operation, { slow: 4000 })
      await openPage(detail(approved, '3'))
      await tap('去预订', { near: '火车' })
      await goBack()
      await wait(6000)
      expect([route().path, useTrainStore().trainParams]).toEqual(['/outside', {}])
    },
  )

  it('opens nothing without the travellers', async () => {
    startApp().trouble('queryParForAppByParIds', { empty: true })
    await openPage(detail(approved, '3'))
    await tap('去预订', { near: '火车' })
    await pressKey('Escape')
    expect(route().name).toBe('TravelorderDetail')
  })

  // The way back is one page from the order itself and two through the list. Both must end on the
  // page that asked, also when the button is tapped twice.
  it.each([false, true])('returns to the page that asked (through the list: %s)', async (throughList) => {
    // The wrong state makes the page rewrite its address.
    const opened = throughList
      ? '/travelorder/list?journeyType=TrainBook'
      : detail(approved, '1', 'TrainBook')
    await openPage(opened)
    if (throughList) await tap('待使用')
    await tap('去预订', { times: 2 })
    expect(route().path).toBe('/outside')
    // The flag is false here because the order is only linked to a booking already under way; a
    // search started from the order has true.
    expect(useTrainStore().trainParams).toEqual({
      travelOrderId: approved,
      travelOrderItemId: 7_020_120,
      isfromTravelOrderToBook: false,
    })
  })
})
