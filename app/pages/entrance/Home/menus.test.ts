/*
 * Checks which entries of the two menus a user is offered. The texts are joined into one string,
 * so their order counts as well as their presence. The user goes into the login store and is also
 * passed along, because the department's opening is looked up without a user argument.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it } from 'vitest'
import { useLoginStore } from '@/core'
import type { UserVO } from '@/core/records/user'
import { entriesOf, products, services, type MenuEntry } from './menus'

beforeEach(() => setActivePinia(createPinia()))

function shown(menu: MenuEntry[], user: UserVO) {
  useLoginStore().COMMIT_USERVO(user)
  return entriesOf(menu, user)
}
const texts = (menu: MenuEntry[], user: UserVO) =>
  shown(menu, user)
    .map(({ text }) => text)
    .join(' ')

const allowed = { deptAirPurview: '1', deptTrainPurview: '1', deptHotelPurview: '1' }
const korhalt: UserVO = { corpCode: 'korhalt', isOpenPrivateBooking: '1', departmentPOList: [allowed] }
/**
 * The roles would open flights and cars too; onlyHotelAuth takes both away.
 */
const hotelsOnly: UserVO = { roleList: [700, 901, 902, 906], onlyHotelAuth: true }

// In the fourth row role 901 is a right to flights, so the hotel-only flag hides them and the
// department is not consulted. Trains have no such right, so the department opens them.
it.each<[string, UserVO, string]>([
  ['a user with every right', { roleList: [802, 902, 906], ifShowTrainQuery: '1' }, '机票 火车票 酒店 用车'],
  ['the hotel-only role', { ...hotelsOnly, ifShowTrainQuery: '1' }, '酒店'],
  ['a department that opens what the user may not book', korhalt, '机票 火车票 酒店'],
  ['such a department for the hotel-only role', { ...korhalt, ...hotelsOnly }, '火车票 酒店'],
  ['such a user without a department', { ...korhalt, departmentPOList: [] }, ''],
  ['such a user without private booking', { ...korhalt, isOpenPrivateBooking: '0' }, ''],
  ['such a department of another company', { ...korhalt, corpCode: 'beichen' }, ''],
])('offers the products to %s', (_, user, expected) => expect(texts(products, user)).toBe(expected))

const returns: UserVO = { bcConfigAppVO: { refundPermission: '1', changePermission: '1' } }

// In the train row the refund flag "1" hides 退票, while the unset change flag leaves 改签.
it.each<[string, UserVO, string]>([
  ['nobody', {}, '订单 航班动态 值机 我的'],
  ['an approver', { apver: 'true' }, '订单 审批 航班动态 值机 我的'],
  ['flight returns', returns, '订单 退票 改签 航班动态 值机 我的'],
  ['the hotel-only role', { ...returns, ...hotelsOnly }, '订单 航班动态 值机 我的'],
  [
    'train returns without refunds',
    { ifShowTrainQuery: '1', marlundRefundFlag: '1' },
    '订单 改签 航班动态 值机 我的',
  ],
  ['travel orders', { bizTripSlipConfig: { relatedBizTripSlip: '1' } }, '订单 航班动态 值机 出差单 我的'],
])('offers the services to %s', (_, user, expected) => expect(texts(services, user)).toBe(expected))

// Two entries share this text, and exactly one may show. A level of null must not pass for "0".
it.each([
  [null, '/apvOrder/list'],
  ['0', '/travelorder-marlund/list'],
])('with the user level %s the approval forms are those of %s', (cfgUserLevel, path) => {
  const forms = shown(services, { isOpenApprovalApply: '1', cfgUserLevel }).filter(
    ({ text }) => text === '审批单',
  )
  expect(forms.map((entry) => entry.path)).toEqual([path])
})
