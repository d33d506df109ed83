import { findJourney, moveJourney } from '@host/server/world/order/journeys'
import { mixed } from '@host/server/world/samples/mixedJourneys'
import { orders } from '@host/server/world/samples/orders'
import {
  answerDialogs,
  asked,
  controls,
  dialog,
  dialogs,
  fill,
  goTo,
  host,
  openPage,
  pickPictures,
  pressKey,
  route,
  sheet,
  startApp,
  tap,
  text,
  texts,
  wait,
} from '@host/testing'
import { expect, it } from 'vitest'
import { paramsOf, queryJson, useApvOrderStore, useLoginStore, usePsgStore, withParams } from '@/core'

const detail = (id: unknown, others = {}) => withParams('OrderDetail', { id, ...others })
const buttons = () => texts('footer .velmora-button')
const busy = { code: 'BIZ_BUSY', text: '系统繁忙' }

/** Starts the app with these fields on the server's journey. */
function given(journeyNo: number, fields: object = {}) {
  startApp()
  return Object.assign(findJourney(host.world, journeyNo), fields)
}

it('hands a single product over with the incoming arguments, judged with its deleted items', async () => {
  given(mixed.booked).hotelItemVOList![0].hotelItemState = '0'
  await openPage(detail(mixed.booked))
  expect(text()).toContain('飞机票')
  expect(text()).not.toContain('云庭酒店')

  const visit = { id: String(orders.roundTrip), isInter: 'd', orderByOthers: '0' }
  await goTo(withParams('OrderDetail', visit))
  expect([route().name, paramsOf(route())]).toEqual(['OrderDetail-s', visit])
})

it("tells who comes from an approval that another's journey is closed, and then goes back", async () => {
  given(mixed.everything, { bookerId: 99 })
  await openPage(detail(mixed.everything, { isFromApprovalDetail: true }), { from: '/person' })
  expect(dialog()).toBe('对不起，您没有权限查看他人行程！')
  expect(text()).not.toContain('飞机票')
  await tap('确认')
  expect(route().path).toBe('/person')
})

it('asks nothing without a number, and offers to load again after a failure', async () => {
  await openPage(detail('none'))
  expect(asked('queryJourDetailWithApvHisByNo')).toEqual([])
  answerDialogs()
  host.trouble('queryJourDetailWithApvHisByNo', busy)
  await goTo(detail(mixed.everything))
  host.trouble('queryJourDetailWithApvHisByNo')
  host.trouble('queryIsCanSubmitApproval', { slow: 9000 })
  await tap('重新加载')
  expect([text().includes('飞机票'), buttons()]).toEqual([true, []])
  await wait(10_000)
  expect(buttons()).toEqual(['取消', '提交'])
})

it("opens the approval form with the travellers' right, whichever button is pressed", async () => {
  given(mixed.everything, { needApv: '1', sendApvMode: '0' })
  host.answers.queryIsCanSubmitApproval = () => [{ emergentApprove: '1' }]
  await openPage(detail(mixed.everything))
  expect(buttons()).toEqual(['取消', '紧急送审', '送审'])
  await tap('送审')
  const apvParams = { orderId: String(mixed.everything), isUrgency: true, titleText: '送审' }
  expect(paramsOf(route())).toMatchObject({ apvParams })
})

it.each([
  [undefined, false],
  ['n', false],
  ['0', true],
])(
  'has an urgent approval with the pay state %s paid first: %s',
  async (airItemPayStatus, isUrgencyCanPay) => {
    given(mixed.everything, { needApv: '1', sendApvMode: '0', airItemPayStatus })
    host.answers.queryIsCanSubmitApproval = () => [{ emergentApprove: '1' }]
    host.answers.queryOnlinePayment = () => ({ alipayMentType: '1' })
    await openPage(detail(mixed.everything))
    await tap('紧急送审')
    expect(paramsOf(route())).toMatchObject({ apvParams: { titleText: '紧急送审', isUrgencyCanPay } })
  },
)

it('opens the urgent approval of a journey whose money is on its way', async () => {
  const fields = { needApv: '1', sendApvMode: '0', airItemPayStatus: 'c', payconfirm: '1', bcConfigPO: {} }
  given(mixed.everything, fields)
  host.answers.queryIsCanSubmitApproval = () => [{ emergentApprove: '1' }]
  host.answers.queryOnlinePayment = () => ({ alipayMentType: '0' })
  await openPage(detail(mixed.everything))
  await tap('紧急送审')
  expect([route().name, controls()]).toEqual(['OrderSubmitApv', expect.arrayContaining(['确定送审'])])
})

it.each([
  ['提交', 'trainValidateTime'],
  ['添加酒店', 'queryParForAppByParIds'],
] as const)('goes no further with %s once the page is left', async (button, operation) => {
  await openPage(detail(mixed.everything))
  host.trouble(operation, { slow: 3000 })
  await tap(button)
  await goTo(detail(mixed.loneCar))
  await wait(10_000)
  expect([route().name, usePsgStore().selectPsg]).toEqual(['OrderDetail', []])
})

it('shows each leg of a domestic multi-leg trip with its flight and rules', async () => {
  given(mixed.everything).airItemVOList![0].jourType = 'MD'
  await openPage(detail(mixed.everything))
  expect(text()).toMatch(/飞机票展开 北京——广州/)
  await tap('飞机票')
  await tap('退改签、行李额规则')
  expect(dialog()).toContain('退改规定')
})

it("lists a train's stations by their numbers, with the minutes of each stop", async () => {
  given(mixed.everything)
  host.answers.passingStations = () => ({
    trainStationInfoList: [
      { stationno: '3', name: '北京南', arrtime: '10:58', starttime: '11:00', interval: '2' },
      { stationno: '12', name: '苏州北', arrtime: '15:00', starttime: '15:04', interval: '4' },
    ],
  })
  await openPage(detail(mixed.everything))
  await tap('火车票')
  await tap('列车时刻表')
  expect(texts('td').join(' ')).toBe('03 北京南 10:58 11:00 2分 12 苏州北 15:00 15:04 4分')
  expect(texts('.end td')).toContain('北京南')
})

it.each([busy, { empty: true }])('offers no urgent approval after the check %o', async (trouble) => {
  given(mixed.everything, { needApv: '1', sendApvMode: '0' })
  answerDialogs()
  host.trouble('queryIsCanSubmitApproval', trouble)
  await openPage(detail(mixed.everything))
  expect(buttons()).toEqual(['取消', '送审'])
})

it("submits nothing in the railway's night", async () => {
  await openPage(detail(mixed.everything))
  host.answers.trainValidateTime = () => false
  await tap('提交')
  expect([dialog(), route().name]).toEqual(['当日23：20至次日5：10不可进行火车票操作', 'OrderDetail'])
})

it.each([
  ['1', false, 1],
  ['1', true, 0],
  ['0', false, 1],
])('submits private tickets (open: %s, marked: %s) %i times', async (isOpen, isApproval, times) => {
  given(mixed.everything, { privateBookingType: '2', isApproval })
  useLoginStore().userVO.isOpenPrivateBooking = isOpen
  answerDialogs()
  await openPage(detail(mixed.everything))
  await tap('提交', { times: 2 })
  expect(asked('submitOrder')).toHaveLength(times)
})

it('cancels a lone car at its provider, naming the fee', async () => {
  await openPage(detail(mixed.loneCar))
  answerDialogs()
  await tap('取消')
  expect(dialogs()[1]).toContain('取消费：15.00元')
  expect([asked('cancelJourney'), text().includes('已取消')]).toEqual([[], true])
})

it('cancels a coach without a reason, and asks for configuration and urgency once a visit', async () => {
  await openPage(detail(mixed.everything))
  await tap('取消单元')
  await tap('确定')
  expect(asked('coachOrderCancel')).toMatchObject([{ journeyNo: mixed.everything, cancelReason: '' }])
  expect(text()).not.toContain('长途汽车')
  expect([asked('queryOnlinePayment').length, asked('queryIsCanSubmitApproval').length]).toEqual([1, 1])
})

it('stops grabbing a ticket at "取消" alone, and takes the label back after a failure', async () => {
  startApp()
  moveJourney(moveJourney(findJourney(host.world, mixed.inApproval), 'pass'), 'submit')
  await openPage(detail(mixed.inApproval))
  await tap('火车票')
  await tap('取消抢票')
  await tap('继续抢票')
  await tap('取消抢票')
  await pressKey('Escape')
  expect(asked('cancelRequirement')).toEqual([])

  host.trouble('cancelRequirement', busy)
  await tap('取消抢票')
  await tap('取消')
  await tap('确认')
  expect(text()).toContain('订单状态：订单已提交')
  host.trouble('cancelRequirement')
  await tap('取消抢票')
  await tap('取消')
  expect(text()).toContain('订单状态：取消抢票成功')
})

it.each([
  [mixed.everything, '1', 'cancelHotelItem', 1],
  [mixed.booked, '2', 'cancelHotelItem', 2],
  [mixed.booked, '3', 'removeHotelItem', 2],
] as const)('cancels the hotel of %i from source %s', async (journeyNo, hotelSource, operation, loads) => {
  given(journeyNo).hotelItemVOList![0].hotelSource = hotelSource
  answerDialogs()
  await openPage(detail(journeyNo))
  await tap('云庭酒店')
  await tap('取消订单', { times: 2 })
  expect(asked(operation)).toHaveLength(1)
  expect(asked('queryJourDetailWithApvHisByNo')).toHaveLength(loads)
  expect(text()).not.toContain('取消订单')
})

it('only reminds of a guarantee among several hotels', async () => {
  const { hotelItemVOList: hotels = [] } = given(mixed.twoRooms)
  hotels.push({ ...hotels[0], hotelItemId: 1 })
  await openPage(detail(mixed.twoRooms))
  await tap('确认')
  expect([dialogs().length, route().name]).toEqual([1, 'OrderDetail'])
})

it("asks for a flight's stop and for the fees of a changed ticket", async () => {
  await openPage(detail(mixed.booked))
  await tap('飞机票')
  await tap('停')
  expect(asked('queryAirBrief')).toMatchObject([{ office: '', carr: 'CZ', fltNo: '3116' }])
  expect(text()).toContain('经停：武汉')
  await tap('已改签,可退改')
  expect(sheet()).toMatch(/票号1：.*改签：\s?¥ 146\.00.*票号2：/)
})

it('adds pictures behind the stored ones, numbered among themselves', async () => {
  given(mixed.booked, { icsAttachment: '' })
  await openPage(detail(mixed.booked))
  await pickPictures('a.png', 'b.png', 'c.jpeg')
  await tap('删除附件3')
  await tap('提交附件', { times: 2 })
  expect(asked('journeyAttachFile')).toMatchObject([
    {
      attachFile: { fileName: '附件1.png', name: 'a.png' },
      attachFile1: { fileName: '附件2.jpg', name: 'c.jpeg' },
    },
  ])
  expect(text()).not.toContain('提交附件')
  expect(text()).toContain('附件3.jpg')
})

it('shows what was sent for approval, with nothing of the travellers in the address', async () => {
  given(mixed.inApproval, { icsAttachment: 'a.pdf', icsAttachment1: 'b.PNG', icsAttachment3: 'c.jpg' })
  await openPage(detail(mixed.inApproval))
  await tap('送审详情')
  expect(queryJson(route(), 'journeyVO')).not.toHaveProperty('passengerVOList')
  expect(text()).toMatch(/行业年会.*附件1\.pdf\s?附件2\.PNG$/)
  await tap('附件1.pdf')
  expect(dialog()).toBe('请使用网页版或APP浏览')
})

it("takes the journey's travellers and approval number into a hotel's flow", async () => {
  given(mixed.everything, { relatedApprovalNO: '50301' })
  await openPage(detail(mixed.everything))
  await tap('添加酒店')
  expect([route().name, useApvOrderStore().externalApvorder]).toEqual(['HotelQuery', 'W-2601018'])
  expect(usePsgStore().selectPsg).toMatchObject([{ parChnName: '张伟' }])
})

it('withdraws a journey from its approval and shows its new buttons', async () => {
  await openPage(detail(mixed.inApproval))
  await tap('撤回送审')
  await fill('撤回送审原因', '会议改期')
  await tap('确定')
  await tap('确认')
  expect(buttons()).toEqual(['取消', '送审'])
})
