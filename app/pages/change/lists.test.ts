import { describe, expect, it } from 'vitest'
import { useApvOrderStore, useRefundStore } from '@/core'
import { samples } from '@host/server/world/samples/ticketSamples'
import {
  aLaterFare,
  asked,
  controls,
  dialog,
  fill,
  goBack,
  host,
  openPage,
  route,
  sampleTicket,
  startApp,
  tap,
  text,
  texts,
  toasts,
  wait,
} from '@host/testing'

/** The list of one order, which is the shortest way to a ticket. */
async function openListOf(journeyNo: number) {
  useRefundStore().updateFromOrderDetail({ journeyNO: journeyNo, hasFlight: [{}], isPrivateBooking: '1' })
  await openPage('/change/list')
}

describe('the change list', () => {
  it('asks for the chosen states and bookers, and keeps the bookers for the trains', async () => {
    await openPage('/change/list')
    await tap('全部')
    await tap('可改签')
    await tap('自己预订')
    await tap('他人代订')
    await tap('火车票')

    expect(asked('refundList')[0]).not.toHaveProperty('isOldSegmentEq')
    expect(asked('refundList').at(-1)).toMatchObject({
      bcAppStatusList: ['0', '7'],
      isOldSegmentEq: '0',
      includeOrderByOthers: '1',
    })
    expect(asked('trainRefundList')[0]).toMatchObject({ trainBCStatusEq: '', includeOrderByOthers: '1' })
  })

  it('refuses the kind that the company has not, and stops loading', async () => {
    await openPage('/change/list', {
      userVO: { bcConfigAppVO: { changePermission: '1', privateBookingType: '2' } },
    })
    await tap('因私订票')
    await tap('因公订票')
    expect(toasts()).toEqual(['无权限'])
    expect(asked('refundList')).toHaveLength(1)
    expect(texts('[aria-label=加载中]')).toEqual([])
    expect(controls()).not.toContain('重新加载')
  })

  it.each([
    [[{}], [{}], ['机 票', '火车票'], 'refundList'],
    [[], [{}], [], 'trainRefundList'],
  ] as const)('offers what an order holds (%#)', async (flights, trains, tabs, operation) => {
    startApp()
    const order = { journeyNO: 7, hasFlight: [...flights], hasTrain: [...trains], orderByOthers: '1' }
    useRefundStore().updateFromOrderDetail(order)
    await openPage('/change/list')
    expect(controls('tab')).toEqual(tabs)
    expect(asked(operation)).toMatchObject([{ journeyNoEq: 7, includeOrderByOthers: '1' }])
  })

  it('shows at once what there is, and again once the change that the user has left is through', async () => {
    startApp()
    await openListOf(samples.twoLevels)
    await tap(/票号/)
    await tap(/首都/)
    await tap(/^公务舱/)
    await fill('改签原因', '会议改期')
    await tap('改签')
    host.trouble('submitChgApply', { slow: 20_000 })
    await tap('送审')
    await goBack()
    expect(text()).not.toContain('申请中')
    await wait(21_000)
    expect(text()).toContain('申请中')
  })

  it('of an order is not narrowed by a saved filter or tab', async () => {
    startApp()
    useRefundStore().updateAlertList({ isFlight: false, option: { journeyIndex: 3, privateIndex: 2 } })
    await openListOf(samples.twoLevels)
    expect(text()).toContain(`999-${samples.twoLevels}`)
  })

  it.each([
    ['lowCost', '春秋航空暂不支持线上申请改签'],
    ['checkedIn', '该航段需要先取消值机后'],
    ['withLounge', '您所改签的机票下有贵宾室订单'],
    ['b2g', '暂时查不到可改签航班'],
  ] as const)('holds the ticket %s back', async (name, message) => {
    startApp()
    host.trouble('queryPage', { empty: true })
    await openListOf(samples[name])
    await tap(/票号/)
    expect(dialog()).toContain(message)
    await tap(name === 'withLounge' ? '取消' : '确认')
    expect(route().name).toBe('AlertList')
  })

  it('shows a ticket that may be changed again, without what was chosen for the last one', async () => {
    startApp()
    Object.assign(sampleTicket(samples.changed), { bcAppStatus: '6', isBackUpd: '0' })
    useRefundStore().updateNewTktVO({
      flightType: 'OW',
      owSolutionGroup: { solutionVOForAppList: [aLaterFare()] },
    })
    useApvOrderStore().COMMIT_APVORDER({ approvalNumber: 'A1' })
    await openListOf(samples.changed)
    await tap(/票号/)

    expect(controls()).toContain('继续改签')
    expect(useApvOrderStore().apvorder).toBeNull()
    await tap('继续改签')
    expect(asked('queryFlightCompressed')).toMatchObject([{ departureDate: '2026-02-18' }])
    await tap('返回')
    expect(route().name).toBe('AlertList')
  })
})

describe('the list of the shell', () => {
  it('starts a further change only under "可改签", and lists no international ticket', async () => {
    startApp()
    sampleTicket(samples.automatic).di = 'i'
    await openPage('/change-s/list')
    expect(text()).not.toContain('999-******0002')
    await tap('所有状态')
    await tap('可改签')
    await tap(/CA1557/)
    expect(asked('refundList').at(-1)).toMatchObject({ isOldSegmentEq: '0', orderByCreateTime: 'DESC' })
    expect(route().name).toBe('AlertFlightList')
  })

  it('has nothing for a user without any right', async () => {
    await openPage('/change-s/list', { userVO: { bcConfigAppVO: {}, ifShowTrainQuery: '0' } })
    expect(text()).toContain('暂无订单')
    expect(asked('refundList')).toEqual([])
  })
})

it.each(['flightSubmit', 'flightList', 'flightDetail', 'trainDetail', 'trainSubmit', 'trainCancel'])(
  'leads from /change/%s to the list when its records are gone',
  async (page) => {
    await openPage(`/change/${page}`)
    expect(route().name).toBe('AlertList')
  },
)
