import { expect, it } from 'vitest'
import { useApvOrderStore, usePsgStore } from '@/core'
import type { HotelParams, RoomRate } from '@/core/records/hotel'
import type { BookingPassenger } from '@/core/records/passenger'
import {
  aGuest,
  aPassenger,
  aRate,
  asked,
  controls,
  dialog,
  fill,
  fillHotelQuery,
  goBack,
  goForward,
  host,
  isDisabled,
  openPage,
  route,
  startApp,
  tap,
  text,
  toasts,
  told,
  valueOf,
  wait,
} from '@host/testing'
import { blankCard } from '../HotelGuarantee/card'

async function open(
  params: HotelParams = {},
  plan: Partial<RoomRate> = {},
  travellers = [aPassenger({ costCenter: '研发' })],
) {
  startApp()
  const query = fillHotelQuery(params, ...travellers)
  query.hotelRatePlanVO = aRate(plan)
  useApvOrderStore().COMMIT_APVORDER({ approvalBasicInfoId: 50_301, updateHotelPassengerFlag: '1' })
  host.answers.bookHotel = () => ({ journeyNo: 7 })
  await openPage('/hotel/hotelBook')
  return query
}

const two = () => [aPassenger(), aPassenger({ parId: 2, parChnName: '李娜' })]
const names = (slots: BookingPassenger[] = []) => slots.map(({ parChnName }) => parChnName)

it('orders once for each press after the agreement, and again only after a failure', async () => {
  await open()
  await tap('预订')
  expect([asked('bookHotel'), dialog()]).toEqual([[], undefined])

  await tap('我已阅读')
  host.trouble('bookHotel', { code: 'BIZ_BUSY', text: '系统繁忙' })
  await tap('预订', { times: 2 })
  await tap('确')
  expect(asked('bookHotel')).toHaveLength(1)

  host.trouble('bookHotel')
  await tap('预订', { times: 2 })
  expect(asked('bookHotel')).toHaveLength(2)
  expect(told('pushToOrderFinish')).toEqual([[7]])
})

it('asks before it orders a room that is guaranteed at once, and not from the balance for a private stay', async () => {
  await open({ privateBook: '2' }, { forceGuarantee: 'y', paymentmethod: 'S' })
  await tap('我已阅读')
  expect(isDisabled('余额预订')).toBe(true)
  await tap('手工预订')
  await tap('取消')
  expect(asked('bookHotel')).toEqual([])
  await tap('手工预订')
  await tap('确')
  expect(asked('bookHotel')).toMatchObject([{ paymentMode: 'M' }])
})

it('wants a guarantee as rooms come and go', async () => {
  const guaranteeRule = { method: 'Room', rooms: [{ count: 2 }] }
  const query = await open({}, { guaranteeAuth: 'MAYBE_GUARANTEE', policies2: { guaranteeRule } })
  expect(text()).not.toContain('酒店担保')
  await tap('添加房间')
  expect(text()).toContain('酒店担保')
  await tap('是否拆单')
  await tap('删除房间2')
  expect(text()).not.toContain('酒店担保')
  expect([query.separate, query.checkInInfo_integrate?.expectTime]).toEqual([true, '18:00'])
})

it('wants a guarantee by the arrival of the list that counts', async () => {
  const guaranteeRule = { method: 'Arrival', arrivals: [{ holdTime: '1900' }] }
  await open({ roomCount: 2 }, { guaranteeAuth: 'MAYBE_GUARANTEE', policies2: { guaranteeRule } }, two())
  await tap('预计到店', { nth: 1 })
  await tap('20:00')
  await tap('确认')
  expect(text()).toContain('酒店担保')
  await tap('是否拆单')
  expect(text()).not.toContain('酒店担保')
})

it('exchanges two guests in one list and leaves the other alone', async () => {
  const query = await open({ roomCount: 2 }, {}, two())
  await tap('更换')
  await tap('张伟')
  await tap('确认')
  expect(query.checkInInfo_separate?.map(names)).toEqual([
    ['张伟', undefined],
    ['李娜', undefined],
  ])
  await tap('更换')
  await tap('李娜')
  await tap('确认')
  expect(query.checkInInfo_separate?.map(names)).toEqual([
    ['李娜', undefined],
    ['张伟', undefined],
  ])
  expect(names(query.checkInInfo_integrate)).toEqual(['张伟', '李娜'])
})

it('has the places of the rate that is chosen now, and hides a guest without losing him', async () => {
  const query = await open({}, { maxGuestNum: 1 }, [...two(), aGuest('王五')])
  async function bookAtRateFor(maxGuestNum: number) {
    await goBack()
    query.hotelRatePlanVO = aRate({ maxGuestNum })
    await goForward()
    await tap('我已阅读')
    await tap('预订')
  }
  await bookAtRateFor(3)
  await tap('确认')
  for (const name of ['李娜', '王五']) for (const button of ['请选择同住人', name, '确认']) await tap(button)
  await bookAtRateFor(2)
  expect(dialog()).toBe('王五 未入住')
  await tap('确认')
  expect(text()).not.toContain('王五')
  await bookAtRateFor(3)
  expect(asked('bookHotel')[0].guests).toMatchObject([{}, { guestname: '李娜' }, { guestname: '王五' }])
})

it('takes three requests at most, or none in particular', async () => {
  await open()
  await tap('特殊要求')
  for (const request of ['不限', '高层', '无烟', '加早', '大床', '高层']) await tap(request)
  await tap('确认')
  expect(toasts()).toEqual(['特殊要求最多支持3项'])
  await tap('特殊要求')
  await tap('不限')
  await tap('取消')
  expect(controls()).toContain('特殊要求无烟,加早')
})

it('adds guests, and keeps what was corrected in an earlier one', async () => {
  async function add(name: string) {
    await tap('更换', { nth: 1 })
    await tap('添加入住人/同住人')
    await fill('姓名', name)
    await fill('手机', '13900000001')
    await tap('保 存')
  }
  const query = await open()
  await add('王五')
  await tap('请选择同住人')
  await tap('王五')
  await tap('确认')
  await tap('王五')
  await fill('手机', '13900000002')
  await tap('保 存')
  await add('赵六')
  expect(usePsgStore().selectPsg.slice(1)).toMatchObject([
    { parChnName: '王五', mobile: '13900000002' },
    {
      parChnName: '赵六',
      costCenter: '研发',
      certCardVOAPPs: [{ type: '1', certNO: '', defaultCert: true }],
    },
  ])
  expect(query.checkInInfo_separate?.[0][1].mobile).toBe('13900000002')
  expect(asked('hotelOrderCache')).toHaveLength(1)

  await add('王五')
  expect(dialog()).toBe('已存在相同姓名的旅客，请修改姓名')
})

it('corrects a guest who has no number, and keeps his papers out of the address', async () => {
  const guests = ['王五', '赵六'].map((name) => ({ ...aGuest(name), psgParId: 0, seqId: 0 }))
  await open({ roomCount: 2 }, {}, guests)
  await tap('赵六')
  expect(route().fullPath).not.toMatch(/110105/)
  await fill('手机', '13900000002')
  await tap('保 存')
  await tap('我已阅读')
  await tap('预订')
  expect(asked('bookHotel')[0].guests).toMatchObject([
    { guestname: '王五', guestmobile: aPassenger().mobile },
    { guestname: '赵六', guestmobile: '13900000002', certNo: '110105197502030311' },
  ])
})

it.each([
  [undefined, 'I18N'],
  [true, undefined],
])(
  'takes no card with isInternational %s for a guarantee of the mode %s',
  async (isInternational, guaranteeMode) => {
    const guaranteeInfo = { ...blankCard(), cardNumber: '6222020000000001', isInternational }
    await open({ guaranteeInfo }, { guaranteeAuth: 'IS_GUARANTEE', guaranteeMode })
    await tap('我已阅读')
    await tap('预订')
    expect(dialog()).toBe('请填写担保信息')
    await tap('确')
    await tap(/酒店担保\s*必填/)
    expect(valueOf('卡号')).toBe('')
  },
)

it('takes the card that was entered for an international guarantee', async () => {
  await open({}, { guaranteeAuth: 'IS_GUARANTEE', guaranteeMode: 'I18N' })
  await tap('酒店担保')
  await fill('卡号', '4000000000000002')
  await fill('持卡人姓名', 'ZHANG/WEI')
  await fill('证件编号', 'E1234567')
  await tap('完成')
  await tap('我已阅读')
  await tap('预订')
  expect(asked('bookHotel')).toMatchObject([{ hotelCreditCardInfo: { cardNum: '4000000000000002' } }])
})

it('orders an own hotel room by room, whatever was chosen at another', async () => {
  await open({ hotelType: '3', roomCount: 2, separate: false }, {}, two())
  expect(text()).toContain('房间2')
})

it('orders nothing before it knows who guarantees', async () => {
  startApp()
  fillHotelQuery().hotelRatePlanVO = aRate()
  host.trouble('hotelOrderCache', { slow: 9000 })
  await openPage('/hotel/hotelBook')
  await tap('我已阅读')
  expect(isDisabled('预订')).toBe(true)
  await wait(9000)
  expect(isDisabled('预订')).toBe(false)
})
