/*
 * Runs `validateFlightBooking` on stores that `startFlightBooking` has filled, and compares the
 * outcome with the dialogs the user got to see. A case starts a booking, changes the stores or the
 * answers of `host`, and then validates. The booking is built anew for each validation, so a
 * change made between two of them counts in the second. The later cases also read the requests
 * that went out, to see what the server was asked about travellers, flights and costs.
 */
import { describe, expect, it, vi } from 'vitest'
import { useApvOrderStore, useFlightStore, useLoginStore, usePsgStore } from '@/core'
import type { FlightParams, LccMember } from '@/core/records/flight'
import {
  aFareGroup,
  aFlight,
  aGuest,
  aPassenger,
  aReturnFlight,
  answerDialogs,
  asked,
  dialogs,
  host,
  passes,
  startFlightBooking,
} from '@host/testing'
import { currentBooking } from './booking'
import { validateFlightBooking } from './checks'

/**
 * `currentBooking` reads the stores at each call, so this has to run after the preparations. The
 * flow ends by throwing, which `passes` turns into false.
 */
const validate = () => passes(validateFlightBooking(currentBooking()))
const user = () => useLoginStore().userVO
/**
 * Merges into the params object that the store holds, one level deep: a nested part such as
 * `deliveryInfo` is replaced as a whole.
 */
const book = (params: FlightParams) => Object.assign(useFlightStore().flightParams, params)
/**
 * Takes the place of the travellers chosen at the start; the case with one deleted traveller
 * relies on nobody else being left.
 */
const travel = (...travellers: ReturnType<typeof aPassenger>[]) => usePsgStore().COMMIT_SELECT_PSG(travellers)

/**
 * The cabin name alone sets `isLccMemberFare`; without it the member's data would not be checked.
 */
const memberFare = [aFareGroup(1, {}, aFlight({ cabinCodeName: '超惠飞(会员专享座)' }))]
/**
 * Complete data, of which a case spoils one field at a time. `givenName` holds the family name, so
 * an empty `surName` brings the message about 名.
 */
const member: LccMember = {
  agreeRule: true,
  givenName: '张',
  surName: '伟',
  identityDocID: '110105199003070211',
  phoneNumber: '13800010001',
}
/**
 * Makes the leg need a reason, and a price above the policy.
 */
const violation = { hasContraryPolicy: '1' }
/**
 * The mobile number is valid, because its rule comes before those for the email and the name and
 * would otherwise stop first.
 */
const isContact = { contact_index: 0, defaultContact: true, parChnName: '张伟', mobile: '13800010001' }

// Pairs the expected message with the change that causes it. All else stays as the start left it,
// so that no earlier rule gets in the way.
it.each<[string, prepare: () => unknown]>([
  [
    '您目前的乘客人数大于9人，不能添加机票',
    () => travel(...Array.from({ length: 10 }, (_, index) => aPassenger({ parId: index + 1 }))),
  ],
  ['请选择乘客', () => travel(aPassenger({ isJourneyPsgDel: true }))],
  ['请确认乘客信息及退改签规则，并认真阅读并同意遵守', () => book({ agreeNotice: undefined })],
  [
    '当前时间小于起飞时间, 请重新选择航班',
    () => {
      // With a departure at 08:00, 29 minutes and 59 seconds are left. `diff` cuts this to 29
      // whole minutes, and 29 < 30 stops the booking; one second earlier it would pass.
      vi.setSystemTime(new Date('2026-01-05T07:30:01+08:00'))
      user().corpConfigVO!.minpreBookTime = '30'
    },
  ],
  [
    '春秋会员注册/认证身份证号格式有误',
    () =>
      book({
        selSolutionGroupVOList: memberFare,
        lccMemberInfo: { ...member, identityDocID: '11010519900307021' },
      }),
  ],
  [
    '请填写春秋会员注册/认证名',
    () => book({ selSolutionGroupVOList: memberFare, lccMemberInfo: { ...member, surName: '' } }),
  ],
  ['张伟 证件未选择', () => travel(aPassenger({ certCardVOAPPs: [] }))],
  ['张伟 手机号格式错误', () => travel(aPassenger({ mobile: '138' }))],
  [
    '乘客 刘洋 为当前企业的常客, 不能视为临客进行预订',
    () => travel(aGuest('刘洋', host.world.people[1].certCardVOAPPs[0].certNO)),
  ],
  ['张伟 邮箱格式错误', () => (usePsgStore().contactPsg = [{ ...isContact, email: 'zhangwei' }])],
  ['请输入正确的联系人姓名', () => (usePsgStore().contactPsg = [{ ...isContact, parChnName: '' }])],
  ['请选择配送地址', () => book({ deliveryInfo: { showDelivery: true, needDelivery: true } })],
  ['请选择审批单', () => (useApvOrderStore().isRequired = true)],
  ['请选择出差单', () => book({ isRequiredTravelorder: true })],
  ['请选择审批单', () => (user().cfgUserLevel = '1')],
  ['请填写违背原因', () => book({ selSolutionGroupVOList: [aFareGroup(1, violation)] })],
  [
    '请填写违背原因',
    () =>
      book({
        selSolutionGroupVOList: [aFareGroup(1, violation)],
        contraryPolicy: { saveReasonType: 'other', content: '' },
      }),
  ],
  [
    '当前行程中张伟和刘洋的证件信息相同，请确认证件信息是否有误。',
    () => travel(aPassenger(), aPassenger({ parId: 10_002, hostName: '刘洋' })),
  ],
])('stops with "%s"', async (message, prepare) => {
  // The start fills the stores, so it has to come before the preparation, which overwrites parts
  // of them.
  startFlightBooking()
  prepare()
  expect(await validate()).toBe(false)
  // Comparing the whole list also shows that nothing else was said before or after the first
  // fault.
  expect(dialogs()).toEqual([message])
})

it('asks the server whether a private booking can be paid', async () => {
  startFlightBooking({ privateBook: '2' })
  expect(await validate()).toBe(true)
  // The first validation passes with the usual answer. Replacing it shows that the second one asks
  // again and refuses on '0'.
  host.answers.validateOnlinePayment = () => '0'
  expect(await validate()).toBe(false)
  expect(dialogs()).toEqual(['支付校验失败'])
})

it('leaves out what a journey has already when flights are added to it', async () => {
  // Without `addJourney`, both the empty contact list and the delivery without an address would
  // stop the flow, since both belong to `contactRules`.
  startFlightBooking({ addJourney: true, deliveryInfo: { showDelivery: true, needDelivery: true } })
  usePsgStore().contactPsg = []
  expect(await validate()).toBe(true)
})

describe('a doubtful booking', () => {
  // One fare with two flights, so that only the duration and the airport type differ between the
  // cases.
  const transfer = (transferDuration: number | null, flightAirportType = '1') =>
    aFareGroup(
      1,
      { flightSegType: 'TS', transferVO: { transferDuration }, flightAirportType },
      aFlight(),
      aFlight(),
    )

  // 120 is below the bound of 121, and 121 is not. An unknown duration counts as long enough,
  // while airport type '2' brings the notice even at 180 minutes.
  it.each([
    [120, '1', 1],
    [121, '1', 0],
    [null, '1', 0],
    [180, '2', 1],
  ])(
    'with a transfer of %s minutes, airports "%s", goes on after %i notices',
    async (minutes, place, notices) => {
      // Two legs with the same trouble still give one notice, as the check asks whether some fare
      // is affected.
      startFlightBooking({ selSolutionGroupVOList: [transfer(minutes, place), transfer(minutes, place)] })
      expect(await validate()).toBe(true)
      expect(dialogs().filter((text) => text.includes('中转时间不足两小时'))).toHaveLength(notices)
    },
  )

  it('in an unknown cabin is asked about where flights come first', async () => {
    startFlightBooking({ selSolutionGroupVOList: [aFareGroup(1, {}, aFlight({ cabinType: '' }))] })
    // Has the question declined if it comes up. The first validation passes because it is not
    // asked at all; the second asks it, after the setting below puts flights first, and ends.
    answerDialogs('您所选择的舱位')
    expect(await validate()).toBe(true)
    user().corpPrefConfig!.commonBookConfig = '0'
    expect(await validate()).toBe(false)
    expect(dialogs()).toEqual([expect.stringContaining('特殊舱位')])
  })

  it('without insurance is asked about once; who wants some stays', async () => {
    // Makes a new object each time, because the check sets `userTips` to '0' in the object it is
    // given.
    const insures = () => ({ userTips: '1' })
    startFlightBooking({ insures: insures() })
    // The first run ends as the user wants insurance; the second finds the question already spent
    // and goes through.
    expect([await validate(), await validate()]).toEqual([false, true])
    expect(dialogs()).toEqual(['您尚未添加出行保障，为使家人更安心，是否购买保险？'])

    // A new `userTips` of '1' brings the question back, and this time it is declined, which lets
    // the booking go on.
    book({ insures: insures() })
    answerDialogs('您尚未添加出行保障')
    expect(await validate()).toBe(true)
  })

  it('names every traveller who has the flight already', async () => {
    startFlightBooking({}, aPassenger(), aGuest('高远'), aGuest('林晓', '110105200110120328'))
    const earlier = { takeOffTime: '2026-01-05', takeOff: '北京', arrivecity: '上海', journeyNo: 7 }
    // The first record names two travellers in one comma-separated string, and the third repeats
    // one of them, who must appear once in the question. 伟 is also part of 张伟 and still has to be
    // listed separately.
    host.answers.journeyRepeatValid = () => [
      { ...earlier, parID: '10001,10002', parName: '张伟,刘洋', repeatType: '0' },
      { ...earlier, psgID: '3', parName: '伟', repeatType: '1' },
      { ...earlier, parID: '10002', parName: '刘洋', repeatType: '0' },
    ]
    answerDialogs('张伟')
    expect(await validate()).toBe(false)
    const trip = '乘客, 2026-01-05 北京-上海, 行程号(7)'
    expect(dialogs()).toEqual([
      `张伟${trip} 已预订, 刘洋${trip} 已预订, 伟${trip} 客票未使用, 是否继续预订？`,
    ])
    // Employees are sent by id, guests by name with the numbers of their certificates.
    expect(asked('journeyRepeatValid').at(-1)).toEqual([
      {
        parID: '10001',
        tempBookInfo: { 高远: ['110105197502030311'], 林晓: ['110105200110120328'] },
        takeOff: 'BJS',
        arrivecity: 'SHA',
        takeOffTime: '2026-01-05',
      },
    ])
  })
})

describe('the approval form', () => {
  // Validates with a form that the server refuses and returns the request that was sent. One
  // employee and one guest travel, so prices count twice.
  async function check(params: FlightParams) {
    startFlightBooking(params, aPassenger(), aGuest('高远'))
    useApvOrderStore().COMMIT_APVORDER({
      approvalBasicInfoId: 5,
      applyApprovalFormNo: 'SP5',
      controlItemId: 50,
    })
    // The refusal is what makes the validation fail, which proves that the server's text reaches
    // the user.
    host.answers.approvalItemCheck = () => ({ errorMsg: '超出审批单总额限制' })
    expect(await validate()).toBe(false)
    expect(dialogs().at(-1)).toBe('超出审批单总额限制')
    return asked('approvalItemCheck').at(-1)
  }

  it('is held against the travellers, the flight and all that it costs', async () => {
    // Adds 60 to the 2 × 980 = 1960 for the two travellers, so `unitPrice` is 2020.
    const insurance = { salePrice: 30, count: 2 }
    const segment = { depCityName: '', arriveCityName: '', airportInfo: 'PEKSHA', insuresData: [insurance] }
    expect(await check({ selInsures: [[segment]] })).toEqual({
      approvalBasicInfoId: 5,
      applyApprovalFormNo: 'SP5',
      parVOList: [{ parId: 10_001, chngName: '张伟' }],
      psgNameList: ['高远'],
      arriveCityList: ['SHA'],
      journeyTime: '2026-01-05',
      approvalControlAirItemList: [
        {
          airItemId: 50,
          ticketDeparture: '北京',
          ticketArrival: '上海',
          departureCity: 'BJS',
          arriveCity: 'SHA',
          departureDate: '2026-01-05',
          unitPrice: 2 * 980 + 60,
          highestCabin: 'Y',
        },
      ],
    })
  })

  it('has whole cents', async () => {
    const fare = aFareGroup(1, { price: 980.3, cnTax: 60.1, yqTax: 0, serviceFee: 0 })
    // 980.3 + 60.1 is 1040.4 for one and 2080.8 for two. Sums of such decimals can be off by a
    // tiny fraction in floating point, so the exact match needs rounding.
    const asked = await check({ selSolutionGroupVOList: [fare] })
    expect(asked).toMatchObject({ approvalControlAirItemList: [{ unitPrice: 2080.8 }] })
  })

  // For the transfer the second flight decides, so 西安 must not show up. For the round trip the
  // list has the city where the last flight lands, BJS, while the item keeps the destination SHA.
  const toXian = aFlight({ arrivalCity: 'SIA', arrivalCityName: '西安' })
  it.each([
    ['a transfer', aFareGroup(1, { flightSegType: 'TS' }, toXian, aFlight()), 'SHA'],
    ['a round trip', aFareGroup(1, { flightSegType: 'RT' }, aFlight(), aReturnFlight()), 'BJS'],
  ])('covers the place where %s goes to', async (_, trip, lastCity) =>
    expect(await check({ selSolutionGroupVOList: [trip] })).toMatchObject({
      arriveCityList: [lastCity],
      approvalControlAirItemList: [{ ticketArrival: '上海', arriveCity: 'SHA' }],
    }),
  )

  it('has the date of the first of several legs', async () => {
    // Only the date matters here: 2026-01-07 has to win over the second leg and over the flight's
    // own 2026-01-05.
    const leg = (depDate: string) => ({
      depDate,
      depCityInfo: { name: '', code: '' },
      arriveCityInfo: { name: '', code: '' },
    })
    expect(
      await check({
        internalMuiti: true,
        queryFlightType: '3',
        muitiInfo: [leg('2026-01-07'), leg('2026-01-09')],
      }),
    ).toMatchObject({ journeyTime: '2026-01-07' })
  })
})
