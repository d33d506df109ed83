/*
 * Runs the refund list in the test host and checks what it asks of the server and what it shows.
 * The tests act by tapping and filling in, then read the recorded requests through `asked`, oldest
 * first. Where the list depends on the order it was opened from, the store is filled after
 * `startApp` and before the page opens.
 */
import { describe, expect, it } from 'vitest'
import {
  asked,
  dialog,
  enterFlow,
  fill,
  host,
  openPage,
  reload,
  route,
  startApp,
  tap,
  text,
  texts,
} from '@host/testing'
import { samples } from '@host/server/world/samples/ticketSamples'
import { useRefundStore } from '@/core'

const pagesAsked = () => asked('refundList').map(({ currentPage }) => currentPage)

describe('the refund list', () => {
  it("begins with the bookings of others for a colleague's order, for either product", async () => {
    startApp()
    useRefundStore().updateFromOrderDetail({ journeyNO: samples.bookedByOther, orderByOthers: '1' })
    await openPage('/refund/list')
    expect(text()).toMatch(/他人代订.*999\*+0015/)
    await tap('机票退票')
    await tap('火车票退票')
    // For arrays `toMatchObject` also compares the length, so this proves a single request.
    expect(asked('trainRefundList')).toMatchObject([{ includeOrderByOthers: '1' }])
  })

  it("has all tickets again at the shell's next entry, after those of one order", async () => {
    await openPage('/fake')
    await enterFlow('ORDER-DETAIL', { journeyNo: samples.twoLevels })
    await tap('退票')
    expect(asked('refundList').at(-1)).toHaveProperty('journeyNoEq')
    await tap('首页')
    await enterFlow('REFUND')
    expect(asked('refundList').at(-1)).not.toHaveProperty('journeyNoEq')
  })

  // The three addresses have no filter, one that is broken JSON, and one that is an empty object;
  // each must end in the default filter.
  it.each(['', '?filterParams=%7Bbroken', '?filterParams=%7B%7D'])(
    'asks for one first page at "%s"',
    async (query) => {
      await openPage(`/refund/list${query}`)
      // The whole request is compared, so a name or journey number that slipped in would fail
      // here.
      expect(asked('refundList')[0]).toEqual({
        orderByCreateTime: 'DESC',
        bcAppStatusList: ['0', '1', '2', '3', '6', '7', '9', '10'],
        bookerIdEq: 501,
        isOldSegmentEq: '0',
        privateBookingFrontTypeEq: '0',
        currentPage: 1,
        numPerPage: 20,
        isDividualJourEq: '0',
        cascadeOperHistoryFlag: 1,
        bcAppBackChangeListFlag: '0',
        includeOrderByOthers: '0',
      })
      // Later pages may follow by themselves; only the first must not be asked for twice.
      expect(pagesAsked().filter((page) => page === 1)).toHaveLength(1)
      const months = texts('h2.month')
      // A copy is sorted, since `sort` works in place and would otherwise compare the list with
      // itself.
      expect(months).toEqual([...months].sort((one, other) => other.localeCompare(one)))
      expect(route().query.filterParams).toContain('机票退票')
    },
  )

  it('keeps its filter over a reload, and begins anew for the other product', async () => {
    await openPage('/refund/list')
    await tap('所有状态')
    await tap('已退票')
    await reload()
    // This is the request made after the reload, so the chosen state has outlived it.
    expect(asked('refundList').at(-1)).toMatchObject({ bcAppStatusList: ['2'] })
    expect(text()).toMatch(/退票费用：¥\s?86/)

    await tap('自己预订')
    await tap('他人代订')
    await tap('机票退票')
    await tap('火车票退票')
    // The choice of bookings by others was made for flights, so the first train request must be
    // back at '0'.
    expect(asked('trainRefundList')[0]).toMatchObject({
      trainBCStatusEq: '',
      includeOrderByOthers: '0',
      queryByApp: false,
    })
  })

  it('searches by name, and again when the name is gone', async () => {
    await openPage('/refund/list')
    await fill('旅客姓名', '无此人')
    await tap('搜索')
    expect(text()).toContain('暂无订单')
    await fill('旅客姓名', '')
    // Emptying the field is enough to search again, without a tap on the button.
    expect(asked('refundList').at(-1)).not.toHaveProperty('psgNameEq')
  })

  it('begins with the trains of the order that it was opened from', async () => {
    startApp()
    // The order has both products, yet the flights must not be asked for at all.
    useRefundStore().updateFromOrderDetail({
      journeyNO: samples.trainForTwo,
      hasFlight: [{}],
      hasTrain: [{}],
    })
    await openPage('/refund/list')
    expect(asked('trainRefundList')).toMatchObject([{ journeyNoEq: samples.trainForTwo }])
    expect(asked('refundList')).toEqual([])
  })

  it('is empty for a user who may refund nothing', async () => {
    await openPage('/refund/list', { userVO: { bcConfigAppVO: {}, ifShowTrainQuery: '0' } })
    expect(text()).toContain('暂无订单')
    expect([...asked('refundList'), ...asked('trainRefundList')]).toEqual([])
  })

  it('asks again for the page that failed', async () => {
    startApp()
    host.trouble('refundList', { code: 'BIZ_BUSY', text: '系统繁忙' })
    await openPage('/refund/list')
    expect(dialog()).toBe('系统繁忙')
    await tap('确认')
    host.trouble('refundList')
    await tap('重新加载')
    // The second request must repeat page 1 and not go on to page 2; what follows it does not
    // matter here.
    expect(pagesAsked().slice(0, 2)).toEqual([1, 1])
  })
})
