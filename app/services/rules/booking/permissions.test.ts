import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, describe, expect, it } from 'vitest'
import type { UserVO } from '@/core/records/user'
import { useJourneyStore } from '@/core/stores/booking'
import { useLoginStore } from '@/core/stores/login'
import {
  defaultFlightPrivateBook,
  defaultHotelPrivateBook,
  isFlightCostCenterOpen,
  isFlightPrivateSwitchOpen,
  isHotelCostCenterOpen,
  isHotelPrivateSwitchOpen,
  isOpenedByDepartment,
  isTravellerCostCenterOpen,
} from './permissions'

beforeEach(() => setActivePinia(createPinia()))

const signIn = (user: UserVO) => useLoginStore().COMMIT_USERVO({ isOpenPrivateBooking: '1', ...user })
const signOn = (privateBookingType: string): UserVO => ({ SSOConfigInfo: { privateBookingType } })
const department = (deptAirPurview: string): UserVO => ({
  corpCode: 'korhalt',
  departmentPOList: [{ deptAirPurview }],
})
const may905: UserVO = { roleList: [905] }
const hidden: UserVO = { ...may905, corpPersonalizeCfg: ['choosePsg-noShowCostConter'] }

describe('flight search', () => {
  it.each<[user: UserVO, isSwitchOpen: boolean, kind: string, isCostCenterOpen: boolean]>([
    [{}, true, '1', false],
    [may905, true, '1', true],
    [hidden, true, '1', false],
    [{ ...hidden, isOpenPrivateBooking: '0' }, false, '1', true],
    [signOn('1'), false, '1', true],
    [{ ...may905, ...signOn('2') }, true, '2', false],
    [{ ...may905, ...department('0') }, false, '1', true],
    [{ ...may905, ...department('1') }, false, '2', false],
    [{ ...may905, ...department('2') }, true, '1', true],
    [{ corpCode: 'korhaltjx' }, false, '1', false],
    [{ ...department('1'), corpCode: 'beichen' }, true, '1', false],
    [{ ...may905, corpPrefConfig: { commonBookConfig: '0' } }, true, '1', false],
  ])('%o', (user, isSwitchOpen, kind, isCostCenterOpen) => {
    signIn(user)
    expect([isFlightPrivateSwitchOpen(), defaultFlightPrivateBook(), isFlightCostCenterOpen()]).toEqual([
      isSwitchOpen,
      kind,
      isCostCenterOpen,
    ])
  })

  it.each([
    ['1', '0', null, true],
    ['1', '0', '2', false],
    ['1', '1', null, false],
    ['0', '0', null, false],
  ])(
    'a leader (%s, %s, %s) chooses between business and private: %s',
    (isSpecialLead, userType, type, may) => {
      signIn({ isSpecialEmp: '1', isSpecialLead, userType, privateBookingType: type })
      expect(isFlightPrivateSwitchOpen()).toBe(may)
    },
  )

  it('keeps to the journey that it adds to', () => {
    signIn(may905)
    useJourneyStore().COMMIT_JOURNEY_VO({ privateBookingType: '1' })
    expect([isFlightPrivateSwitchOpen(), isFlightCostCenterOpen()]).toEqual([false, false])
  })
})

it.each<[user: UserVO, isOpen: boolean]>([
  [may905, true],
  [{}, false],
  [{ ...hidden, ...signOn('1') }, false],
  [signOn('1'), true],
  [{ ...may905, ...department('1') }, false],
  [{ isOpenPrivateBooking: '0' }, false],
])('traveller selection changes the cost centre of %o: %s', (user, isOpen) => {
  signIn(user)
  expect(isTravellerCostCenterOpen()).toBe(isOpen)
})

it.each<[user: UserVO, isOpen: boolean]>([
  [department('1'), true],
  [department('2'), false],
  [{ ...department('1'), isOpenPrivateBooking: '0' }, false],
  [{ corpCode: 'korhalt' }, false],
])('the department opens flights to %o: %s', (user, isOpen) => {
  signIn(user)
  expect(isOpenedByDepartment('deptAirPurview')).toBe(isOpen)
})

describe('hotel search', () => {
  const hotelDepartment = (deptHotelPurview: string, topDepartmentId = 1): UserVO => ({
    ...may905,
    corpCode: 'korhalt',
    departmentPOList: [{ deptHotelPurview, topDepartmentId, corpCode: 'korhalt' }],
  })

  it.each<[user: UserVO, isSwitchOpen: boolean, kind: string, isCostCenterOpen: boolean]>([
    [{}, true, '1', false],
    [hidden, true, '1', true],
    [{ isOpenPrivateBooking: '0' }, false, '1', true],
    [signOn('1'), false, '1', true],
    [{ ...may905, ...signOn('2') }, true, '2', false],
    [hotelDepartment('0'), false, '1', true],
    [hotelDepartment('0', 11215), true, '1', true],
    [hotelDepartment('1'), false, '2', false],
    [hotelDepartment('2'), true, '1', true],
  ])('%o', (user, ...answers) => {
    signIn(user)
    expect([isHotelPrivateSwitchOpen(), defaultHotelPrivateBook(), isHotelCostCenterOpen()]).toEqual(answers)
  })
})
