/*
 * Checks the filter columns and the arranging of the flight lists on five small rows. The columns
 * are built once from these rows, and `arrange` looks up options in them by their text, the way a
 * user would pick them. The expected results are lists of `solutionGroupIndex`, direct flights
 * first. Whether the booking is private or on business comes from the store, so each test starts
 * from a fresh one.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it } from 'vitest'
import { useFlightStore } from '@/core'
import type { Flight } from '@/core/records/flight'
import { byKindOfTrip, type SolutionListRow } from '@/services/rules/flight/rows'
import { startState } from '@/widgets/common/filterBar/state'
import { arrangeFlights, buildFlightFilterColumns, type FlightFilterState } from './filter'

function row(
  solutionGroupIndex: number,
  departureTime: string,
  price: number,
  fields: Partial<SolutionListRow> = {},
  ...flights: Partial<Flight>[]
) {
  // Every flight starts from these values. A row given no flights gets one, which makes it direct;
  // two make it a transfer.
  const usual = {
    airlineCode: 'CA',
    airlineShortName: '国航',
    departureAirport: 'PEK',
    departureAirportName: '首都机场',
  }
  return {
    solutionGroupIndex,
    departureTime,
    price,
    cabinTypeFilter: ['Y'],
    flightVOForAppList: (flights.length ? flights : [{}]).map((flight) => ({ ...usual, ...flight })),
    ...fields,
  } as SolutionListRow
}

/**
 * Row 1 is a shared flight, 2 breaks the policy, 4 leaves from another airport, and 5 is the only
 * transfer, with just its second flight by MU.
 */
const lists = byKindOfTrip([
  row(1, '06:00', 900, {}, { codeShareFltNo: '1' }),
  row(2, '12:00', 300, { hasContraryPolicy: '1', cabinTypeFilter: ['C', 'Y', '0'] }),
  row(3, '08:30', 500, { cabinTypeFilter: ['S', ''] }, { airlineCode: 'MU', airlineShortName: '东航' }),
  row(4, '12:00', 700, {}, { departureAirport: 'PKX', departureAirportName: '大兴机场' }),
  row(5, '07:00', 400, {}, {}, { airlineCode: 'MU', airlineShortName: '东航' }),
])
const columns = buildFlightFilterColumns(lists)

// A private booking, so that row 2 isn't moved behind the others until a test asks for business.
beforeEach(() => {
  setActivePinia(createPinia())
  useFlightStore().COMMIT_FLIGHT_PARAMS({ privateBook: '2' })
})

/** The rows that are left, direct flights before transfers, when these options are chosen. */
function arrange(texts: string[], toggles: { tsFilght?: true; hideShare?: true } = {}, order = {}) {
  // A column in which none of the texts occurs falls back to its first option, which keeps
  // everything.
  const options = columns.map(({ children: [all, ...others] }) => {
    const chosen = others.filter(({ text }) => texts.includes(text))
    return chosen.length ? chosen : [all]
  })
  // The toggles are set as named properties on the array of options itself, which is where
  // `arrangeFlights` reads them.
  const state: FlightFilterState = { ...startState, options: Object.assign(options, toggles), ...order }
  const { owList, tsList } = arrangeFlights(lists, state)
  return [...owList, ...tsList].map(({ solutionGroupIndex }) => solutionGroupIndex)
}

// Cabin codes outside `cabinOrder`, such as S, come before the economy cabin. Airlines and
// airports appear once each, although several rows share them.
it('offers what the flights have', () =>
  expect(columns.map(({ children }) => children.map(({ text }) => text))).toEqual([
    ['不限', '符合政策'],
    ['不限', '特殊舱(S)', '特殊舱', '经济舱(Y)', '超经舱(0)', '公务舱(C)'],
    ['不限', '00:00 - 06:00', '06:00 - 12:00', '12:00 - 18:00', '18:00 - 24:00'],
    ['不限', '国航(CA)', '东航(MU)'],
    ['不限', '首都机场(PEK)', '大兴机场(PKX)'],
  ]))

// Both ends of a span of hours count: row 1 at 06:00 is kept by the first two spans, and rows 2
// and 4 at 12:00 by the second and third. Options within a column widen the choice, while separate
// columns narrow it, so 12:00 - 18:00 together with PEK leaves row 2 alone.
it.each<[texts: string[], toggles: { tsFilght?: true; hideShare?: true }, left: number[]]>([
  [[], {}, [1, 3, 2, 4, 5]],
  [['符合政策'], {}, [1, 3, 4, 5]],
  [['公务舱(C)', '特殊舱'], {}, [3, 2]],
  [['00:00 - 06:00'], {}, [1]],
  [['06:00 - 12:00'], {}, [1, 3, 2, 4, 5]],
  [['06:00 - 12:00', '12:00 - 18:00'], {}, [1, 3, 2, 4, 5]],
  [['12:00 - 18:00', '首都机场(PEK)'], {}, [2]],
  [['东航(MU)'], {}, [3, 5]],
  [['东航(MU)'], { tsFilght: true }, [5]],
  [[], { hideShare: true }, [3, 2, 4, 5]],
])('keeps the flights for %o %o', (texts, toggles, left) => expect(arrange(texts, toggles)).toEqual(left))

// Row 5 stays last throughout because transfers form a list of their own. On business row 2 drops
// behind the other direct flights: by rising price 2, 3, 4, 1 becomes 3, 4, 1, 2.
it.each([
  [{ fromEarlyToLate: '2' }, [2, 4, 3, 1, 5], [4, 3, 1, 2, 5]],
  [{ fromEarlyToLate: null, fromLowToHight: '1' }, [2, 3, 4, 1, 5], [3, 4, 1, 2, 5]],
  [{ fromEarlyToLate: null, fromLowToHight: '2' }, [1, 4, 3, 2, 5], [1, 4, 3, 2, 5]],
])('sorts, and on business puts what breaks the policy last: %o', (order, privately, onBusiness) => {
  expect(arrange([], {}, order)).toEqual(privately)
  useFlightStore().COMMIT_FLIGHT_PARAMS({ privateBook: '1' })
  expect(arrange([], {}, order)).toEqual(onBusiness)
})
