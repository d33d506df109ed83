import { findJourney, moveJourney, noteApproval } from '../world/journeys'
import { checkPayPwd, keepForm, sendToApprovers, type ApprovalForm } from '../world/submissions'
import { approvalForms, travelOrders } from '../world/tripForms'
import type { World } from '../world/world'
import { page, type Answers } from './answer'

interface Decision {
  journeyNo: number
  curApvParId: number | string
  apvComm?: string
}

function decide(world: World, passed: boolean, { journeyNo, curApvParId, apvComm }: Decision) {
  const journey = moveJourney(findJourney(world, journeyNo), passed ? 'pass' : 'reject')
  noteApproval(world, journey, Number(curApvParId), apvComm, passed)
}

interface ControlItem {
  ticketArrival?: string
  hotelDeparture?: string
  unitPrice?: number
}

/** A booking as it is tested against its approval form. */
interface BookingCheck {
  approvalBasicInfoId?: number | string
  approvalControlAirItemList?: ControlItem[]
  approvalControlTrainItem?: ControlItem
  approvalControlHotelItem?: ControlItem
}

/** The state codes of the approver's tabs, and the journey states they show. */
const tabs: Record<number, string> = { 0: '2', 2: '356', 3: '4' }

export const approval: Answers = {
  approvalSubmit(form: ApprovalForm, world, { user }) {
    const journey = findJourney(world, form.journeyNo!)
    checkPayPwd(world, journey, user, form.payPwd)
    sendToApprovers(world, journey, form)
    keepForm(world, journey, form)
  },

  approvalBack({ journeyNo }: { journeyNo: number }, world) {
    moveJourney(findJourney(world, journeyNo), 'recall').apvHistoryVOList = []
  },

  approvalPass: (decision: Decision, world) => decide(world, true, decision),
  approvalReject: (decision: Decision, world) => decide(world, false, decision),
  batchApprovalPass: (decisions: Decision[], world) => decisions.forEach((one) => decide(world, true, one)),
  batchApprovalReject: (decisions: Decision[], world) =>
    decisions.forEach((one) => decide(world, false, one)),

  queryApvJourneyPagedResult(
    filter: { apverParIdEq: number; approvalStateEq: number; currentPage: number; numPerPage: number },
    world,
  ) {
    const mine = world.journeys.filter(
      ({ jourState, apvHistoryVOList }) =>
        tabs[filter.approvalStateEq]?.includes(jourState) &&
        apvHistoryVOList.some(({ apverParId }) => apverParId === Number(filter.apverParIdEq)),
    )
    return page(mine, filter)
  },

  /** Type "2" asks for the user's own forms; "3" for those of others, whom only a secretary may book for. */
  queryApvFormPaged(
    filter: {
      type?: string
      approvalStateEq?: number | ''
      approvalBasicInfoIdEq?: number | string
      currentPage?: number
      numPerPage?: number
    },
    world,
    { user },
  ) {
    const { type, approvalStateEq, approvalBasicInfoIdEq } = filter
    const forms = approvalForms(world).filter(
      ({ approvalBasicInfoId, approvalState, approvalPassengerVOList: [applicant] }) =>
        (!approvalBasicInfoIdEq || approvalBasicInfoId === Number(approvalBasicInfoIdEq)) &&
        (!approvalStateEq || approvalState === String(approvalStateEq)) &&
        (!type || (applicant.parId === user.parId ? type === '2' : type === '3' && user.userType === '0')),
    )
    return page(forms, filter)
  },

  queryApvFormShow: ({ applyApprovalFormNoEq }: { applyApprovalFormNoEq?: string }, world) =>
    approvalForms(world).find(({ applyApprovalFormNo }) => applyApprovalFormNo === applyApprovalFormNoEq),

  /** A booking keeps to the cities and the amount of its form; of several flights the first is tested. */
  approvalItemCheck(booking: BookingCheck, world) {
    const form = approvalForms(world).find(
      ({ approvalBasicInfoId }) => approvalBasicInfoId === Number(booking.approvalBasicInfoId),
    )
    const { approvalControlAirItemList = [], approvalControlTrainItem, approvalControlHotelItem } = booking
    const [item = approvalControlTrainItem ?? approvalControlHotelItem] = approvalControlAirItemList
    if (!form || !item) return { errorMsg: '审批单不存在或已失效' }
    const city = item.ticketArrival ?? item.hotelDeparture
    if (city && !form.arriveCities.includes(city)) return { errorMsg: `${city}不在审批单的出差地点内` }
    const limit = form.totalamounntofapproval ?? Infinity
    return { errorMsg: Number(item.unitPrice) > limit ? `超出审批单总额限制${limit}元` : '' }
  },

  biztripPaged: (filter: { bookerIdEq?: number; statusEq?: string; currentPage?: number }, world) =>
    page(
      travelOrders(world).filter(
        ({ bookerId, status }) =>
          bookerId === filter.bookerIdEq && (!filter.statusEq || status === filter.statusEq),
      ),
      filter,
    ),
  travelQueryBySlipId: (id: number | string, world) =>
    travelOrders(world).find(({ slipId }) => slipId === Number(id)),
}
