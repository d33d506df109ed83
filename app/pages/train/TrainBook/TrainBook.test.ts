/*
 * Runs the booking of a train from the contents of the stores to the order that is sent. prepare
 * starts the app and stores an order that can go through, and each test changes only what it is
 * about. openForm also opens the page, while tests that need more in the stores call prepare, fill
 * them and then open it. host.answers sets what a call returns, host.trouble makes it fail or
 * wait, and asked gives what was sent.
 */
import { expect, it } from 'vitest'
import {
  aGuest,
  aJourney,
  anIdCard,
  aPassenger,
  asked,
  aTrain,
  aTrainSeat,
  controls,
  dialog,
  dialogs,
  fill,
  goBack,
  goForward,
  host,
  isOn,
  openPage,
  passes,
  route,
  startApp,
  tap,
  text,
  texts,
  toasts,
  told,
  wait,
} from '@host/testing'
import { useApvOrderStore, useJourneyStore, usePsgStore, useTrainStore } from '@/core'
import type { CertCard } from '@/core/records/certificate'
import type { BookingPassenger } from '@/core/records/passenger'
import type { TrainParams } from '@/core/records/train'
import type { UserVO } from '@/core/records/user'
import { chosenSeats } from '../shared/trains'
import { bookingOf } from './booking'
import { validateTrainOrder } from './checks'

/**
 * The amounts differ so that a sum shows its parts. In the totals below 5 and 2 belong to each
 * ticket, 15 is added for a grab, and the 20 appears in none.
 */
const fee = {
  hasServiceFee: '1',
  serviceFee: 5,
  agentFee: 0,
  grabFee: 15,
  techService: 2,
  trainPurchaseFee: 20,
}
const card = (fields: CertCard = {}) => anIdCard({ birthDate: '1990-03-07', ...fields })
/**
 * cert changes the one card, while a certCardVOAPPs in fields would replace the whole list,
 * because fields are spread last.
 */
const traveller = (fields: BookingPassenger = {}, cert: CertCard = {}) =>
  aPassenger({ gender: 'M', email: 'zw@beichen.example', certCardVOAPPs: [card(cert)], ...fields })
/**
 * The card needs a number of its own, since two travellers with the same one are stopped by a
 * check.
 */
const colleague = () => traveller({ parId: 10_002, parChnName: '刘洋' }, { certNO: '110105199311210228' })
const guest = () => ({
  ...aGuest('李四'),
  gender: 'M',
  certCardVOAPPs: [card({ certNO: '110105197502030311' })],
})

interface Case {
  fields?: TrainParams
  travellers?: BookingPassenger[]
  userVO?: UserVO
}

/**
 * fields replace whole entries and aren't merged into them: a case that gives tickets with only
 * selectTicketModel loses the default channel.
 */
function prepare({ fields, travellers = [traveller()], userVO }: Case = {}) {
  startApp({ userVO: { bizTripSlipConfig: null, ...userVO } })
  usePsgStore().COMMIT_SELECT_PSG(travellers)
  useTrainStore().COMMIT_TRAIN_PARAMS({
    privateBook: '1',
    tickets: { selectTicketModel: '1', channel: '2', sameWayServiceFee: 2 },
    trainVO: aTrain({ trainIndex: 4 }),
    trainSeatVO: [aTrainSeat({ seatIndex: 1 })],
    trainPlusFee: [fee],
    trainAccount: { accountNo: 'zhangwei', purchaseAccountId: 1 },
    ...fields,
  })
  // Both kinds of order answer with the same number, which the tests look for in
  // pushToOrderFinish.
  host.answers.createTrainItem = host.answers.createTrainTransferItem = () => '77'
}

async function openForm(given?: Case) {
  prepare(given)
  await openPage('/train/book')
}

const one = (fields: BookingPassenger, cert?: CertCard): Case => ({ travellers: [traveller(fields, cert)] })
/**
 * 甲 is there twice on purpose: the order must name each reason once, as '甲;乙'.
 */
const against = [
  aTrainSeat({ contrpolicy: '1', contraryPolicyVOList: ['甲', '乙', '甲'], highspeetHighPrice: 500 }),
]

// Some cases hold two faults and so fix the order of the checks. A bad mobile number is told
// before a missing gender, and missing seats before a missing 12306 account.
it.each<[string, Case]>([
  ['每次预订人数必须在1至9之间', one({ isJourneyPsgDel: true })],
  [
    '火车出发前3小时内不可抢票',
    { fields: { isTicketGrab: true, trainVO: aTrain({ fromDate: '2026-01-03', fromTime: '12:59' }) } },
  ],
  ['张伟 证件未选择', one({}, { defaultCert: false })],
  ['张伟 证件号码格式为空', one({}, { certNO: '' })],
  ['张伟 证件类型无效', { ...one({}, { type: '12' }), fields: { tickets: { selectTicketModel: '0' } } }],
  ['张伟 证件号码格式有误', one({}, { certNO: '123' })],
  ['张伟 证件有效期不能为空', one({}, { type: '10' })],
  ['张伟 国籍/地区不能为空', one({}, { type: '2', expiryDate: '2030-01-01' })],
  ['张伟 手机号格式错误', one({ mobile: '1', gender: '' })],
  ['张伟 出生日期不能为空', one({}, { birthDate: '' })],
  ['张伟 性别不能为空', one({ gender: '' })],
  ['张伟 邮箱格式错误', one({ email: '' })],
  [
    '请选择2个座位',
    { travellers: [traveller(), colleague()], fields: { bookSelectSeat: ['1A'], trainAccount: null } },
  ],
  ['请关联12306账号，再进行预订', { fields: { trainAccount: null } }],
  ['请选择出差单', { fields: { isfromTravelOrderToBook: true, isRequiredTravelorder: true } }],
  ['请选择审批单', { userVO: { cfgUserLevel: '1' }, fields: { trainSeatVO: against } }],
  ['请填写违背原因', { fields: { trainSeatVO: against, contraryPolicy: { saveReasonType: 'other' } } }],
  [
    '当前行程中张伟和刘洋的证件信息相同',
    { travellers: [traveller(), traveller({ parId: 2, parChnName: '刘洋' })] },
  ],
])('stops at "%s"', async (fault, given) => {
  prepare(given)
  // The checks run without the page here. chosenSeats reads the stores, so prepare has to come
  // first.
  expect(await passes(validateTrainOrder(bookingOf(chosenSeats())))).toBe(false)
  // The list must have exactly one entry, so a check that goes on after the first fault fails the
  // test.
  expect(dialogs()).toEqual([expect.stringContaining(fault)])
})

it('lets the server refuse an employee as a guest, and a private trip that can’t be paid', async () => {
  await openForm({ travellers: [traveller(), guest()], fields: { privateBook: '2' } })
  // The same open form is tapped three times, so each refusal must leave it usable. Only the
  // answers change between the taps.
  host.answers.checkRealPar = () => [{ parName: '李四' }]
  await tap('预 订')
  expect(dialog()).toBe('乘客 李四 为当前企业的常客, 不能视为临客进行预订')
  await tap('确认')

  // Null lets the guest pass, so the next tap gets as far as the payment check, where 0 refuses
  // and 1 accepts.
  host.answers.checkRealPar = () => null
  host.answers.validateOnlinePayment = () => 0
  await tap('预 订')
  expect(dialog()).toBe('支付校验失败')
  await tap('确认')

  host.answers.validateOnlinePayment = () => 1
  await tap('预 订')
  expect(asked('createTrainItem')[0].listTrainPsg).toMatchObject([
    { isTempPsg: '0', psgParId: 10_001, birthday: '1990-03-07' },
    { isTempPsg: '1', psgParId: -1, employeeNo: '临客' },
  ])
})

it('orders once, with the chosen seats and no field that doesn’t apply', async () => {
  await openForm({
    travellers: [traveller(), colleague()],
    fields: {
      trainSeatVO: against,
      contraryPolicy: { chineseDesc: '无票' },
      bookSelectSeat: ['1B'],
      noSeat: true,
    },
  })
  // Two travellers hold two seats, so a further tap pushes out the earliest: 1A, 2A and 1F leave
  // '2A,1F'. The 1B from the store is gone as well.
  for (const name of ['1A', '2A', '1F', '严格执行']) await tap(name)
  // The second tap must not send a second order, and the list below accepts exactly one.
  await tap('预 订', { times: 2 })

  // toEqual passes over fields that are undefined but fails on any other extra one, so this is the
  // full set of what may go out. The stored noSeat isn't in it.
  expect(asked('createTrainItem')).toEqual([
    {
      ticketModel: '1',
      trainInfoIndex: 4,
      trainSeatInfoIndex: 0,
      trainSeatType: '3',
      chooseSeats: '2A,1F',
      isMust: '1',
      isDenyTravelPolicy: '1',
      contrContentCN: ['甲;乙'],
      contrContentEN: ['甲;乙'],
      contrReason: '无票',
      policyPrice: 100,
      serviceFee: 5,
      hasServiceFee: '1',
      sameWayServiceFee: 2,
      corpCode: 'beichen',
      corpId: expect.anything(),
      contactName: '张伟',
      contactEmail: 'zw@beichen.example',
      contactMobileNo: '13800010001',
      contacttel: '13800010001',
      contactParId: 10_001,
      listTrainPsg: expect.any(Array),
    },
  ])
  expect(told('pushToOrderFinish')).toEqual([['77']])
})

it('adds a transfer to a journey, with the journey’s contact and without the form’s check', async () => {
  const trainVO = { transferTrainIndex: 3, trainVOList: [aTrain(), aTrain()] }
  const trainSeatVO = [aTrainSeat({ seatIndex: 1 }), aTrainSeat({ seatIndex: 2 })]
  // An empty email stops an ordinary order, as the cases above show. This one must go out all the
  // same.
  prepare({
    ...one({ email: '' }),
    fields: { trainVO, trainSeatVO, trainPlusFee: [fee, fee], addJourney: true },
  })
  useJourneyStore().COMMIT_JOURNEY_VO(aJourney({ contactName: '陈静' }))
  useApvOrderStore().COMMIT_APVORDER({ approvalBasicInfoId: 9 })
  await openPage('/train/book')
  // 1114 is twice 557, one ticket for each leg with its fees of 5 and 2 included.
  expect(text()).toContain('总价: ¥1114.00')
  expect(text()).not.toContain('选座')
  await tap('预 订')

  const [order] = asked('createTrainTransferItem')
  // The service fee counts once for each leg: 2 × 5 = 10.
  expect(order).toMatchObject({ journeyNo: 7, contactName: '陈静', relatedApprovalNO: 9, serviceFee: 10 })
  expect(order).toMatchObject({ trainTransferInfoIndex: 3, sequenceOneSeatIndex: 1, sequenceTwoSeatIndex: 2 })
  // A transfer names its seats by leg, so the fields of a single train must be absent, even as
  // keys with undefined values.
  expect(Object.keys(order).filter((field) => /^(trainSeat|trainInfo|contacttel)/.test(field))).toEqual([])
  // An approval is stored, yet its check isn't asked for when the order joins a journey.
  expect(asked('approvalItemCheck')).toEqual([])
})

/**
 * With others at 3 the alternatives are T0 at 10:00, T1 at 11:00 and T2 at 12:00. T0 alone has
 * trainType '4', which makes it the one that the filter 只看高铁动车 hides. The pattern for fromTime
 * holds for up to ten trains.
 */
const grab = (others = 0): TrainParams => ({
  isTicketGrab: true,
  ticketGrabSeatList: [aTrainSeat()],
  tickets: {
    selectTicketModel: '1',
    channel: '2',
    trainVOList: Array.from({ length: others }, (_, index) =>
      aTrain({
        trainIndex: 10 + index,
        trainCode: `T${index}`,
        trainType: index ? '0' : '4',
        fromTime: `1${index}:00`,
      }),
    ),
  },
})

it('lets the booked train stand for a grab’s alternatives before the approval form', async () => {
  prepare({ fields: grab() })
  useApvOrderStore().COMMIT_APVORDER({ approvalBasicInfoId: 9 })
  host.answers.approvalItemCheck = () => null
  await openPage('/train/book')
  await tap('预 订')
  // 572 is 15 more than the 557 of an ordinary ticket, which is the grabFee.
  expect(asked('approvalItemCheck')).toMatchObject([
    { approvalControlTrainItem: { trainItemId: null, unitPrice: 572, trainNumber: 0, seatType: 3 } },
  ])
  // No alternative was chosen, so the list holds the booked train's own trainIndex, 4.
  expect(asked('createTrainItem')).toMatchObject([
    { grabTrainInfoIndexList: [4], grabAcceptNoSeat: '1', grabCloseTime: '2026-01-05 04:00:00' },
  ])
})

it('saves a tick that shows again after the filter was switched', async () => {
  await openForm({ fields: grab(2) })
  // T0 is ticked before the filter hides it and T1 while it is hidden. Switching the filter back
  // must show both ticks, and 确定 must save both.
  for (const name of ['备选车次', 'T0', '只看高铁动车', 'T1', '只看高铁动车', '确定']) await tap(name)
  expect(text()).toContain('T0、T1备选坐席')
})

it('gives the approval form’s check a price in whole cents', async () => {
  const third = traveller({ parId: 10_003, parChnName: '陈静' }, { certNO: '110105197502030311' })
  prepare({
    travellers: [traveller(), colleague(), third],
    fields: { trainSeatVO: [aTrainSeat({ price: '556.7' })] },
  })
  useApvOrderStore().COMMIT_APVORDER({ approvalBasicInfoId: 9 })
  host.answers.approvalItemCheck = () => null
  await openPage('/train/book')
  await tap('预 订')
  // Three tickets at 556.7 + 5 + 2 = 563.7 make 1691.1. The seat's price comes as text and has to
  // be added as a number, and binary fractions can leave a tail of digits that the rounding
  // removes.
  expect(asked('approvalItemCheck')).toMatchObject([{ approvalControlTrainItem: { unitPrice: 1691.1 } }])
})

it('takes eight other trains at most, also those that the filter hides', async () => {
  await openForm({
    fields: { ...grab(9), ticketGrabSeatList: [aTrainSeat({ seatType: '2' }), aTrainSeat()] },
  })
  await tap('备选车次')
  // There are nine trains, T0 to T8, so the ninth tick is refused with the toast and eight remain.
  for (const code of controls('checkbox')) await tap(code)
  expect(toasts()).toEqual(['备选车次最多8个'])
  for (const name of ['只看高铁动车', '从早到晚', 'T1', '确定']) await tap(name)

  // T8 was refused and T1 is unticked again, which leaves seven. T0 is hidden by the filter but
  // still saved, after the visible ones, which now run from late to early.
  expect(text()).toContain('T7、T6、T5、T4、T3、T2、T0备选坐席二等座抢票截止时间2026-01-05 14:00')
  expect(chosenSeats().trainSeatVO).toHaveLength(1)
  expect(isOn('是否接受无座')).toBe(true)
})

it('orders nothing for a user who has left during the checks', async () => {
  await openForm({ fields: { privateBook: '2' } })
  host.trouble('validateOnlinePayment', { slow: 20_000 })
  await tap('预 订')
  await goBack()
  // Longer than the 20 seconds of the slow answer, so the check has come back by now and could
  // have set off the order.
  await wait(30_000)
  expect(asked('createTrainItem')).toEqual([])
})

it('invites no second try after a time-out', async () => {
  await openForm()
  host.trouble('createTrainItem', { silent: true })
  await tap('预 订')
  // The server stays silent, so the wait must outlast the request's own time limit.
  await wait(70_000)
  expect(dialog()).toBe('未能获取操作结果，请先到订单列表确认，避免重复操作')
  await tap('确认')
  // The order may have been made in spite of the silence, so the button must go: a second tap
  // could book twice.
  expect(controls()).not.toContain('预 订')
})

it('is not offered again while its order is out', async () => {
  await openForm()
  // The order is still on its way when the user goes back and forward, so the form must not open
  // again.
  host.trouble('createTrainItem', { slow: 20_000 })
  await tap('预 订')
  await goBack()
  await goForward()
  expect(route().name).not.toBe('TrainBook')
})

it('tells of its success where an old shell shows nothing, and sends nothing more', async () => {
  await openForm()
  // Without this handler the shell can't be told of the order, so the page has to show the success
  // itself.
  delete window.webkit!.messageHandlers!.pushToOrderFinish
  await tap('预 订')
  expect(dialog()).toBe('预订成功')
  for (const name of ['确认', '预 订']) await tap(name)
  expect(asked('createTrainItem')).toHaveLength(1)
})

it('orders again after the SMS check', async () => {
  await openForm()
  host.trouble('createTrainItem', { code: 'YEE_ERROR_108' })
  await tap('预 订')
  // Called without a trouble, it lifts the former one, and the order that follows the SMS check
  // succeeds.
  host.trouble('createTrainItem')
  await fill('验证码', '123456')
  await tap('确定')
  await tap('确认')
  expect(told('pushToOrderFinish')).toEqual([['77']])
})

it('lists the reasons for a new link as plain text', async () => {
  await openForm()
  host.trouble('createTrainItem', {
    code: 'BIZ_PURCHASEACCOUNT_BUILDERROR_NEW',
    text: '1、<b>甲</b>\n2、乙\nTips：丙',
  })
  await tap('预 订')
  // The numbering is cut off the reasons, the tip stays a line of its own, and the tags show as
  // typed because the server's text isn't rendered as HTML.
  expect(texts('.custom-dialog :is(li, p)')).toEqual(['<b>甲</b>', '乙', 'Tips：丙'])
  await tap('解绑并重新绑定')
  expect(route()).toMatchObject({ name: 'Train12306Modify', query: { purchaseAccountId: '12316001' } })
})

it('asks for an account again once it is unlinked', async () => {
  await openForm()
  await tap('解绑')
  // The pattern takes either wording of the confirming button, 确定 or 确认.
  await tap(/^确[定认]$/)
  expect(toasts()).toEqual(['解绑成功'])
  expect(controls()).toEqual(expect.arrayContaining(['去绑定', '关联12306账号预订']))
})
