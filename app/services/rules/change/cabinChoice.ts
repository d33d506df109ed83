/** From a tapped fare to the page of the application, for both cabin pages. */
import type { Flight, FlightSolution } from '@/core/records/flight'
import type { ChangeFare, Config, EstimatedFees, NewTicket } from '@/core/records/ticket'
import { isExemptUser } from '@/core/stores/login'
import { router } from '@/core/router'
import { useRefundStore } from '@/core/stores/booking'
import { withCents } from '@/data/money'
import { isNotNullOrUndefined, isNullOrUndefined } from '@/data/values'
import { tktPostUpgradeCheck } from '@/services/bctkt'
import { acceptSpecialCabin } from '../flight/fareQuestions'
import { hasState } from '../refund/tickets'
import { upgradeEntries } from './entries'

export const fareRightsOf = ({ flightVOForAppList: [first] }: ChangeFare) =>
  (first.rightSolutionVOForApp ?? []).filter((right) => right?.flightVOForAppList?.length)

/** The cabin with what its fare with extra rights says otherwise. */
export function withFareRight(fare: ChangeFare, right: FlightSolution): ChangeFare {
  const [first, ...others] = fare.flightVOForAppList
  const own = Object.entries(right.flightVOForAppList[0]).filter(([, value]) => isNotNullOrUndefined(value))
  return {
    ...fare,
    fareRightSolutionVO: right,
    solutionIndex: right.solutionIndex,
    ...(right.contraryPolicyVOList?.length && { contraryPolicyVOList: right.contraryPolicyVOList }),
    flightVOForAppList: [{ ...first, ...Object.fromEntries(own) }, ...others],
  }
}

export const estimatedFees = ({ reissueFee, differFare }: Flight, config: Config): EstimatedFees => ({
  alertManagerFee: isNullOrUndefined(config.cOperServiceFee) ? undefined : withCents(config.cOperServiceFee),
  alertFee: withCents(reissueFee),
  alertUpFee: withCents(differFare),
})

/** The airline's own sales site prices the change of its tickets. "HO" doesn't. */
async function checkUpgrade(fare: ChangeFare) {
  const { alertBctktVO: ticket, alertFlightParams } = useRefundStore()
  const isHO = fare.flightVOForAppList.some(({ airlineCode }) => airlineCode === 'HO')
  if (!ticket.b2gOrderID || hasState(ticket, '4') || isHO) return undefined
  const oldSegments = alertFlightParams.bcSegmentVOList ?? []
  const amounts = await tktPostUpgradeCheck({
    oldSegments,
    applyChgSegments: upgradeEntries(fare, oldSegments),
  })
  // A record with nothing in it is no price of 0.
  return Object.values(amounts ?? {}).some(isNotNullOrUndefined) ? amounts : undefined
}

interface Choice extends Pick<NewTicket, 'flightType' | 'autoTkt'> {
  solutionGroupIndex?: number | null
  /** Nobody is asked before a special cabin. */
  takesSpecialCabin?: boolean
}

export async function chooseCabin(fare: ChangeFare, choice: Choice) {
  const { solutionGroupIndex, takesSpecialCabin, ...ticket } = choice
  const isSpecial = fare.flightVOForAppList.every(({ cabinType }) => !cabinType)
  if (isSpecial && !takesSpecialCabin && !isExemptUser()) await acceptSpecialCabin()

  const upgradeAmountVO = await checkUpgrade(fare)
  useRefundStore().updateNewTktVO({
    ...ticket,
    owSolutionGroup: { solutionGroupIndex, solutionVOForAppList: [fare] },
    ...(upgradeAmountVO && { upgradeAmountVO }),
  })
  await router.push({ name: 'AlertFlightDetail' })
}
