/** How the flight lists filter and sort what a search has found. */
import { useFlightStore } from '@/core'
import { isBusinessBooking } from '@/core/records/booking'
import { cabinClassName, unique } from '@/data'
import { byKindOfTrip, type SolutionListRow } from '@/services/rules/flight/rows'
import { arrangeRows, column, hourColumn, type RowOption } from '@/widgets/common/filterBar/columns'
import type { FilterSortState } from '@/widgets/common/filterBar/state'

type Row = SolutionListRow

export type FlightFilterState = FilterSortState<RowOption<Row>>
type FlightLists = ReturnType<typeof byKindOfTrip>

/**
 * A code that isn't listed has index -1 and so sorts before Y, as S does.
 */
const cabinOrder = ['Y', '0', 'W', 'C', 'F']

/**
 * The options come from the rows of all three lists, so a column offers only what the search has
 * found. Each option carries the test that decides whether a row stays, and `arrangeRows` applies
 * those that are chosen.
 */
export function buildFlightFilterColumns({ owList, tsList, rtList }: FlightLists) {
  const rows = [...owList, ...tsList, ...rtList]
  const cabins = unique(rows.flatMap(({ cabinTypeFilter }) => cabinTypeFilter))
  return [
    column<Row>('差旅政策', [{ text: '符合政策', keeps: keepsPolicy }]),
    column<Row>(
      '舱位类型',
      cabins
        .sort((a, b) => cabinOrder.indexOf(a) - cabinOrder.indexOf(b))
        .map((code) => ({
          text: cabinClassName(code) + (code && `(${code})`),
          // One matching cabin is enough to keep the flight.
          keeps: ({ cabinTypeFilter }) => cabinTypeFilter.includes(code),
        })),
    ),
    hourColumn<Row>('航班时间', ({ departureTime }) => departureTime),
    column<Row>(
      '航空公司',
      rows
        .flatMap(({ flightVOForAppList }) => flightVOForAppList)
        .map(({ airlineShortName, airlineCode }) => ({
          text: `${airlineShortName ?? ''}(${airlineCode})`,
          // Any flight of the row may match, so a transfer with CA first and MU second is found
          // under both airlines.
          keeps: ({ flightVOForAppList }) =>
            flightVOForAppList.some((flight) => flight.airlineCode === airlineCode),
        })),
    ),
    column<Row>(
      '起飞机场',
      rows.map(({ flightVOForAppList: [{ departureAirportName, departureAirport }] }) => ({
        text: `${departureAirportName ?? ''}(${departureAirport})`,
        // Only the first flight counts here: the airport of a change isn't one where the trip
        // starts.
        keeps: ({ flightVOForAppList }) => flightVOForAppList[0].departureAirport === departureAirport,
      })),
    ),
  ]
}

const keepsPolicy = ({ hasContraryPolicy }: Row) => hasContraryPolicy !== '1'
const isTransfer = ({ flightVOForAppList }: Row) => flightVOForAppList.length > 1
const isShared = ({ flightVOForAppList: [first] }: Row) =>
  Boolean(first.codeShareAirline || first.codeShareFltNo)

/** On business the fares that break the policy come last in any order. */
export function arrangeFlights(
  { owList, tsList, rtList }: FlightLists,
  state: FlightFilterState,
): FlightLists {
  // Round trips are shown only when the search has brought neither direct flights nor transfers.
  const oneWay = [...owList, ...tsList]
  const { tsFilght, hideShare } = state.options ?? {}
  const toggled = (oneWay.length ? oneWay : rtList).filter(
    (row) => (!tsFilght || isTransfer(row)) && !(hideShare && isShared(row)),
  )
  // The times become plain numbers, 08:30 to 830 and 12:00 to 1200, which sort in the order of the
  // day.
  const rows = arrangeRows(toggled, state, {
    departure: ({ departureTime }) => Number(departureTime.replace(':', '')),
    price: ({ price }) => Number(price),
  })
  // Sorting has to come before this split. Both filters keep the order they are given, so each
  // part stays sorted, and `byKindOfTrip` then divides the result into lists again. The rows that
  // break the policy are thus last within their own list, not after all the others.
  const isBusiness = isBusinessBooking(useFlightStore().flightParams)
  return byKindOfTrip(
    isBusiness ? [...rows.filter(keepsPolicy), ...rows.filter((row) => !keepsPolicy(row))] : rows,
  )
}
