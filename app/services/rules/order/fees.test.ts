/*
 * Checks the totals and fee lines of journeys made from shared builders, by way of the one entry
 * point `setupTotalPrice`. A helper flattens each result into a total followed by one readable
 * string for each group, so an expectation shows names, values and counts together. Flights,
 * trains and hotels are covered, along with what must stay out of the total.
 */
import { aFlightItem, aHotelItem, aJourney, aSegment, aTrainItem } from '@host/testing'
import { expect, it } from 'vitest'
import type { JourneyVO } from '@/core/records/journey'
import type { UserVO } from '@/core/records/user'
import { setupTotalPrice, type FeeOptions } from './fees'

/**
 * A line prints as name, value, "x" and count. Nothing after the "x" means the line has no count
 * and is not part of the total.
 */
function priceOf(fields: JourneyVO, user: UserVO = {}, options?: FeeOptions) {
  const { totalPrice, totalPriceDetail } = setupTotalPrice(aJourney(fields), user, options)
  const groups = totalPriceDetail.map(({ jourTypeName, segment, name, fee }) =>
    [jourTypeName ?? segment, name, ...fee.map((line) => `${line.name}${line.value}x${line.count ?? ''}`)]
      .filter(Boolean)
      .join(' '),
  )
  return [totalPrice, ...groups]
}

// For two passengers: 500x2 + 50x2 + 0.3x2 + 30x2 = 1160.6. The delivery fee of 15 is left out.
// Adding 0.1 and 0.2 as plain floats would not give exactly 0.3.
it('adds what has a count, and only lists the delivery', () => {
  const segmentVOList = [aSegment({ segmentInsureVOList: [{ salePrice: 30, insureMaxNum: 1 }] })]
  const fees = { totalPrice: 500, fuelTax: 0, serviceFee: 0.1, agentServiceFee: 0.2 }
  const item = aFlightItem({ ...fees, segmentVOList, passengerVOList: [{}, {}] })
  expect(priceOf({ airItemVOList: [item], deliveryFee: 15 })).toEqual([
    1160.6,
    '单程 首都 → 虹桥 票价500x2 税费50x2 配送费15x 管理费0.3x2 保险费30x2',
  ])
})

// The last item stands fourth in the list but is "第2程", because only the "MD" items are counted.
it('names a flight by its kind of trip', () => {
  const airItemVOList = ['RT1', 'MD', 'RT', 'MD'].map((jourType) => aFlightItem({ jourType }))
  const headings = priceOf({ airItemVOList })
    .slice(1)
    .map((group) => String(group).split(' 票价')[0])
  expect(headings).toEqual(['往返 首都 ⇋ 虹桥', '第1程', '返程 首都 → 虹桥', '第2程'])
})

// Two tickets over two legs make one passenger, so the fares are 150 + 150. Without leg insurance
// the item's 20 is added once, giving 320; a leg's own 5 replaces it, giving 305. "0.00" is a
// truthy string but still counts as no insurance.
it.each([
  [[undefined, undefined], 320],
  [[5, undefined], 305],
  [['0.00' as never, '0.00' as never], 320],
])("counts a transfer's insurance once where its legs have %j", (insurances, total) => {
  const trainSegmentVOList = insurances.map((insurePrice) => ({ price: 150, insurePrice }))
  const item = { trainTransfer: '1', insurePrice: 20, trainSegmentVOList, passengerVOList: [{}, {}] }
  expect(priceOf({ trainItemVOList: [item] })[0]).toBe(total)
})

// Four tickets over two legs make two passengers: 100x2 + 5x2 + 50x2 = 310. The agent fee of 9 is
// skipped since its flag isn't "1", and the ticket prices of 196 and 98 are only listed.
it('prices each leg of a transfer by itself', () => {
  const trainSegmentVOList = [
    {
      sequenceNo: 1,
      fromStation: '北京西',
      price: 100,
      hasServiceFee: '1',
      serviceFee: 5,
      agentServiceFee: 9,
    },
    { sequenceNo: 2, arriveStation: '深圳北', price: 50 },
  ]
  const passengerVOList = [1, 1, 2, 2].map((trainSequenceNo) => ({
    trainSequenceNo,
    trainPrice: 98 / trainSequenceNo,
  }))
  expect(
    priceOf({ trainItemVOList: [aTrainItem({ trainTransfer: '1', trainSegmentVOList, passengerVOList })] }),
  ).toEqual([
    310,
    '第一程 北京西-深圳北 出票成功价196x 预订原票价100x2 管理费5x2',
    '第二程 北京西-深圳北 出票成功价98x 预订原票价50x2',
  ])
})

// The fares make 1100. Two passengers add 3x2 and 10x2, giving 1126; charging the purchase fee
// once gives 1116; the user of level "0" gets neither fee.
it.each<[UserVO, FeeOptions, number]>([
  [{}, {}, 1126],
  [{}, { purchaseFeeOnce: true }, 1116],
  [{ cfgUserLevel: '0' }, {}, 1100],
])("counts the railway's fees for %o with %o", (user, options, total) => {
  const fees = { channel: '2', sameWayServiceFee: 3, ticketModel: '0', trainPurchaseFee: 10 }
  expect(
    priceOf({ trainItemVOList: [aTrainItem({ ...fees, passengerVOList: [{}, {}] })] }, user, options)[0],
  ).toBe(total)
})

// Only the "CON" hotel counts: 300x2 + 8x2 = 616. The car's 99 appears nowhere, and a missing room
// count is taken as 1.
it('charges booked rooms only, and no car', () => {
  const hotelItemVOList = ['CON', 'CAN', 'FAILURE'].map((hotelBookStatus) =>
    aHotelItem({ hotelBookStatus, amount: 300, roomCount: 2, serviceFee: 8 }),
  )
  const withoutCount = aHotelItem({ amount: 300, roomCount: undefined })
  expect(priceOf({ hotelItemVOList: [withoutCount] })[0]).toBe(300)
  expect(priceOf({ hotelItemVOList, carItemVOList: [{ price: 99 }] })).toEqual([
    616,
    '上海江畔酒店 2026-01-05300x2 管理费8x2',
  ])
})
