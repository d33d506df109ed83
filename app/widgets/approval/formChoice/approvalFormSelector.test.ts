import { afterEach, beforeEach, expect, it } from 'vitest'
import { useApvOrderStore, useJourneyStore, useLoginStore, usePsgStore } from '@/core'
import type { BookingPassenger } from '@/core/records/passenger'
import type { UserVO } from '@/core/records/user'
import { answerDialogs, asked, host, openWidget, route, startApp, tap, text } from '@host/testing'
import ApvOrderCell from './ApvOrderCell.vue'
import { isApvOrderCellShown } from './requirement'

beforeEach(() => startApp())
afterEach(() => {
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
])('for %o, in Feishu: %s, a form is required: %s', async (travellers, inFeishu, required) => {
  window.ENV_Feishu = inFeishu
  usePsgStore().selectPsg = travellers
  await openWidget(ApvOrderCell, { journeyType: 'FlightBook' })
  expect(useApvOrderStore().isRequired).toBe(required)
})

it('chooses a form from the list or on its own page, and takes it away', async () => {
  await openWidget(ApvOrderCell, { journeyType: 'TrainBook' })
  const store = useApvOrderStore()

  await tap('请选择出差单')
  expect(asked('queryApvFormPaged').at(-1)).toMatchObject({
    type: '2',
    approvalStateEq: 3,
    numPerPage: 100,
  })
  await tap('上海，杭州')
  expect(route()).toMatchObject({
    name: 'ApvOrderDetail',
    query: { fromPage: 'TrainBook', journeyType: 'TrainBook' },
  })
  expect([store.apvorder, store.apvorderItem.approvalBasicInfoId]).toEqual([null, 50302])

  await tap('W-2601018')
  expect(store.apvorder).toMatchObject({ approvalBasicInfoId: 50301, approvalNumber: 'SP50301' })
  expect(text()).toContain('50301(W-2601018)')
  await tap('删除审批单')
  expect([store.apvorder, store.externalApvorder]).toEqual([null, null])
})

it('tells an empty list from a failed one, which can be asked for again', async () => {
  await openWidget(ApvOrderCell, { journeyType: 'HotelBook' })
  await tap('请选择出差单')
  await tap('授权出差单')
  expect(text()).toContain('暂无出差申请单')

  host.trouble('queryApvFormPaged', { code: 'BIZ_BUSY', text: '系统繁忙' })
  answerDialogs()
  await tap('我的出差单')
  expect(text()).not.toContain('暂无出差申请单')
  host.trouble('queryApvFormPaged')
  await tap('重新加载')
  expect(text()).toContain('W-2601018')
})
