/** What a row of the cabin list is also sold as, and what the user takes of it. */
import { isRoundTrip, type FlightSolution, type SolutionGroup } from '@/core/records/flight'
import { buildCabinRows, type CabinRow } from '@/services/rules/flight/cabins'
import {
  cabinName,
  discountText,
  shownPrice,
  solutionProtocolTag,
  type FlightTag,
} from '@/services/rules/flight/texts'

export interface AlternativeFare extends Pick<CabinRow, 'enjoyFlyingPrice' | 'fareLegalRightVO'> {
  price?: string | number | null
  cabinName: string
  discount: string
  protocol: Partial<FlightTag>
}

const fareView = (fare: FlightSolution): AlternativeFare => ({
  price: shownPrice(fare),
  cabinName: cabinName(fare.flightVOForAppList[0]),
  discount: discountText(fare),
  protocol: solutionProtocolTag(fare),
})

/** A premium fare as a cabin row carries it once chosen. */
const premiumChoice = ({ flightVOForAppList, solutionIndex, contraryPolicyVOList }: FlightSolution) => ({
  fareRightVO: flightVOForAppList[0].fareLegalRightVO,
  solutionIndex,
  contraryPolicyVOList,
})

/** Where a cabin comes with services, these hide its premium fares; until they are loaded the plain fare stands alone. */
export function alternativeFares({ moreSeat, isEnjoyFlying, enjoyCabin }: CabinRow): AlternativeFare[] {
  if (!moreSeat) return []
  const [own, ...premium] = moreSeat
  const plain = fareView(own)
  if (!isEnjoyFlying) {
    return [plain, ...premium.map((fare) => ({ ...fareView(fare), fareLegalRightVO: premiumChoice(fare) }))]
  }
  if (!enjoyCabin?.length) return [plain]
  return enjoyCabin.map((product) => ({ ...plain, price: product.ticketPrice, enjoyFlyingPrice: product }))
}

/** The cabin row that a premium fare belongs to, with this fare chosen. */
export function premiumRow(group: SolutionGroup, premium: FlightSolution): CabinRow | undefined {
  const { cabinCode } = premium.flightVOForAppList[0]
  const row = buildCabinRows(group).findLast(({ moreSeat }) =>
    moreSeat?.some(({ flightVOForAppList }) => flightVOForAppList[0].cabinCode === cabinCode),
  )
  return row && { ...row, fareLegalRightVO: premiumChoice(premium) }
}

/** The flights of a row whose seats are counted. */
export function countedSegments({
  moreSeat,
  showMoreSeat,
  segments,
  cabinCodeName,
  flightSegType,
}: CabinRow) {
  if (moreSeat) return showMoreSeat ? [] : segments
  if (cabinCodeName) return []
  return isRoundTrip({ flightSegType }) ? segments : segments.slice(0, 1)
}
