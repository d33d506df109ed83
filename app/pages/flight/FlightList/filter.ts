/** How the flight lists filter and sort what a search has found. */
import { useFlightStore } from '@/core'
import { cabinClassName, unique } from '@/data'
import { byKindOfTrip, type SolutionListRow } from '@/services/rules/flight/rows'
import type { FilterColumn, FilterSortState } from '@/widgets/common/filterBar/state'

type Row = SolutionListRow

/** An option of the filter sheet, with the rows that it lets through. */
interface Option {
  text: string
  keeps: (row: Row) => boolean
}

export type FlightFilterState = FilterSortState<Option>
type FlightLists = ReturnType<typeof byKindOfTrip>

const hours = ['00:00', '06:00', '12:00', '18:00', '24:00']
const cabinOrder = ['Y', '0', 'W', 'C', 'F']

const column = (text: string, options: Option[]): FilterColumn<Option> => ({
  text,
  children: [
    { text: '不限', keeps: () => true },
    ...options.filter((option, i) => options.findIndex((other) => other.text === option.text) === i),
  ],
})

export function buildFlightFilterColumns({ owList, tsList, rtList }: FlightLists) {
  const rows = [...owList, ...tsList, ...rtList]
  const cabins = unique(rows.flatMap(({ cabinTypeFilter }) => cabinTypeFilter))
  return [
    column('差旅政策', [{ text: '符合政策', keeps: keepsPolicy }]),
    column(
      '舱位类型',
      cabins
        .sort((a, b) => cabinOrder.indexOf(a) - cabinOrder.indexOf(b))
        .map((code) => ({
          text: cabinClassName(code) + (code && `(${code})`),
          keeps: ({ cabinTypeFilter }) => cabinTypeFilter.includes(code),
        })),
    ),
    column(
      '航班时间',
      hours.slice(1).map((end, i) => ({
        text: `${hours[i]} - ${end}`,
        keeps: ({ departureTime }) => hours[i] <= departureTime && departureTime <= end,
      })),
    ),
    column(
      '航空公司',
      rows
        .flatMap(({ flightVOForAppList }) => flightVOForAppList)
        .map(({ airlineShortName = '', airlineCode }) => ({
          text: `${airlineShortName}(${airlineCode})`,
          keeps: ({ flightVOForAppList }) =>
            flightVOForAppList.some((flight) => flight.airlineCode === airlineCode),
        })),
    ),
    column(
      '起飞机场',
      rows.map(({ flightVOForAppList: [{ departureAirportName, departureAirport }] }) => ({
        text: `${departureAirportName}(${departureAirport})`,
        keeps: ({ flightVOForAppList }) => flightVOForAppList[0].departureAirport === departureAirport,
      })),
    ),
  ]
}

const keepsPolicy = ({ hasContraryPolicy }: Row) => hasContraryPolicy !== '1'
const isTransfer = ({ flightVOForAppList }: Row) => flightVOForAppList.length > 1
const isShared = ({ flightVOForAppList: [first] }: Row) =>
  Boolean(first.codeShareAirline || first.codeShareFltNo)

function filterRows(rows: Row[], options: FlightFilterState['options']) {
  if (!options) return rows
  const kept = options.reduce(
    (left, chosen) => unique(chosen.flatMap(({ keeps }) => left.filter(keeps))),
    rows,
  )
  return kept.filter((row) => (!options.tsFilght || isTransfer(row)) && !(options.hideShare && isShared(row)))
}

function sortRows(rows: Row[], { fromEarlyToLate, fromLowToHight }: FlightFilterState) {
  const sign = (fromEarlyToLate ?? fromLowToHight) === '2' ? -1 : 1
  return rows
    .map((row) => ({ row, key: Number(fromEarlyToLate ? row.departureTime.replace(':', '') : row.price) }))
    .sort((a, b) => sign * (a.key - b.key))
    .map(({ row }) => row)
}

/** On business the fares that break the policy come last in any order. */
export function arrangeFlights(
  { owList, tsList, rtList }: FlightLists,
  state: FlightFilterState,
): FlightLists {
  const oneWay = [...owList, ...tsList]
  const rows = sortRows(filterRows(oneWay.length ? oneWay : rtList, state.options), state)
  const isBusiness = useFlightStore().flightParams.privateBook === '1'
  return byKindOfTrip(
    isBusiness ? [...rows.filter(keepsPolicy), ...rows.filter((row) => !keepsPolicy(row))] : rows,
  )
}
