/*
 * Tests the pure rules of the booking page: fee rows, policy excess, the time range of a grab, the
 * other classes on offer and what the approval form is told. Most cases build their parameters
 * with chosen, which later fields override, and call the rule directly. The grab times also need
 * startApp, which puts the clock at ten.
 */
import { expect, it } from 'vitest'
import { aTrain, aTrainSeat, startApp } from '@host/testing'
import type { ChosenSeats, TrainParams } from '@/core/records/train'
import { buildApprovalControlTrainItem } from './approvalCheck'
import { alternativeSeats, deadlineRange, isGrabAllowed } from './grab'
import { trainPrices } from './prices'

const fee = { serviceFee: 5, agentFee: 1, grabFee: 15, techService: 2, trainPurchaseFee: 20 }
const chosen = (fields: TrainParams): ChosenSeats => ({
  tickets: { selectTicketModel: '1' },
  trainVO: aTrain(),
  trainSeatVO: [aTrainSeat()],
  trainPlusFee: [fee, fee],
  ...fields,
})
/**
 * Joins name and amount into one string for a single traveller; a row without a value gives its
 * bare name.
 */
const rowsOf = (params: ChosenSeats, isRestricted = false) =>
  trainPrices(params, 1, isRestricted)
    .priceGroups.flat()
    .map(({ name, value = '' }) => name + value)

it('shows the agent’s and the platform’s fee to all but the crew', () => {
  const params = chosen({ tickets: { selectTicketModel: '0' } })
  expect(rowsOf(params)).toEqual(['成人票550', '管理费6', '技术服务费2', '优购预订20元（代购服务费）20'])
  expect(rowsOf(params, true)).toEqual(['成人票550', '管理费6'])
})

it('prices a grab by its dearest seat, whose fees go when it is unticked', () => {
  const params = chosen({
    isTicketGrab: true,
    ticketGrabSeatList: [aTrainSeat({ price: '1000' }), aTrainSeat()],
    trainGrabPlusFeeVOList: [{ ticketPrice: 1000, hasServiceFee: '1', serviceFee: 10, agentServiceFee: 8 }],
  })
  // The entry for 1000 replaces the service fee with 10, but has no hasAgentServiceFee, so its 8
  // is ignored and the agent's 1 stays: 10 + 1 = 11.
  expect(rowsOf(params).slice(0, 3)).toEqual(['成人票1000', '管理费11', '抢票费15'])
  expect(trainPrices(params, 1, false).serviceFee).toBe(10)
  // Unticking the dear seat leaves 550, which no fee entry matches, so the plain fees return: 5 +
  // 1 = 6.
  params.ticketGrabSeatList = [aTrainSeat()]
  expect(rowsOf(params).slice(0, 2)).toEqual(['成人票550', '管理费6'])
})

// The limit is 500 and there are two travellers. For 400 then 600 the sum goes -100, raised to 0,
// then 100, doubled to 200. For 600 then 450 it goes 100, then 50, doubled to 100.
it.each([
  [[400, 600], 200],
  [[600, 450], 100],
  [[600, 300], 0],
])('raises the policy sum of the prices %j to 0 after each seat', (prices, policyPrice) => {
  const trainSeatVO = prices.map((price) => aTrainSeat({ price, highspeetHighPrice: 500 }))
  expect(trainPrices(chosen({ trainSeatVO }), 2, false).policyPrice).toBe(policyPrice)
})

// A departure at 15:30 puts the limit at 12:30, one whole hour after 11:00, so the range starts
// now. At 14:59 the limit is 11:59 and no whole hour is left, so the end falls back to 11:00. At
// 12:50 just two whole hours remain, and the grab is refused.
it.each([
  ['20:00', '11:00', '17:00', true],
  ['15:30', '10:00', '12:30', true],
  ['14:59', '10:00', '11:00', true],
  ['13:00', '10:00', '11:00', true],
  ['12:50', '10:00', '10:00', false],
])('at ten, a grab for %s ends between %s and %s', (fromTime, earliest, latest, isAllowed) => {
  startApp()
  const at = (time: string) => aTrain({ fromDate: '2026-01-03', fromTime: time })
  const grab = { trainVO: at('11:00'), ticketGrabVOList: [at(fromTime)] }
  expect(deadlineRange(grab)).toEqual({ earliest: `2026-01-03 ${earliest}`, latest: `2026-01-03 ${latest}` })
  expect(isGrabAllowed(grab)).toBe(isAllowed)
})

const seats = (...types: string[]) => types.map((seatType) => aTrainSeat({ seatType }))

it('offers each other class once, with the type of the train that has it first', () => {
  const grab = {
    trainVO: aTrain({ seatList: seats('3', '2', '0') }),
    ticketGrabVOList: [aTrain({ trainType: '3', seatList: seats('9', '6', '2') })],
  }
  const offered = alternativeSeats(grab, aTrainSeat())
  // Alternatives come before the booked train, so class 2, which both have, keeps type 3. Classes
  // 3 and 9 drop out, one as the booked class and the other as the standing one.
  expect(offered.map(({ seatType, trainType }) => `${seatType}/${trainType}`)).toEqual(['6/3', '2/3', '0/0'])
})

// Class 20 ranks at 5.5, so it beats 6 but loses to 5. It is passed on as a string, the others as
// numbers. The train number is the lower of 3 and 1.
it.each([
  [['20', '3'], 3],
  [['6', '20'], '20'],
  [['20', '5'], 5],
  [[], null],
])('tells the approval form the best of the classes %j', (types, seatType) => {
  const ticketGrabVOList = [aTrain({ trainType: '3' }), aTrain({ trainType: '1' })]
  const params = chosen({ isTicketGrab: true, ticketGrabVOList, ticketGrabSeatList: seats(...types) })
  expect(buildApprovalControlTrainItem(params)).toMatchObject({ seatType, trainNumber: 1 })
})
