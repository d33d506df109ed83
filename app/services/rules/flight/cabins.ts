/** The fares of one flight as the cabin page offers them. */
import { isBusinessBooking } from '@/core/records/booking'
import type { EnjoyFlyingPrice, FareRight, FlightSolution, SolutionGroup } from '@/core/records/flight'
import { useFlightStore } from '@/core/stores/flight'
import { arraySort } from '@/data/values'
import {
  cabinName,
  discountText,
  legSignText,
  shownPrice,
  solutionProtocolTag,
  type FlightTag,
} from './texts'

/** All special cabins share the last tab. */
const cabinTabs = ['Y', '0', 'C', 'F', 'W', '']

/** The tabs that the fares of a flight belong to. */
const tabsOf = ({ flightVOForAppList }: FlightSolution) =>
  flightVOForAppList.map(({ cabinType }) => cabinTabs.find((tab) => tab === cabinType) ?? '')

export function sortedCabinTypes(group: SolutionGroup) {
  const offered = new Set((group.solutionVOForAppList ?? []).flatMap(tabsOf))
  return cabinTabs.filter((tab) => offered.has(tab))
}

const premiumFares = (group: SolutionGroup) =>
  arraySort([...(group.rightSolutionVOForAppList ?? [])], 'price')

/** The fares with extra rights, the cheapest first. */
export const buildFareRightRows = (group: SolutionGroup) =>
  premiumFares(group).map((solution) => {
    const [flight] = solution.flightVOForAppList
    return {
      cabinName: cabinName(flight),
      cabinLabel: flight.fareLegalRightVO?.cabinLabel ?? '',
      discount: discountText(solution),
      price: shownPrice(solution),
      isPolicy: solutionProtocolTag(solution).isPolicy,
      solutionVO: solution,
    }
  })

export interface CabinSegment {
  sign: string
  cabinName: string
  cabinType?: string | null
  discount: string
  avSeats?: string | number | null
  fareRightVO?: FareRight | null
}

/** A fare as a row of the cabin list; `selCabin` hands it on when the user books it. */
export interface CabinRow extends Pick<
  FlightSolution,
  'solutionIndex' | 'source' | 'flightTypeTag' | 'flightSegType' | 'specialCabinTag'
> {
  solutionGroupIndex?: number | null
  /** One for each flight. */
  segments: CabinSegment[]
  protocol: Partial<FlightTag>
  price: string | number
  /** Whether `moreSeat` is open. */
  showMoreSeat: boolean
  /** What else the cabin is sold as: the fare itself, then those with extra rights. */
  moreSeat: FlightSolution[] | null
  isFareRight: boolean
  isEnjoyFlying: boolean
  cabinCodeName?: string | null
  lccCustomerRegulationList?: string | string[] | null

  // What the user opened and chose in the row:
  enjoyCabin?: EnjoyFlyingPrice[]
  enjoyFlyingPrice?: EnjoyFlyingPrice
  fareLegalRightVO?: Pick<FlightSolution, 'fareRightVO' | 'solutionIndex' | 'contraryPolicyVOList'>
}

/** The cheapest first, and after them those that break the policy. Without a tab of `sortedCabinTypes`: all fares. */
export function buildCabinRows(group: SolutionGroup, cabinType?: string): CabinRow[] {
  const fares = (group.solutionVOForAppList ?? []).filter(
    (solution) => cabinType === undefined || tabsOf(solution).includes(cabinType),
  )
  const rows = arraySort(fares, 'price').map((solution) => toCabinRow(solution, group))
  return [
    ...rows.filter(({ protocol }) => !protocol.isPolicy),
    ...rows.filter(({ protocol }) => protocol.isPolicy),
  ]
}

function toCabinRow(solution: FlightSolution, group: SolutionGroup): CabinRow {
  const [first] = solution.flightVOForAppList
  const protocol = solutionProtocolTag(solution)
  const isEnjoyFlying = first.isEnjoyFlying === '1'
  const isProcurement =
    isBusinessBooking(useFlightStore().flightParams) && protocol.protocolVO?.class === 'government'
  const premium =
    first.fareRight && !isProcurement
      ? premiumFares(group).filter(
          ({ flightVOForAppList }) => flightVOForAppList[0].cabinCode === first.cabinCode,
        )
      : []
  const moreSeat = premium.length ? [solution, ...premium] : []
  if (isEnjoyFlying && !isProcurement) moreSeat.push(solution)
  return {
    solutionIndex: solution.solutionIndex,
    solutionGroupIndex: group.solutionGroupIndex,
    segments: solution.flightVOForAppList.map((flight, leg) => ({
      sign: legSignText(solution, leg),
      cabinName: cabinName(flight),
      cabinType: flight.cabinType,
      discount: discountText(flight),
      avSeats: solution.avSeats,
      ...(leg === 0 && { fareRightVO: flight.fareLegalRightVO ?? null }),
    })),
    protocol,
    price: shownPrice(solution),
    showMoreSeat: false,
    moreSeat: moreSeat.length ? moreSeat : null,
    isFareRight: premium.length > 0,
    isEnjoyFlying,
    cabinCodeName: first.cabinCodeName,
    lccCustomerRegulationList: first.lccCustomerRegulationList,
    source: solution.source,
    flightTypeTag: solution.flightTypeTag,
    flightSegType: solution.flightSegType,
    specialCabinTag: solution.specialCabinTag,
  }
}
