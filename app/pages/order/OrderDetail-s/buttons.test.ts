import { aFlightItem, aHotelItem, aJourney, aTrainItem } from '@host/testing'
import { expect, it } from 'vitest'
import type { JourneyVO } from '@/core/records/journey'
import type { UserVO } from '@/core/records/user'
import { setupOperatBtn, type Situation } from './buttons'

const bcConfigPO = { cancelPlannedTrip: '1', cancelScheduledTrip: '1' }
const urgent = { needApv: '1', sendApvMode: '0' }
const trains = { trainItemVOList: [aTrainItem({ orderStatus: '1' })] }
const rights = (privateBookingType: string): UserVO => ({
  bcConfigAppVO: { refundPermission: '1', changePermission: '0', privateBookingType },
})

it.each<[buttons: string, journey: JourneyVO, situation?: Partial<Situation>]>([
  ['取消 提交', {}],
  ['提交', { bcConfigPO: {} }],
  ['取消 提交', { bcConfigPO: {}, jourState: '4' }],
  ['取消 支付', { airItemPayStatus: '0' }],
  ['取消 提交', { airItemPayStatus: '0' }, { payConfig: undefined }],
  ['取消 提交', { airItemPayStatus: '1' }],
  ['取消 送审 紧急送审', urgent],
  ['取消 送审', urgent, { emergencyAuditAuth: false }],
  ['取消 送审', { ...urgent, airItemPayStatus: '0' }, { payConfig: { alipayMentType: '0' } }],
  ['取消', { airItemPayStatus: 'f', bcConfigPO: {} }],
  [
    '取消',
    { hotelItemVOList: [aHotelItem({ hotelBookStatus: 'FAILURE' })] },
    { user: { onlyHotelAuth: true } },
  ],
  ['', { airItemPayStatus: 'f', carItemVOList: [{ platformType: '3' }] }],
  ['撤回送审', { jourState: '2' }],
  ['取消订单 提交', { jourState: '3' }],
  ['取消订单 支付', { jourState: '3', airItemPayStatus: '0' }],
  ['取消订单', { jourState: '3', airItemPayStatus: 'c' }],
  ['申请取消订单', { jourState: '5' }],
  ['支付', { jourState: '5', airItemPayStatus: '2', ...trains }],
  ['退票 改签 支付', { jourState: '6', airItemPayStatus: '2', ...trains }],
  ['退票', { jourState: '6', orderByOthers: '1' }, { user: rights('0') }],
  ['', { jourState: '6' }, { user: rights('2') }],
  ['', { jourState: '6', di: 'i', ...trains }, { user: rights('0') }],
  [
    '改签',
    { jourState: '6', airItemVOList: undefined, marlundRefundFlag: '1', ...trains },
    { user: { ifShowTrainQuery: '1' } },
  ],
  ['', { jourState: '6', dataFrom: '6', ...trains }],
  ['', { orderByOthers: '1' }],
  ['', {}, { user: { cfgUserLevel: '0' } }],
  ['', { jourState: 'c' }],
])('offers "%s" (%#)', (buttons, fields, situation) => {
  const journey = aJourney({ jourState: '1', bcConfigPO, airItemVOList: [aFlightItem()], ...fields })
  const usual = { journey, user: {}, payConfig: { alipayMentType: '1' }, emergencyAuditAuth: true }
  expect(setupOperatBtn({ ...usual, ...situation }).join(' ')).toBe(buttons)
})
