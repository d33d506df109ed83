/** The flight that the company would rather see on a leg, and the change to it. */
import { isBusinessBooking, isPrivateBooking } from '@/core/records/booking'
import { deepCopy } from '@/data'
import { acceptPlainTicketing } from '@/services/rules/flight/fareQuestions'
import { buildInsureSegments } from '@/services/rules/flight/summary'
import { currentBooking, type Booking } from './booking'
import { loadAgreementRules } from './loads'

const isGovernment = ({ userVO }: Booking) => userVO.corpVO?.category === '政府机关'

/**
 * The company preference must be exactly "1". The leg indexes both the recommendations and the
 * summaries, so the two lists have to stay in step.
 */
export function isRecommendShown(booking: Booking, leg: number) {
  const { params, userVO, summaries } = booking
  if (userVO.corpPrefConfig?.showRecommendFlight !== '1' || isPrivateBooking(params)) return false
  if (params.fakeRT && isGovernment(booking)) return false
  const recommended = params.recommendSolutionGroupVOList?.[leg]
  if (!recommended) return false
  const { solutionGroupIndex, solutionIndex } = summaries[leg]
  return (
    recommended.solutionGroupIndex !== solutionGroupIndex ||
    recommended.solutionVOForAppList[0].solutionIndex !== solutionIndex
  )
}

/** Two one-ways that make a round trip change together; a leg without a recommendation stays as it is. */
export async function switchToRecommended(leg: number) {
  const booking = currentBooking()
  const { params } = booking
  // Positions are kept, with null for legs that do not change: for leg 0 of two separate legs the
  // result is [group, null].
  const offers = (params.recommendSolutionGroupVOList ?? []).map((group, position) =>
    params.fakeRT || position === leg ? group : null,
  )
  if (isBusinessBooking(params) && isGovernment(booking)) {
    // One offer tagged "0" or "4" is enough; a null offer gives an empty tag, which does not
    // match.
    const lacksProcurement = offers.some((group) =>
      ['0', '4'].includes(group?.solutionVOForAppList[0].flightTypeTag ?? ''),
    )
    // Must come before the first write to params: a refusal rejects here and leaves the trip as it
    // was.
    if (lacksProcurement) await acceptPlainTicketing()
    params.orderType = lacksProcurement ? '0' : '1'
  }

  // The copy keeps later changes to the chosen fare out of the recommendation list.
  const chosen = params.selSolutionGroupVOList!.map((group, position) => deepCopy(offers[position]) ?? group)
  params.selSolutionGroupVOList = chosen
  params.selInsures = buildInsureSegments(chosen)
  params.isBuyInsure = false
  params.agreeNotice = false
  // Read again after the fares are replaced, since the booking held above was taken with the old
  // ones.
  params.agreementRules = await loadAgreementRules(currentBooking(), true)
}
