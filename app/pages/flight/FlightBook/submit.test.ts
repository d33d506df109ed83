/*
 * Drives submitFlightBooking from a prepared booking against a scripted host, and checks the order
 * that the server receives and how the flow ends. The order helper books successfully and hands
 * back the last request, which the first groups of tests compare with the expected fields. Tests
 * of failures and refusals start the booking themselves, because that helper insists on success.
 * Answers have to be scripted before the submit; requests, calls and dialogs are read after it.
 */
import { describe, expect, it } from 'vitest'
import { useApvOrderStore, useFlightStore, useJourneyStore, useLoginStore } from '@/core'
import type { FlightParams } from '@/core/records/flight'
import type { BookingPassenger } from '@/core/records/passenger'
import { pick } from '@/core/records/pick'
import type { FlightOrder } from '@/services/orders'
import {
  aFareGroup,
  aFlight,
  aGuest,
  aPassenger,
  aReturnFlight,
  answerDialogs,
  dialogs,
  host,
  passes,
  startFlightBooking,
} from '@host/testing'
import { submitFlightBooking } from './submit'

/** Books and gives what the server was sent for it. */
async function order(params: FlightParams = {}, passengers: BookingPassenger[] = [], prepare = () => {}) {
  startFlightBooking(params, ...passengers)
  host.answers.createJourney = () => '7'
  host.answers.createCombinationJourney = () => '8'
  host.answers.journeyRepeatValid = () => []
  // Runs once the booking exists and the answers are set, so that it can change the stores or
  // replace an answer before the submit.
  prepare()
  expect(await passes(submitFlightBooking())).toBe(true)
  // Creating the journey is the last request of a successful submit; a request added after it
  // would be returned here instead.
  return host.requests.at(-1)!.data!.requestObject as FlightOrder
}

/**
 * The expected orders below show solution indexes 10 and 20 for groups 1 and 2, so a mix-up of the
 * two kinds of index cannot pass.
 */
const chosen = [aFareGroup(1), aFareGroup(2, {}, aReturnFlight())]

// One fare that holds both flights is sent as RT1 with a single pair of indexes, while two one-way
// fares are sent as RT with a pair for each direction.
it.each<[string, FlightParams, type: string, indexes: object]>([
  ['one way', {}, 'OW', { owSolutionIndex: 10, owSolutionGroupIndex: 1 }],
  [
    'a round trip in one fare',
    {
      queryFlightType: '2',
      selSolutionGroupVOList: [aFareGroup(3, { flightSegType: 'RT' }, aFlight(), aReturnFlight())],
    },
    'RT1',
    { owSolutionIndex: 30, owSolutionGroupIndex: 3 },
  ],
  [
    'a round trip of two one-ways',
    { queryFlightType: '2', fakeRT: true, selSolutionGroupVOList: chosen },
    'RT',
    {
      rtDepSolutionIndex: 10,
      rtDepSolutionGroupIndex: 1,
      rtRtnSolutionIndex: 20,
      rtRtnSolutionGroupIndex: 2,
    },
  ],
])('orders %s', async (_, params, flightType, indexes) => {
  const sent = await order(params)
  expect(sent).toMatchObject({ flightType, ...indexes, orderType: 0 })
  // toMatchObject lets extra fields through, so the names ending in "Index" are compared as a full
  // set. An "ow" index left beside the "rt" ones would fail here.
  expect(
    Object.keys(sent)
      .filter((name) => name.endsWith('Index'))
      .sort(),
  ).toEqual(Object.keys(indexes).sort())
})

it('orders each of several legs with its own flight', async () => {
  // internalMuiti alone selects the combined order, which goes to createCombinationJourney;
  // sequenceOd counts its legs from 0.
  const params = { queryFlightType: '3', internalMuiti: true, selSolutionGroupVOList: chosen }
  expect(await order(params)).toMatchObject({
    multiOd: true,
    airParamList: [
      { flightType: 'MD', sequenceOd: 0, owSolutionIndex: 10, owSolutionGroupIndex: 1 },
      { flightType: 'MD', sequenceOd: 1, owSolutionIndex: 20, owSolutionGroupIndex: 2 },
    ],
  })
})

it('sends the travellers with their certificate for every flight', async () => {
  // Field names change on the way out: type becomes certType, certNO becomes certNo and expiryDate
  // becomes expireDate.
  const passport = {
    type: '2',
    certName: '护照',
    certNO: 'E1',
    certId: 4,
    nation: 'CN',
    supplier: 'CN',
    expiryDate: '2031-05-20',
    birthDate: '1990-03-07',
    defaultCert: true,
  }
  const travellers = [
    aPassenger({
      engsName_edit: 'ZHANG',
      enggName_edit: 'WEI',
      gender: 'M',
      employeeNo: 'B1001',
      corpName: '北辰科技有限公司',
      corpCode: 'beichen',
      certCardVOAPPs: [passport],
    }),
    aGuest('高远'),
  ]
  // Both flights sit in one fare, so certMap needs two entries for a traveller, not one for the
  // fare.
  const fare = {
    queryFlightType: '2',
    selSolutionGroupVOList: [aFareGroup(3, {}, aFlight(), aReturnFlight())],
  }
  const [first, second] = (await order(fare, travellers)).psgparVOList
  // The code CN is expected in two forms: bare in holderNationality and issueCountry, and as this
  // full record in nationality and certCountryInfo.
  const china = { countryCode: 'CN', countryChnqName: '中国', countryEnqgName: 'China' }
  const certificate = {
    certName: '护照',
    certType: '2',
    certNo: 'E1',
    certId: 4,
    gender: 'M',
    expireDate: '2031-05-20',
    birthDate: '1990-03-07',
    holderNationality: 'CN',
    nationality: china,
    issueCountry: 'CN',
    certCountryInfo: china,
  }
  expect(first).toMatchObject({ hostName: 'ZHANG/WEI', isTempPsg: '0', employeeNo: 'B1001' })
  // Keys are the flight number and the departure day, as in MU5101/05Jan26; the same certificate
  // is repeated under both.
  expect(first.certMap).toEqual({ 'MU5101/05Jan26': certificate, 'MU5102/08Jan26': certificate })
  expect(second).toMatchObject({
    hostName: '高远',
    isTempPsg: '1',
    employeeNo: '临客',
    corpCode: 'beichen',
  })
  // A guest's identity card goes out with these four fields alone, and its certId is sent as -1
  // rather than left out.
  expect(second.certMap['MU5101/05Jan26']).toEqual({
    certName: '身份证',
    certType: '1',
    certNo: '110105197502030311',
    certId: -1,
  })
})

describe('what only some bookings have', () => {
  const optional = [
    'contrReason',
    'policyPrice',
    'serviceCodeId',
    'deliveryFee',
    'journeyExtensionVO',
    'memberInfoVipVO',
    'relatedApprovalNO',
    'relatedTripSlipNo',
    'marlundApprovalFormNo',
    'journeyNo',
  ]
  it('is absent from the others', async () => {
    // A reason and a policy price are present in the params, yet neither may be sent: they go with
    // a fare whose hasContraryPolicy is "1", as in the first row of the table below.
    const sent = await order({ contraryPolicy: { chineseDesc: '客户指定' }, policyPrice: 80 })
    // Looks for the key and not for its value, so a field that is present but undefined counts as
    // sent.
    expect(optional.filter((name) => name in sent)).toEqual([])
  })

  // agreeRule has no place in the expected memberInfoVipVO, and the exact comparison would notice
  // it there.
  const member = {
    agreeRule: true,
    givenName: '张',
    surName: '伟',
    identityDocID: '110105199003070211',
    phoneNumber: '13800010001',
  }
  // Called without names it gives a segment with no insurance chosen, which the order has to leave
  // out.
  const insured = (airportInfo: string, ...names: string[]) => ({
    depCityName: '',
    arriveCityName: '',
    airportInfo,
    insuresData: names.map((name) => ({
      name,
      infoId: 1,
      configId: 2,
      count: 2,
      insureMaxNum: 5,
      insuranceUrl: '-',
    })),
  })

  // With saveReasonType "other" the typed content is sent in place of the description. The segment
  // PEKXIY has no insurance and so gets no key in the map. When adding to a journey, the contact
  // comes from that journey, 陈静, even though the delivery form names 张伟. Rows whose data lives in
  // another store fill it through the last element.
  it.each<[string, FlightParams, expected: object, prepare?: () => void]>([
    [
      'a reason',
      {
        selSolutionGroupVOList: [aFareGroup(1, { hasContraryPolicy: '1' })],
        contraryPolicy: { chineseDesc: '其他', saveReasonType: 'other', content: '改期' },
        policyPrice: 80,
      },
      { contrReason: '改期', policyPrice: 80 },
    ],
    [
      'a member',
      {
        selSolutionGroupVOList: [aFareGroup(1, {}, aFlight({ cabinCodeName: '超惠飞(会员专享座)' }))],
        lccMemberInfo: member,
      },
      {
        memberInfoVipVO: {
          surname: '张',
          givenName: '伟',
          identityDocTypeCode: '1',
          identityDocID: '110105199003070211',
          phoneNumber: '13800010001',
        },
      },
    ],
    [
      'a voucher by post',
      {
        deliveryInfo: {
          showDelivery: true,
          needDelivery: true,
          deliveryFee: 15,
          contactName: '张伟',
          contactTel: '138',
          provinceName: '北京市',
          cityName: '北京市',
          areaName: '朝阳区',
          detailAddress: '望京东路8号',
        },
      },
      {
        deliveryFee: 15,
        journeyExtensionVO: {
          contactName: '张伟',
          contactTel: '138',
          deliveryFlag: '0',
          deliveryType: '1',
          deliveryAddress: '北京市 北京市 朝阳区 望京东路8号',
        },
      },
    ],
    [
      'insurance',
      { selInsures: [[insured('PEKXIY'), insured('XIYSHA', '意外险', '延误险')]] },
      {
        segmentInsureListMap: {
          XIYSHA: ['意外险', '延误险'].map((name) => ({
            name,
            insureInfoId: 1,
            insureConfigId: 2,
            copyNum: 2,
            insureMaxNum: 2,
          })),
        },
      },
    ],
    [
      'an approval form and a travel order',
      { travelOrderId: 3, travelOrderItemId: 30 },
      {
        relatedApprovalNO: 50_301,
        relatedApprovalUnitNO: 9,
        relatedTripSlipNo: 3,
        relatedTripSlipAirUnitNo: 30,
      },
      () => useApvOrderStore().COMMIT_APVORDER({ approvalBasicInfoId: 50_301, controlItemId: 9 }),
    ],
    [
      'a journey that it adds to',
      { addJourney: true, deliveryInfo: { showDelivery: true, needDelivery: true, contactName: '张伟' } },
      { journeyNo: 5, contactName: '陈静', contactMobileNo: '139' },
      () => useJourneyStore().COMMIT_JOURNEY_VO({ journeyNo: 5, contactName: '陈静', contactMobile: '139' }),
    ],
  ])('is sent with %s', async (_, params, expected, prepare) => {
    const sent = await order(params, [], prepare)
    // Other fields of the order are ignored, but what is picked must match exactly, nested objects
    // included.
    expect(pick(sent, Object.keys(expected) as (keyof FlightOrder)[])).toEqual(expected)
  })
})

describe('the end', () => {
  it('hands the journey number to the shell and closes the booking', async () => {
    startFlightBooking()
    host.answers.createJourney = () => '2601050011'
    expect(await passes(submitFlightBooking())).toBe(true)
    // The whole list of calls is compared, so the shell must be called once, with the number just
    // as the server gave it.
    expect(host.calls).toEqual([{ name: 'pushToOrderFinish', args: ['2601050011'] }])
    expect(useFlightStore().flightParams).toEqual({})
  })

  // The first two codes have a text of their own and the others show the server's. The single
  // expected dialog also proves that the server's text does not follow the special one.
  it.each([
    ['BIZ_JOUR_CREATE_CHECKPRICEANDCABIN_FAIL', '航班可能有变, 请您重新查询！'],
    ['BIZ_JOUR_CQH_CREATE_ORDER_ERROR', '会员信息有误，请重新确认会员信息后再次提交或者选择其他舱位'],
    ['BIZ_GPACCOUNT_CONFIG_NOT_EXISTS', '服务器的说明'],
    ['BIZ_OTHER', '服务器的说明'],
  ])('after %s says one thing and keeps the form', async (code, message) => {
    startFlightBooking()
    host.trouble('createJourney', { code, text: '服务器的说明' })
    expect(await passes(submitFlightBooking())).toBe(false)
    expect(dialogs()).toEqual([message])
    // Success empties the flight params; a failure must leave them, so that the user can submit
    // again.
    expect(useFlightStore().flightParams.agreeNotice).toBe(true)
  })

  // An amount of 0 asks nothing. With 120 the question appears, and refusing it ends the flow
  // before the journey is created.
  it.each([
    [0, '-', true, 0],
    [120, '-', true, 1],
    [120, '您本次差旅', false, 1],
  ])('with a supplement of %i and "%s" refused', async (usedSuppAmount, refused, isBooked, questions) => {
    startFlightBooking({ marlundApprovalFormNo: 'M1' })
    // confirmSupplement asks for the amount when the user is restricted and there is an approval
    // form number; this line and the one above supply both.
    useLoginStore().userVO.cfgUserLevel = '0'
    host.answers.suppAmountForCreateJourney = () => ({ usedSuppAmount })
    host.answers.createJourney = () => '7'
    answerDialogs(refused)
    expect(await passes(submitFlightBooking())).toBe(isBooked)
    expect(dialogs()).toHaveLength(questions)
    const [supplement, journey] = host.requests.slice(-2).map(({ data }) => data!.requestObject)
    // The amount has to be worked out for the very order that is then placed. After a refusal no
    // journey was requested, so the last two requests are not this pair.
    if (isBooked) expect(supplement).toEqual(journey)
  })
})
