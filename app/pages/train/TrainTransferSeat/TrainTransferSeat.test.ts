/*
 * Tests the seats of a journey with one transfer, from the preset seat to the record that the
 * booking form receives. The table calls the seat functions directly; the other cases open the
 * page on a prepared train record and tap through it. They then look at the route, the calls that
 * were asked of the host and what is left in the store.
 */
import { expect, it } from 'vitest'
import {
  aPassenger,
  asked,
  aTrain,
  aTrainSeat,
  host,
  isDisabled,
  openPage,
  route,
  startApp,
  tap,
  text,
} from '@host/testing'
import { usePsgStore, useTrainStore } from '@/core'
import type { TrainSeat } from '@/core/records/train'
import { cheapestSeat, offeredSeats } from './seats'

const seat = (seatType: string, price: string, leftNumber = 9) => aTrainSeat({ seatType, price, leftNumber })

// The prices are those expected for two travellers. 100.5 and 100 both truncate to 100, so the
// earlier seat stays. Type 9 is passed over unless it leads the list, and a single ticket is too
// few for two.
it.each<[string, TrainSeat[], string | undefined]>([
  ['the cheapest', [seat('2', '200'), seat('3', '123.0')], '123'],
  ['the earlier of equal whole prices', [seat('2', '100.5'), seat('3', '100')], '100.5'],
  ['no standing ticket behind a seat', [seat('6', '200'), seat('9', '90')], '200'],
  ['a standing ticket that comes first', [seat('9', '90'), seat('6', '200')], '90'],
  ['nothing with too few tickets', [seat('3', '100', 1)], undefined],
])('presets %s', (_, seatList, price) => {
  expect(cheapestSeat(offeredSeats({ seatList }, 2))?.price).toBe(price)
})

function openSeats(secondLeg: TrainSeat[]) {
  startApp()
  usePsgStore().COMMIT_SELECT_PSG([aPassenger()])
  // Only the second leg takes its seats from the caller; the first keeps those of aTrain, which is
  // where the price 550 below comes from.
  const trainVOList = [aTrain({ sequence: 1 }), aTrain({ sequence: 2, costDays: '1', seatList: secondLeg })]
  useTrainStore().COMMIT_TRAIN_PARAMS({
    isTicketGrab: true,
    tickets: { channel: '2', sameWayServiceFee: 2 },
    trainVO: { transferStation: '南京南-南京', transferStopTime: '1:05', trainVOList },
  })
  return openPage('/train/transferSeat')
}

it('hands both seats and their fees to the form', async () => {
  await openSeats([seat('3', '100'), aTrainSeat({ seatTypeDes: '一等座', price: '900' })])
  expect(text()).toMatch(/\+1.*异站换乘1时5分/)
  await tap('一等座')
  await tap('预订', { times: 2 })
  expect(route().name).toBe('TrainBook')
  expect(asked('queryTrainServiceFee').map(({ ticketPrice }) => ticketPrice)).toEqual(['550', '900'])
  expect(useTrainStore().trainParams).toMatchObject({
    isTicketGrab: false,
    tickets: { selectTicketModel: '1' },
    trainPlusFee: [{ serviceFee: 5 }, { serviceFee: 10, techService: 2, grabFee: 0 }],
  })
})

it('keeps no fees of an earlier choice when the new ones fail', async () => {
  await openSeats([seat('3', '100')])
  // The old list has to be there first: undefined afterwards then proves that it was removed
  // before the failing fee call.
  useTrainStore().trainParams.trainPlusFee = []
  host.trouble('queryTrainAgentFee', { code: 'BUSY' })
  await tap('预订')
  expect(useTrainStore().trainParams.trainPlusFee).toBeUndefined()
})

it('books nothing while a leg has no seat', async () => {
  // With 0 tickets for one traveller the second leg's only seat is disabled, so nothing is preset
  // there.
  await openSeats([seat('3', '100', 0)])
  await tap('预订')
  expect(isDisabled('预订')).toBe(true)
  expect(asked('trainValidateTime')).toEqual([])
})
