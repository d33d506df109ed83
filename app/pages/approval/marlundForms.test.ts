/*
 * Tests booking from a Marlund approval form: which products the form opens, and what the search
 * of each receives. Two tests call the functions of the page's parts directly. The others go
 * through the page: openForm sets up the user, replaces the host's answer and only then opens the
 * form, book taps the button of one product, and the result is read from the route, the dialogs
 * and the stores.
 */
import { expect, it } from 'vitest'
import { asked, dialog, host, openPage, route, startApp, tap, text } from '@host/testing'
import { marlundForms } from '@host/server/world/approval/marlundForms'
import { useFlightStore, useHotelStore, usePsgStore, useTrainStore } from '@/core'
import type { MarlundForm } from '@/services/marlund'
import { partsOf, supplementText } from './TravelorderDetailMarlundDetail/parts'

/** From Beijing to Shanghai on 10 January, for 张伟 and for 欧阳若兰, who may not fly. */
async function openForm(fields: MarlundForm = {}, cfgUserLevel = '1') {
  startApp({ userVO: { cfgUserLevel, marlundTrainFlightPriceCompareFlag: '1' } })
  // The given fields are spread over the first form of the host's world. A field passed as
  // undefined therefore removes the value that this form has, which leaving it out would not do.
  host.answers.marlundQueryDetailByApprovalFormNo = () => ({ ...marlundForms(host.world)[0], ...fields })
  await openPage('/travelorder-marlund/detail?approvalFormNo=ML2601001')
}

const book = (near: string) => tap('去预订', { near })
const travellers = () => usePsgStore().selectPsg.map(({ parId }) => parId)
/**
 * What flight, train and hotel searches all carry when they start from the form.
 */
const link = { privateBook: '1', marlundApprovalFormNo: 'ML2601001', isFromMarlundApvOrder: true }

const usable: MarlundForm = {
  bookAuth: true,
  approvalStatus: '1',
  airBook: { canBook: true },
  trainBook: { canBook: true },
  hotelBook: {},
  passengerList: [{}],
}

// Each row changes a few fields of the usable form. Without an airBook, flights follow the train:
// they are open while it can be booked and closed when trainBook is empty. An airBook that is
// there but empty closes them even though the train is open. The hotel needs a traveller without a
// hotelJourneyNo, so an empty list of travellers closes it too.
it.each<[MarlundForm, string | undefined, string[]]>([
  [{}, undefined, ['flight', 'train', 'hotel']],
  [{}, 'TrainBook', ['train']],
  [{ approvalStatus: '2' }, undefined, []],
  [{ approvalLockStatus: '1' }, undefined, []],
  [{ bookAuth: false }, undefined, []],
  [{ airBook: {}, passengerList: [{ hotelJourneyNo: 1 }] }, undefined, ['train']],
  [{ airBook: undefined, passengerList: [] }, undefined, ['flight', 'train']],
  [{ airBook: undefined, trainBook: {} }, undefined, ['hotel']],
])('a form with %o, asked for by %s, books %o', (fields, journeyType, products) => {
  startApp({ userVO: { marlundTrainFlightPriceCompareFlag: '1' } })
  const open = partsOf({ ...usable, ...fields }, journeyType).filter(({ canBook }) => canBook)
  expect(open.map(({ product }) => product)).toEqual(products)
})

it('shows the least supplement with what is left of it', () => {
  const passengerList = [
    { supplementAmount: '300' },
    {},
    { supplementAmount: '50', availableSuppAmount: '20' },
  ]
  // The least of 300 and 50 is 50, and with 20 left of it 30 are used. The traveller without an
  // amount is passed over. An amount of 0 does count as the least, and then there is no text at
  // all.
  expect(supplementText({ passengerList })).toBe('50 ( 已使用:30 剩余:20 )')
  expect(supplementText({ passengerList: [...passengerList, { supplementAmount: 0 }] })).toBe('')
})

it('gives a form of the list to the booking page that asked', async () => {
  await openPage('/travelorder-marlund/list?journeyType=HotelBook')
  expect(asked('marlundQueryApprovalFormList')).toEqual([{ status: '1', currentPage: 1, numPerPage: 100 }])
  await tap('ML2601002')
  await book('酒店')
  expect(route().path).toBe('/outside')
  // The hotel page that asked gets only the number of the form, and the flag is false because it
  // continues its own search. A search started from the form has true there.
  expect(useHotelStore().hotelParams).toEqual({
    marlundApprovalFormNo: 'ML2601002',
    isFromMarlundTravelOrder: false,
  })
})

it('searches flights for those who may fly, from today when the day is past', async () => {
  await openForm({ departureCityCode: 'PEK', arrivalCityCode: 'YIM', travelTime: '2025-12-20' })
  await book('飞机')
  expect(route().name).toBe('FlightList')
  // The day of the form, 2025-12-20, is past, so the search starts on 2026-01-03. The city code
  // PEK becomes BJS for flights; hotels need the opposite.
  expect(useFlightStore().flightParams).toMatchObject({
    ...link,
    depDate: '2026-01-03',
    depCityInfo: { code: 'BJS' },
    arriveCityInfo: { code: 'YIM', name: '义乌' },
    hasMarlundAirBook: true,
  })
  expect(asked('updatePrivateBooking')).toEqual(['1'])
  // Matching an array also checks its length, so this proves that the second traveller, who may
  // not fly, was left out.
  expect(usePsgStore().selectPsg).toMatchObject([
    { parId: 10_001, apvrule: null, travelProxy: null, departmentId: null },
  ])
})

it('books a flight for its travellers, also after a search that asks for them last', async () => {
  await openForm()
  // These flags stand for an earlier search that asks for its travellers last. They must not keep
  // this one from reaching the booking page.
  Object.assign(useFlightStore().flightParams, { firstQueryFilght: true, hasUncheckedTravellers: true })
  await book('飞机')
  await tap(/\d\d:\d\d/)
  await tap('订')
  expect(route().name).toBe('FlightBook')
})

it('asks for the station to compare flights with, and goes on only with one', async () => {
  const passengerList = [
    { parId: 10_004, supplementAmount: 300, availableSuppAmount: 120 },
    { parId: 10_009 },
  ]
  await openForm({ airBook: undefined, arrivalCityNameIsATrainStation: false, passengerList })
  expect(text()).not.toContain('值机')
  // The first round cancels the choice of a station, and the check at the top of the second round
  // proves that the form was not left. Only the second round confirms.
  for (const button of ['取消', '确认']) {
    expect(route().name).toBe('TravelorderDetailMarlundDetail')
    await book('飞机')
    expect(dialog()).toBe('您好，请在查询机票前，选择比价的火车站点信息。')
    await tap('确认')
    await tap(button)
  }
  expect(useTrainStore().trainParams.arriveStation).not.toBe('上海')
  // Both amounts come from the traveller who has a supplement, since the other one has none.
  expect(useFlightStore().flightParams.marlundSupplementAmount).toEqual({
    minAmount: 300,
    availableAmount: 120,
  })
  expect(usePsgStore().selectPsg.map(({ costCenter }) => costCenter)).toEqual([
    '北辰科技/市场部',
    '北辰科技/市场部',
  ])
})

it('takes the train from a chosen station, but to 兴义 whatever was chosen', async () => {
  await openForm({ departureCityCode: 'SWA', arrivalCityCode: 'ACX', arrivalCityNameIsATrainStation: false })
  await book('火车')
  expect(dialog()).toBe('该城市下有多火车站，还请确认需要查询的站点信息')
  await tap('确认')
  await tap('潮阳')
  await tap('确认')
  // The arrival is asked for as well, but the choice confirmed here has no effect: ACX leads to 兴义
  // in the search below.
  expect(dialog()).toContain('12306暂无“黔西南”')
  await tap('确认')
  await tap('确认')
  expect(route().name).toBe('TrainList')
  expect(useTrainStore().trainParams).toMatchObject({
    ...link,
    depStation: '潮阳',
    arriveStation: '兴义',
    depDate: '2026-01-10',
    departureCityCode: 'SWA',
    approvalStation: { departureCityName: '汕头/揭阳' },
  })
  expect(travellers()).toEqual([10_001, 10_008])
})

// Level 1 searches with a check-out day, and BJS turns into the hotels' own code PEK. Level 0 gets
// the list of cities it is held to instead.
it.each([
  ['1', 'BJS', { checkOut: '2026-01-13', cityInfo: { cityCode: 'PEK', cityName: '北京' } }],
  ['0', 'JHA', { cityInfo: { cityName: '金华' }, marlundControlCitys: ['PEK', 'JHA'] }],
])(
  'searches hotels for level %s in %s, for those without a room',
  async (level, hotelArriveCityCode, stay) => {
    // The first traveller already has a hotel journey, so only 10_008 is left to book for.
    const passengerList = [{ parId: 10_001, hotelJourneyNo: 1 }, { parId: 10_008 }]
    await openForm({ hotelArriveCityCode, hotelBook: { hotelPrice: '500' }, passengerList }, level)
    await book('酒店')
    expect(route().name).toBe('HotelQuery')
    expect(useHotelStore().hotelParams).toMatchObject({
      ...link,
      ...stay,
      checkIn: '2026-01-10',
      marlundHotelPrice: 500,
      marlundControlRoomNights: 0,
    })
    expect(travellers()).toEqual([10_008])
    expect(text()).not.toMatch(/因私|更换成本中心/)
  },
)

// The first word names the city that belongs to the code CUZ, not the city name of the form. The
// code XXX leads to no city, so the second word falls back on that name, 上海.
it.each<[MarlundForm, string, string]>([
  [{ arrivalCityCode: 'CUZ' }, '飞机', '滁州 暂无机场，请选择火车方式出行。'],
  [
    { arrivalCityCode: 'XXX', arrivalCityNameIsATrainStation: false },
    '火车',
    '上海 暂无车站信息，请确认审批单城市是否正确',
  ],
  [{ passengerList: [{ parId: 10_001 }] }, '火车', '该审批单已没有可预订的出差人员'],
])('opens nothing for %o', async (fields, part, word) => {
  await openForm(fields)
  await book(part)
  expect(dialog()).toBe(word)
  await tap('确认')
  expect(route().name).toBe('TravelorderDetailMarlundDetail')
})

it('opens the check-in of the partner', async () => {
  await openForm()
  await tap('值机')
  expect(route()).toMatchObject({ name: 'Webview', query: { title: '值机' } })
})
