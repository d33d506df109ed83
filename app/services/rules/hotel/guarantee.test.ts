/*
 * Runs the guarantee decision over a table of rate plans and bookings. Each row lays its plan and
 * parameters over a common query, and the function then reads that query by itself. The arrival
 * times go through the same clock as on the booking page.
 */
import { expect, it } from 'vitest'
import type { GuaranteeRule, HotelParams, RoomRate } from '@/core/records/hotel'
import { aRate, fillHotelQuery, startApp } from '@host/testing'
import { needsHotelGuarantee } from './guarantee'

/**
 * The slots of an order are a list that also bears the time as a property, hence the assignment to
 * an array.
 */
const at = (expectTime: string) => Object.assign([], { expectTime })
const arriving = (...times: string[]): HotelParams => ({
  separate: true,
  checkInInfo_separate: times.map(at),
})
/**
 * With this value the rule decides; the others settle the matter without it.
 */
const by = (guaranteeRule: GuaranteeRule) => ({
  guaranteeAuth: 'MAYBE_GUARANTEE',
  policies2: { guaranteeRule },
})
const heldUntilSix = by({ method: 'Arrival', arrivals: [{ holdTime: '1800' }] })

// The two rows on nights fit a stay of two: it reaches the smaller of 5 and 2, but not 3, whatever
// the number of rooms.
it.each<[what: string, plan: Partial<RoomRate>, params: HotelParams, isNeeded: boolean]>([
  ['always', { guaranteeAuth: 'IS_GUARANTEE' }, {}, true],
  ['prepaid', { guaranteeAuth: 'IS_GUARANTEE', paymentmethod: 'S' }, {}, false],
  ['an unknown kind', { guaranteeAuth: 'OTHER' }, {}, false],
  ['no method', by({ method: null }), {}, false],
  ['one method of several', by({ method: 'Other,Always' }), {}, true],
  ['early', heldUntilSix, arriving('17:00'), false],
  ['at the hold time', heldUntilSix, arriving('18:00'), true],
  [
    'at the hold time of the lenient supplier',
    { ...heldUntilSix, vendorCode: 'YLONG' },
    arriving('18:00'),
    false,
  ],
  ['the second room after midnight', heldUntilSix, arriving('17:00', '次日 01:00'), true],
  [
    'one order, by its own time',
    heldUntilSix,
    { ...arriving('20:00'), separate: false, checkInInfo_integrate: at('17:00') },
    false,
  ],
  ['enough nights', by({ method: 'Stay', stays: [{ day: '5' }, { day: '2' }] }), {}, true],
  ['many rooms for few nights', by({ method: 'Stay', stays: [{ day: 3 }] }), { roomCount: 4 }, false],
  ['few rooms', by({ method: 'Room', rooms: [{ count: 2 }] }), {}, false],
  ['enough rooms', by({ method: 'Room', rooms: [{ count: 2 }] }), { roomCount: 2 }, true],
  ['in advance', by({ method: 'Advance', advances: [{ day: 0 }] }), { checkIn: '2026-01-03' }, true],
])('%s', (_, plan, params, isNeeded) => {
  startApp()
  // A row without times arrives at noon, before the hold time; its own parameters come later in
  // the spread and win.
  fillHotelQuery({ ...arriving('12:00'), ...params, hotelRatePlanVO: aRate(plan) })
  expect(needsHotelGuarantee()).toBe(isNeeded)
})
