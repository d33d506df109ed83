import { enableAutoUnmount, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { openHost } from '../../../../host/inProcess'
import { router, useApvOrderStore, useJourneyStore, useLoginStore, usePsgStore } from '@/core'
import type { BookingPassenger } from '@/core/records/passenger'
import type { UserVO } from '@/core/records/user'
import ApvOrderCell from './ApvOrderCell.vue'
import { isApvOrderCellShown } from './requirement'

enableAutoUnmount(afterEach)

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(console, 'log').mockImplementation(() => {})
  vi.spyOn(router, 'push').mockResolvedValue(undefined)
  setActivePinia(createPinia())
})
afterEach(() => {
  vi.useRealTimers()
  delete window.ENV_Feishu
})

const exempt = { parId: 1, userLevel: '1' }
const bound = { parId: 2, userLevel: '0' }
const manager = { parId: 3, userLevel: '2' }
const temporary = { seqId: 4, userLevel: '1' }

it.each<[UserVO, params: object, BookingPassenger[], shown: boolean]>([
  [{ isOpenApprovalApply: '1' }, {}, [], true],
  [{ isOpenApprovalApply: '1', cfgUserLevel: '0' }, {}, [exempt], false],
  [{ isOpenApprovalApply: '1' }, { privateBook: '2' }, [exempt], false],
  [{ isOpenApprovalApply: '1', corpPersonalizeCfg: ['book-noShowApplyApprovalFormNo'] }, {}, [exempt], false],
  [{ isOpenApprovalApply: '0' }, {}, [temporary, manager], false],
  [{ isOpenApprovalApply: '0' }, {}, [temporary, bound], true],
  [{}, { addJourney: true }, [], true],
  [{}, {}, [], false],
])('for %o, %o and %o the form is shown: %s', (userVO, params, travellers, shown) => {
  useLoginStore().userVO = userVO
  useJourneyStore().COMMIT_JOURNEY_VO({ relatedApprovalNO: 5 } as never)
  usePsgStore().selectPsg = travellers
  expect(isApvOrderCellShown(params)).toBe(shown)
})

it.each<[BookingPassenger[], inFeishu: boolean, required: boolean]>([
  [[exempt, exempt], false, false],
  [[exempt, temporary], false, true],
  [[exempt, { ...bound, isJourneyPsgDel: true }], false, false],
  [[bound], false, true],
  [[bound], true, false],
])('for %o, in Feishu: %s, a form is required: %s', (travellers, inFeishu, required) => {
  window.ENV_Feishu = inFeishu
  usePsgStore().selectPsg = travellers
  mount(ApvOrderCell, { props: { journeyType: 'FlightBook' } })
  expect(useApvOrderStore().isRequired).toBe(required)
})

it('chooses a form from the list or on its own page, and takes it away', async () => {
  const host = openHost({ user: 'zhangwei' })
  const cell = mount(ApvOrderCell, { props: { journeyType: 'TrainBook' }, attachTo: document.body })
  const tap = (text: string) =>
    cell
      .findAll('button, article')
      .find((one) => one.text().includes(text))!
      .trigger('click')
  const store = useApvOrderStore()

  await tap('请选择出差单')
  await vi.advanceTimersByTimeAsync(700)
  expect(host.requests.at(-1)?.data?.requestObject).toMatchObject({
    type: '2',
    approvalStateEq: 3,
    numPerPage: 100,
  })
  await tap('上海，杭州')
  expect(router.push).toHaveBeenCalledWith({
    name: 'ApvOrderDetail',
    query: { fromPage: 'TrainBook', journeyType: 'TrainBook' },
  })
  expect([store.apvorder, store.apvorderItem.approvalBasicInfoId]).toEqual([null, 50302])

  await tap('W-2601018')
  expect(store.apvorder).toMatchObject({ approvalBasicInfoId: 50301, approvalNumber: 'SP50301' })
  expect(cell.text()).toContain('50301(W-2601018)')
  await cell.get('[aria-label=删除审批单]').trigger('click')
  expect([store.apvorder, store.externalApvorder]).toEqual([null, null])
})

it('tells an empty list from a failed one, which can be asked for again', async () => {
  const host = openHost({ user: 'zhangwei' })
  const cell = mount(ApvOrderCell, { props: { journeyType: 'HotelBook' }, attachTo: document.body })
  const tap = async (text: string) => {
    await cell
      .findAll('button')
      .find((one) => one.text().includes(text))!
      .trigger('click')
    await vi.advanceTimersByTimeAsync(700)
  }
  await tap('请选择出差单')
  await tap('授权出差单')
  expect(cell.text()).toContain('暂无出差申请单')

  host.trouble('queryApvFormPaged', { code: 'BIZ_BUSY', text: '系统繁忙' })
  cell.vm.$.appContext.config.errorHandler = () => {}
  await tap('我的出差单')
  expect(cell.text()).not.toContain('暂无出差申请单')
  host.trouble('queryApvFormPaged')
  await tap('重新加载')
  expect(cell.text()).toContain('W-2601018')
})
