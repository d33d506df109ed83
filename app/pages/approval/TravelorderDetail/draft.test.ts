import { expect, it } from 'vitest'
import { startApp } from '@host/testing'
import type { TravelPlan } from '@/core/records/travelPlan'
import { checkTravel, setTravelSaveParams } from './draft'

const beijing = { cityCode: 'BJS', name: '北京' }
const shanghai = { cityCode: 'SHA', name: '上海' }
const people = (count: number) =>
  Array.from({ length: count }, (_, i) => ({ parId: i + 1, parChnName: `旅客${i + 1}` }))

const aPlan = (fields: Partial<TravelPlan> = {}): TravelPlan => ({
  travelType: '飞机',
  psg: people(1),
  date: { start: '2026-05-05', end: '2026-05-07' },
  travelPlace: { start: beijing, end: shanghai },
  payment: '',
  ...fields,
})
const aStay = (fields: Partial<TravelPlan> = {}) =>
  aPlan({ travelType: '酒店', travelPlace: { start: shanghai, end: shanghai }, payment: '现付', ...fields })

it.each([
  [[aPlan({ psg: [] })], '出差计划：请添加出差人员'],
  [[aPlan(), aPlan({ date: { start: '2026-05-05', end: '' } })], '出差计划2：请选择日期'],
  [[aPlan({ date: { start: '2026-05-05', end: '2026-05-04' } })], '出差计划：结束日期不晚于开始日期'],
  [[aPlan({ travelPlace: { start: beijing } })], '出差计划：请选择城市'],
  [[aPlan({ travelPlace: { start: beijing, end: beijing } })], '出差计划：出发城市和到达城市不能相同'],
  [[aStay({ payment: '' })], '出差计划：请选择支付方式'],
  [[aPlan({ travelType: '火车', psg: people(6) })], '出差计划：火车单元最多只能添加五名出差人员'],
  [[aPlan({ psg: people(10) })], '出差计划：飞机单元最多只能添加九名出差人员'],
  [[aStay({ psg: people(9), date: { start: '2026-05-05', end: '2026-05-05' } })], undefined],
])('checks the plans: %#', (plans, fault) => expect(checkTravel('拜访', plans)).toBe(fault))

it('saves all plans without their ids, and the span of their days', () => {
  startApp()
  const stay = aStay({ hotelId: 9, psg: people(2), date: { start: '2026-05-03', end: '2026-05-04' } })
  const draft = setTravelSaveParams('拜访', [aPlan({ airId: 8 }), stay])
  const bizTripSlipPsgVOs = [{ parId: 1, name: '旅客1' }]
  expect(draft).toMatchObject({
    takeoffCity: '北京,上海',
    arriveCity: '上海,上海',
    takeoffTime: Date.parse('2026-05-03T00:00+08:00'),
    returnTime: Date.parse('2026-05-07T00:00+08:00'),
    parNames: '旅客1,旅客1,旅客2',
    applyEe: 'B1001',
    apvruleId: null,
    bizTripSlipHotelVOs: [{ hotelCity: 'SHA', checkinDateS: '2026-05-03', paymentMethod: 'T' }],
    bizTripSlipTrainVOs: [],
  })
  expect(draft.bizTripSlipAirVOs).toEqual([
    {
      di: 'd',
      takeoffCity: 'BJS',
      arriveCity: 'SHA',
      takeoffTimeS: '2026-05-05',
      takeoffTimeE: '2026-05-07',
      bizTripSlipPsgVOs,
    },
  ])
})

const saved = { apvruleId: 1, travelpolicyId: 2, costcenter: '旧', costcenterType: '1', costcenterId: 3 }
const charged = {
  apvrule: { apvRuleId: 4 },
  travelProxy: { travelPolicyId: 5 },
  costCenter: '新',
  costCenterType: '',
  departmentId: 6,
}

it.each([
  ['0', {}, saved],
  ['0', charged, { apvruleId: 4, travelpolicyId: 5, costcenter: '新', costcenterType: '', costcenterId: 6 }],
  ['2', charged, saved],
])('takes the terms of an order in state %s from its traveller or keeps them', (status, traveller, terms) => {
  startApp()
  const draft = setTravelSaveParams('拜访', [aPlan({ psg: [traveller] })], { ...saved, status })
  expect(draft).toMatchObject({ ...terms, status })
})
