/** A search answer as the flight lists show it. */
import {
  hasTransfer,
  isRoundTrip,
  type Flight,
  type FlightSolution,
  type SolutionGroup,
} from '@/core/records/flight'
import { useFlightStore } from '@/core/stores/flight'
import { useLoginStore } from '@/core/stores/login'
import { isUrgentDeparture, loadAirlineLogo } from '@/data/flight'
import { airlineName } from '@/data/places'
import { minutesToHm } from '@/data/texts'
import { arraySort, nullStr, unique } from '@/data/values'
import {
  cabinName,
  crossesDay,
  discountText,
  legStopCity,
  mileageText,
  rowAirportName,
  shortAirportName,
  shownPrice,
} from './texts'

/** The cheapest fare of a group, with what the list filters and sorts by. */
export interface SolutionListRow
  extends
    FlightSolution,
    Pick<SolutionGroup, 'solutionGroupIndex' | 'fareRight' | 'enjoyFlyingProductTypeList'>,
    Pick<Flight, 'departureDate' | 'departureTime'> {
  /** The cabin types of all fares of the group. */
  cabinTypeFilter: string[]
}

/**
 * One row for each group that has fares. A trip that is searched as two one-ways loses the returns that leave before the
 * chosen outbound has landed.
 */
export function splitSolutionGroups(groups: SolutionGroup[], isFakeReturn = false) {
  const landing = isFakeReturn ? outboundLanding() : ''
  const rows = groups.flatMap((group) => {
    const row = toListRow(group)
    return row && !(landing > `${row.departureDate} ${row.departureTime}`) ? [row] : []
  })
  return byKindOfTrip(rows)
}

/** Direct flights, transfers and round trips. */
export function byKindOfTrip(rows: SolutionListRow[]) {
  const oneWay = rows.filter((row) => !isRoundTrip(row))
  return {
    owList: oneWay.filter(({ flightVOForAppList }) => flightVOForAppList.length === 1),
    tsList: oneWay.filter(({ flightVOForAppList }) => flightVOForAppList.length > 1),
    rtList: rows.filter(isRoundTrip),
  }
}

/** "YYYY-MM-DD HH:mm", which compares as a text. */
function outboundLanding() {
  const [outbound] = useFlightStore().flightParams.selSolutionGroupVOList ?? []
  const last = outbound?.solutionVOForAppList[0]?.flightVOForAppList.at(-1)
  if (last?.arrivalDate && last.arrivalTime) return `${last.arrivalDate} ${last.arrivalTime}`
  console.warn('假往返-回程 初始化机票列表失败')
  return ''
}

function toListRow(group?: SolutionGroup | null): SolutionListRow | undefined {
  const fares = arraySort([...(group?.solutionVOForAppList ?? [])], 'price')
  const [cheapest] = fares
  const first = cheapest?.flightVOForAppList?.[0]
  if (!group || !first) return undefined
  const flights = fares.flatMap(({ flightVOForAppList }) => flightVOForAppList)
  return {
    ...cheapest,
    cabinTypeFilter: unique(flights.map(({ cabinType }) => cabinType ?? '')),
    solutionGroupIndex: group.solutionGroupIndex,
    fareRight: group.fareRight,
    enjoyFlyingProductTypeList: group.enjoyFlyingProductTypeList,
    departureDate: first.departureDate,
    departureTime: first.departureTime,
  }
}

export interface FlightRow {
  /** A transfer. */
  isTs: boolean
  /** A stop on the way. */
  isSt: boolean
  isUrgent: boolean
  departureTime: string
  depAirportName: string
  costTime?: string
  transferCityName: string
  stopCityName: string
  mileage: string
  arrivalTime: string
  isCrossOneDay: boolean
  arrivalAirportName: string
  price: string | number
  discount: string
}

/** An empty record for a fare without flights. */
export function buildFlightRow(solution: FlightSolution): Partial<FlightRow> {
  const { transferVO } = solution
  const flights = solution.flightVOForAppList ?? []
  const first = flights[0]
  const last = flights.at(-1)
  if (!first || !last) return {}
  const transfer = flights.length > 1 ? transferVO : undefined
  const isTs = Boolean(transfer)
  return {
    isTs,
    isSt: Boolean(first.stopCityList?.length),
    isUrgent: isUrgentDeparture(first),
    departureTime: first.departureTime,
    depAirportName: rowAirportName(first, 'departure'),
    costTime: minutesToHm(transfer ? transfer.totalFlyTime : first.flyTime),
    transferCityName: transfer?.transferCityName ?? '',
    stopCityName: legStopCity(first),
    mileage: mileageText(isTs ? flights : [first]),
    arrivalTime: last.arrivalTime,
    isCrossOneDay: crossesDay(first, last),
    arrivalAirportName: rowAirportName(last, 'arrival'),
    price: shownPrice(solution),
    discount: discountText(solution, isTs),
  }
}

/** A view for each direction, both with the price of the whole trip. */
export function buildRoundTripRow(solution: FlightSolution) {
  const { transferVO } = solution
  const flights = solution.flightVOForAppList ?? []
  return flights.map((flight, leg) => ({
    isUrgent: leg === 0 && isUrgentDeparture(flight),
    transferCityName: (transferVO?.transferDuration && transferVO.transferCityName) || '',
    stopCityName: legStopCity(flight),
    departureTime: flight.departureTime,
    depAirportName: shortAirportName(flight, 'departure'),
    arrivalTime: flight.arrivalTime,
    isCrossOneDay: crossesDay(flight),
    arrivalAirportName: shortAirportName(flight, 'arrival'),
    price: shownPrice(solution),
    discount: discountText(flight),
    cabinName: cabinName(flight),
  }))
}

export interface AirlineRow {
  airLineSrc: string
  /** "中国国际航空CA1234" */
  airNameCode: string
  craftNameCode: string
  punctualityRate: string
  mealName: string
  /** Another airline flies; the two fields below tell which. */
  isShare: boolean
  shareAirLineSrc: string
  shareAirNameCode: string
}

/** A row for each flight. */
export function buildAirlineRows(solution?: FlightSolution | null): Promise<AirlineRow[]> {
  const showsShares = useLoginStore().userVO.corpPrefConfig?.shareFlightShow !== '0' && !hasTransfer(solution)
  return Promise.all(
    (solution?.flightVOForAppList ?? []).map(async (flight) => {
      const [own, other] = await Promise.all([
        airline(flight.airlineCode, flight.fltNo),
        showsShares && flight.codeShareAirline
          ? airline(flight.codeShareAirline, flight.codeShareFltNo)
          : undefined,
      ])
      return {
        airLineSrc: own.logo,
        airNameCode: own.name,
        craftNameCode: nullStr(flight.sizeCn) + nullStr(flight.craftCode),
        punctualityRate: flight.punctualityRate || '--',
        mealName: flight.mealName ?? '',
        isShare: Boolean(other),
        shareAirLineSrc: other?.logo ?? '',
        shareAirNameCode: other?.name ?? '',
      }
    }),
  )
}

async function airline(code: string, flightNo?: string | null) {
  // The logo comes after the table in which the name stands.
  const logo = await loadAirlineLogo(code)
  return { logo, name: airlineName(code) + code + (flightNo ?? '') }
}

/** The group of the recommended fare, with this fare alone. Government procurement goes first. */
export function findRefSolution(
  {
    refSolutionGroupVO,
    refSolutionIndexVO,
  }: Pick<SolutionGroup, 'refSolutionGroupVO' | 'refSolutionIndexVO'>,
  groups?: SolutionGroup[] | null,
): SolutionGroup | null {
  const ref = refSolutionGroupVO ?? refSolutionIndexVO
  const indexes = [
    [ref?.refGPSolutionGroupIndex, ref?.refGPSolutionIndex],
    [ref?.refSolutionGroupIndex, ref?.refSolutionIndex],
  ].find((pair) => pair.every((index) => (index ?? -1) >= 0))
  if (!indexes) return null
  const group = groups?.find(({ solutionGroupIndex }) => solutionGroupIndex === indexes[0])
  const fare = group?.solutionVOForAppList.find(({ solutionIndex }) => solutionIndex === indexes[1])
  return group && fare ? { ...group, solutionVOForAppList: [fare] } : null
}
