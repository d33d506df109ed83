import { describe, expect, it } from 'vitest'
import { useApvOrderStore, useJourneyStore, useLoginStore } from '@/core'
import type { GuaranteeCard, HotelParams, RoomRate } from '@/core/records/hotel'
import type { BookingPassenger } from '@/core/records/passenger'
import type { UserVO } from '@/core/records/user'
import {
  aGuest,
  aJourney,
  aPassenger,
  aRate,
  asked,
  dialogs,
  fillHotelQuery,
  passes,
  startApp,
} from '@host/testing'
import { currentBooking } from './booking'
import { validateHotelOrder } from './checks'
import { buildHotelOrderRequest } from './order'
import { hotelOverStandardAmount, hotelPriceRows, selfPayAmount } from './prices'
import { buildRooms, specialRequests } from './rooms'

interface Case {
  params?: HotelParams
  plan?: Partial<RoomRate>
  travellers?: BookingPassenger[]
  user?: UserVO
}

function bookingOf({ params, plan, travellers = [aPassenger()], user }: Case) {
  startApp({ userVO: user })
  const query = fillHotelQuery(params, ...travellers)
  query.hotelRatePlanVO = aRate(plan)
  buildRooms(query)
  return currentBooking(query)
}

const two = [aPassenger(), aPassenger({ parId: 2, parChnName: '李娜' })]
const dear = (...prices: number[]): Partial<RoomRate> => ({
  isConformed: '0',
  roomRates: prices.map((price) => ({ price })),
})
const guaranteed = { guaranteeAuth: 'IS_GUARANTEE', policies2: { guaranteeRule: { guaranteeType: 'FIRST' } } }
const yesterday = { checkIn: '2026-01-02' }

describe('prices', () => {
  it.each<[Case, number]>([
    [{ plan: dear(600, 400) }, 0],
    [{ plan: dear(600.1, 600.1), params: { roomCount: 3 } }, 600.6],
    [{ plan: dear(600, 600), params: { rateLimited: {} } }, 0],
    [{ plan: dear(600, 600), params: { privateBook: '2' } }, 0],
    [{ plan: { ...dear(600, 600), corpfarePriceFirst: '1' } }, 0],
    [{ plan: { isConformed: '0', price: 550 }, params: { hotelType: '3' } }, 100],
  ])('finds the excess of %j', (given, amount) =>
    expect(hotelOverStandardAmount(bookingOf(given))).toBe(amount),
  )

  it('lists nights and fees, and keeps the own share whole', () => {
    const fees = { hasServiceFee: '1', serviceFee: 30, hasAgentServiceFee: '0', agentServiceFee: 20 }
    const booking = bookingOf({
      params: { checkNights: 3 },
      plan: { ...dear(600, 500, 500), ...fees, paymentmethod: 'S' },
      user: { onlinePaymentVO: { paymentType: '1' } },
    })
    const [rows] = hotelPriceRows(booking)
    expect(rows[2]).toEqual({ name: '2026-01-07', value: '500.00', policyPrice: 33.33 })
    expect(rows[3]).toEqual({ name: '管理费', value: '30.00' })
    expect(selfPayAmount(booking)).toBe(100)
  })
})

describe('checks', () => {
  it.each<[string | undefined, Case]>([
    ['未关联审批规则，关联后重新发起预订！', { user: { corpPrefConfig: { apvForceReCheckType: '1' } } }],
    [undefined, { user: { corpPrefConfig: { apvForceReCheckType: '1' } }, travellers: [aGuest('王五')] }],
    ['李娜 未入住', { travellers: two }],
    [
      '李娜 未入住',
      { travellers: two, params: { separate: false, roomCount: 2, checkInInfo_integrate: [two[0], {}] } },
    ],
    ['房间入住人不能为空', { params: { roomCount: 2 } }],
    ['房间入住人不能为空', { params: { roomCount: 2, separate: false } }],
    ['房间1 最晚到店时间早于当前时间，请修改', { params: yesterday }],
    ['最晚到店时间早于当前时间，请修改', { params: { ...yesterday, separate: false } }],
    [
      '预订失败，预订港澳酒店需乘客英文姓名',
      { params: { cityInfo: { cityCode: 'HKG' } }, travellers: [aPassenger({ inHostName: 'ZHANG WEI' })] },
    ],
    ['张伟 手机号格式错误', { travellers: [aPassenger({ mobile: '138' })] }],
    ['张伟 邮箱格式错误', { travellers: [aPassenger({ email: 'a@b' })] }],
    ['请填写担保信息', { plan: guaranteed }],
    [undefined, { plan: guaranteed, params: { tcGuarantee: true } }],
    [
      '此房即订即保，一旦预订不可取消和修改！如需预订，请联系差旅服务商',
      { plan: { forceGuarantee: 'Y', paymentmethod: 'S' }, user: { corpConfigVO: { forceGuarantee: '1' } } },
    ],
    ['请填写违背原因', { plan: dear(600, 600) }],
  ])('says %s', async (message, given) => {
    expect(await passes(validateHotelOrder(bookingOf(given)))).toBe(!message)
    expect(dialogs()).toEqual(message ? [message] : [])
  })

  it('holds the stay against the chosen form', async () => {
    const { params } = bookingOf({ params: { cityInfo: { cityCode: 'CAN' }, totalPrice: 800 } })
    useApvOrderStore().COMMIT_APVORDER({ approvalBasicInfoId: 50_301 })
    expect(await passes(validateHotelOrder(currentBooking(params)))).toBe(false)
    expect(dialogs()).toEqual(['广州不在审批单的出差地点内'])
    expect(asked('approvalItemCheck')[0].approvalControlHotelItem).toMatchObject({
      hotelId: null,
      unitPrice: 800,
    })
  })

  it.each([
    ['S', 1],
    ['T', 0],
  ])('asks about online payment for a private rate paid by %s', async (paymentmethod, times) => {
    await passes(validateHotelOrder(bookingOf({ params: { privateBook: '2' }, plan: { paymentmethod } })))
    expect(asked('validateOnlinePayment')).toHaveLength(times)
  })
})

describe('the order', () => {
  const card = { cardNumber: '6222020000001', cardClassFlag: 'TYPE_UP' } as GuaranteeCard
  const breach = { roomCount: 2, contraryPolicy: { chineseDesc: '客户指定' } }

  it.each<[string, Case, object]>([
    [
      'is paid at the hotel',
      { params: { guaranteeInfo: card } },
      { payment: 'PAYMENT_COUNTER', paymentMode: '', guarantee: '0' },
    ],
    ['is prepaid', { plan: { paymentmethod: 'S' } }, { payment: 'PAYMENT_ADVANCED', paymentMode: 'A' }],
    ['names a nation', { plan: { selectCountryCode: { name: '日本', code: 'JP' } } }, { countryCode: 'JP' }],
    [
      'splits the excess',
      { plan: dear(600, 550), params: breach },
      {
        policyPrice: '150.00',
        isDenyTravelPolicy: '0',
        denyTravelPolicyReason: '客户指定',
        shouldSeparateOrder: '1',
      },
    ],
    [
      'keeps the excess whole',
      { plan: dear(600, 550), params: { ...breach, separate: false } },
      { policyPrice: 300, shouldSeparateOrder: '0' },
    ],
    [
      'carries the card',
      { plan: guaranteed, params: { guaranteeInfo: card } },
      {
        guarantee: '1',
        guaranteeType: 'FIRST',
        hotelCreditCardInfo: { cardNum: '6222020000001', cardType: 'TYPE_UP' },
      },
    ],
    [
      'leaves the card to the agency',
      { plan: guaranteed, params: { guaranteeInfo: card, tcGuarantee: true } },
      { guarantee: '1', hotelCreditCardInfo: undefined },
    ],
    [
      'is for an own hotel',
      {
        params: { hotelType: '3' },
        plan: {
          isConformed: '0',
          roomtypeId: 4,
          contraryPolicy: '超标',
          enterpriseRoomTypePO: { paymentType: '0' },
        },
      },
      { payment: 'PAYMENT_COUNTER', enterpriseRoomTypeVO: { roomtypeId: 4, contraryPolicy: '超标' } },
    ],
  ])('%s', (_, given, fields) => expect(buildHotelOrderRequest(bookingOf(given), 'A')).toMatchObject(fields))

  it('lists each guest with his room, its arrival and its requests', () => {
    const booking = bookingOf({ travellers: two, params: { roomCount: 2 } })
    const [first] = booking.params.checkInInfo_separate!
    first[1] = aGuest('王五')
    first.expectTime = '次日 01:00'
    first.requirement = specialRequests.filter(({ name }) => ['双床', '大床', '无烟'].includes(name))
    const order = buildHotelOrderRequest(booking, 'M')
    const wishes = {
      lateArriveTime: '0100',
      specialRequestFormat: { bedType: 'BED_KB', noSmoking: 'DEFAULT_Y' },
    }
    expect(order.guests).toMatchObject([
      { guestname: '张伟', roomSerialNumber: 1, isCheckInPerson: '1', isTempPsg: '0', ...wishes },
      { guestname: '王五', roomSerialNumber: 1, isCheckInPerson: '0', employeeNo: '临客', ...wishes },
      {
        guestname: '李娜',
        roomSerialNumber: 2,
        isCheckInPerson: '1',
        lateArriveTime: '1800',
        specialRequestFormat: undefined,
      },
    ])
    expect(order.roomPrices.map(({ roomnum }) => roomnum)).toEqual([2, 2, 2])
    expect([order.earlyArriveTime, order.corpId]).toEqual(['0100', useLoginStore().userVO.corpId])
  })

  it('joins a journey, with its contact', () => {
    const booking = bookingOf({ params: { addJourney: true } })
    useJourneyStore().COMMIT_JOURNEY_VO(
      aJourney({ contactName: '陈静', contactEmail: 'c@x.cn', bookerEmail: 'b@x.cn' }),
    )
    expect(buildHotelOrderRequest(booking, 'M')).toMatchObject({
      strokeNumber: 7,
      guestContact: { contactname: '陈静', contactemail: 'b@x.cn' },
      preBookingEmail: 'c@x.cn',
    })
  })
})
