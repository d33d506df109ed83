import { expect, it } from 'vitest'
import { openWidget, tap, texts } from '@host/testing'
import TravelOrderCard from './TravelOrderCard.vue'

const item = (...parIds: number[]) => ({
  bizTripSlipPsgVOs: parIds.map((parId) => ({ parId, name: `旅客${parId}` })),
})

it('names each kind, traveller and city once, and reports a tap', async () => {
  const journey = {
    status: '1',
    bizTripSlipTrainVOs: [item(3, 1)],
    bizTripSlipHotelVOs: null,
    bizTripSlipAirVOs: [item(2), item(1, 2)],
    takeoffCity: '上海',
    arriveCity: '北京,上海',
    takeoffTime: Date.parse('2026-05-03T00:00+08:00'),
    returnTime: '2026-05-07 00:00:00',
  }
  const card = await openWidget(TravelOrderCard, { journey })
  expect(texts('dd')).toEqual(['飞机、火车', '旅客2、旅客1、旅客3', '上海、北京', '2026-05-03/2026-05-07'])
  await tap('审批中')
  expect(card.emitted('journeyDidClick')).toEqual([[journey]])
})

it('shows no place without a departure, and no mark for an unknown state', async () => {
  await openWidget(TravelOrderCard, { journey: { status: '7', arriveCity: '北京' } })
  expect(texts('dd')[2]).toBe('')
  expect(texts('.velmora-tag')).toEqual([])
})
