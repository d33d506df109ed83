/*
 * Lists journeys for the signed-in user and passes submitting, attaching and cancelling on to the
 * world's helpers. A listing first splits journeys by who booked them, then applies the user's
 * filter and finally pages the result. Operations on one journey all look it up by number first,
 * and changes of state go through moveJourney under the name of the action.
 */
import type { OrderSubmission } from '../../../app/services/journey'
import { dateText } from '../world/clock'
import type { Journey } from '../world/journeyRecord'
import { findJourney, moveJourney } from '../world/journeys'
import { attachPictures, checkPayPwd, keepForm } from '../world/submissions'
import { page, type Answers } from './answer'

interface OrderFilter {
  currentPage: number
  numPerPage: number
  /** "0" all, "1" flight, "2" hotel, "3" train, "4" car. */
  journeyType?: string
  diEq?: string
  /** 0 all, 1 business, 2 private. */
  privateBookingFrontTypeEq?: number
  /** "1": those that others booked for the user. */
  includeOrderByOthers?: string
  jourStateEqList?: number[]
  passengerName?: string
  createtimeFromEq?: string
  createtimeToEq?: string
}

/**
 * Names the list that a journey must have to count as one of a given type.
 */
const itemsOfType = {
  1: 'airItemVOList',
  2: 'hotelItemVOList',
  3: 'trainItemVOList',
  4: 'carItemVOList',
} as const

const fits = (journey: Journey, filter: OrderFilter) => {
  // A missing type or "0" has no entry, so items is undefined and the type is not tested.
  const items = itemsOfType[filter.journeyType as unknown as keyof typeof itemsOfType]
  const created = dateText(journey.createtime)
  // Each unset field leaves its condition out, and the ones that are set must all hold. The
  // numeric state filters are turned into text because journeys are compared by text codes.
  // Creation dates are compared as text, with both ends included.
  return (
    (!items || journey[items]) &&
    (!filter.diEq || journey.di === filter.diEq) &&
    (!filter.privateBookingFrontTypeEq ||
      journey.privateBookingType === String(filter.privateBookingFrontTypeEq)) &&
    (!filter.jourStateEqList?.length || filter.jourStateEqList.map(String).includes(journey.jourState)) &&
    (!filter.passengerName || String(journey.allPsgNames).includes(filter.passengerName)) &&
    (!filter.createtimeFromEq || created >= filter.createtimeFromEq) &&
    (!filter.createtimeToEq || created <= filter.createtimeToEq)
  )
}

export const order: Answers = {
  queryJourneyList(filter: OrderFilter, world, { user }) {
    const byOthers = filter.includeOrderByOthers === '1'
    // Each journey is either the user's own booking or, with byOthers, one booked by somebody else
    // in which the user travels. The flag is set on a copy, so the journey itself is not marked.
    const journeys = world.journeys
      .map(({ journeyNo }) => findJourney(world, journeyNo))
      .filter(({ bookerId, passengerVOList }) =>
        byOthers
          ? bookerId !== user.userId && passengerVOList.some(({ psgParId }) => psgParId === user.parId)
          : bookerId === user.userId,
      )
      .map((journey) => ({ ...journey, orderByOthers: byOthers ? '1' : '0' }))
    // Filters before paging, so that page works on the matching journeys only.
    return page(
      journeys.filter((journey) => fits(journey, filter)),
      filter,
    )
  },

  queryJourneyByNo: (journeyNo: number, world) => findJourney(world, journeyNo),
  queryJourDetailWithApvHisByNo: (journeyNo: number, world) => findJourney(world, journeyNo),
  queryJourDetailOthersWithApvHisByNo: (journeyNo: number, world) => ({
    ...findJourney(world, journeyNo),
    orderByOthers: '1',
  }),

  submitOrder(form: OrderSubmission, world, { user }) {
    const journey = findJourney(world, form.journeyNo!)
    // Comes before the move, so a refusal of the password leaves the journey in its old state.
    checkPayPwd(world, journey, user, form.payPwd)
    keepForm(world, moveJourney(journey, 'submit'), form)
  },

  journeyAttachFile(files: OrderSubmission, world) {
    attachPictures(world, findJourney(world, files.journeyNo!), files)
    return true
  },

  cancelJourney(journeyNo: number, world) {
    moveJourney(findJourney(world, journeyNo), 'cancel')
  },

  applyCancel(journeyNo: number, world) {
    moveJourney(findJourney(world, journeyNo), 'applyCancel')
  },
}
