/*
 * Lists, shows and moves journeys, and handles some actions on their hotel and car items. Listings
 * and detailed views pass through withTicketStates before they are answered, while
 * queryJourneyByNo returns what findJourney gives. Submitting and cancelling a whole journey goes
 * through moveJourney, whereas hotel and car actions write directly to the item. A list is
 * narrowed by booker, then by the user's filter, and only then paged.
 */
import type { OrderSubmission } from '../../../../app/services/journey'
import { Refusal } from '../../refusal'
import { dateText, hour } from '../../world/clock'
import type { Item, Journey } from '../../world/order/journeyRecord'
import { findJourney, moveJourney } from '../../world/order/journeys'
import { attachPictures, checkPayPwd, keepForm } from '../../world/order/submissions'
import { withTicketStates } from '../../world/refund/tickets'
import type { World } from '../../world/world'
import { page, type Answers } from '../answer'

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
 * Gives the list whose presence makes a journey count as one of that type. A journey with both
 * flights and hotels therefore appears under "1" and under "2".
 */
const itemsOfType = {
  1: 'airItemVOList',
  2: 'hotelItemVOList',
  3: 'trainItemVOList',
  4: 'carItemVOList',
} as const

const fits = (journey: Journey, filter: OrderFilter) => {
  // The type arrives as text, and property lookup accepts "1" for the key 1. "0" or a missing type
  // finds nothing, which switches the test off.
  const items = itemsOfType[filter.journeyType as unknown as keyof typeof itemsOfType]
  const created = dateText(journey.createtime)
  // Unset or zero filters are passed over, and the rest must all hold. States are converted to
  // text to match the journey's own codes: [1, 2] accepts "1" and "2". The creation date is
  // compared as text, and both limits are included.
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

/**
 * Searches the stays of all journeys, so callers need no journey number. The result is the stored
 * item itself, and that is how cancelHotelItem and removeHotelItem change it by assignment.
 */
export function findHotel(world: World, hotelItemId: number | string) {
  const hotel = world.journeys
    .flatMap(({ hotelItemVOList = [] }) => hotelItemVOList)
    .find((item) => item.hotelItemId === Number(hotelItemId))
  if (!hotel) throw new Refusal('BIZ_HOTEL_NOT_EXISTS', '酒店订单不存在')
  return hotel
}

/** What a resend says. */
function remind(journey: Journey, notice: string) {
  // Only approval steps with toState "0" count as waiting. The notice names all of their
  // approvers, and the answer is null when nobody is waiting.
  const waiting = journey.apvHistoryVOList.filter(({ toState }) => toState === '0')
  return waiting.length
    ? `${notice}已重新发送给${waiting.map(({ apverName }) => apverName).join('、')}`
    : null
}

/**
 * True under two hours before departure: 90 minutes counts, exactly 2 hours does not. A departure
 * already past gives a negative difference and counts too.
 */
const leavesSoon = ({ departureDate }: Item) => Number(departureDate) - Date.now() < 2 * hour

export const order: Answers = {
  queryJourneyList(filter: OrderFilter, world, { user }) {
    const byOthers = filter.includeOrderByOthers === '1'
    // Chooses the user's own bookings, or with byOthers those booked by someone else where the
    // user is among the passengers. A trip that the user booked for himself therefore shows up in
    // the first list only.
    const journeys = world.journeys
      .map(({ journeyNo }) => findJourney(world, journeyNo))
      .filter(({ bookerId, passengerVOList }) =>
        byOthers
          ? bookerId !== user.userId && passengerVOList.some(({ psgParId }) => psgParId === user.parId)
          : bookerId === user.userId,
      )
      .map(
        (journey) =>
          ({ ...withTicketStates(world, journey), orderByOthers: byOthers ? '1' : '0' }) as Journey,
      )
    // The filter runs on the whole list before page cuts it, so pages are filled with matches.
    return page(
      journeys.filter((journey) => fits(journey, filter)),
      filter,
    )
  },

  queryJourneyByNo: (journeyNo: number, world) => findJourney(world, journeyNo),
  queryJourDetailWithApvHisByNo: (journeyNo: number, world) =>
    withTicketStates(world, findJourney(world, journeyNo)),
  queryJourDetailOthersWithApvHisByNo: (journeyNo: number, world) => ({
    ...withTicketStates(world, findJourney(world, journeyNo)),
    orderByOthers: '1',
  }),

  submitOrder(form: OrderSubmission, world, { user }) {
    const journey = findJourney(world, form.journeyNo!)
    // Must stay ahead of the move, so that a refused password does not leave the journey
    // submitted.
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

  // One flight leaving soon is enough for code "1", which sends the user to the travel agent. A
  // journey without flights takes the other branch, with code "0" and a question whether to go on.
  validateApplyCancel: ({ journeyNo }: { journeyNo: string }, world) =>
    findJourney(world, journeyNo).airItemVOList?.some(leavesSoon)
      ? { validateCode: '1', validateMsg: '航班即将起飞，请联系您的差旅服务商取消' }
      : { validateCode: '0', validateMsg: '机票可能已在出票中，取消可能产生费用，是否继续？' },

  resendApvMail: (journeyNo: number, world) => remind(findJourney(world, journeyNo), '审批邮件'),
  resendApvSms: (journeyNo: number, world) => remind(findJourney(world, journeyNo), '审批短信'),

  cancelHotelItem({ hotelItemId }: { hotelItemId: number }, world) {
    // Cancelling changes the booking status, while removeHotelItem below sets a separate state
    // field. In both cases the item stays in the journey's list.
    findHotel(world, hotelItemId).hotelBookStatus = 'CAN'
  },

  removeHotelItem({ hotelItemId }: { hotelItemId: number }, world) {
    findHotel(world, hotelItemId).hotelItemState = '0'
  },

  /** Cancelling costs something once a driver is on his way. */
  updateOrderCarStatus(request: { journeyNo: number; caritemId: number; orderOperation: string }, world) {
    // Looks only in the named journey, so a car of another journey is refused even if its id
    // exists.
    const cars = findJourney(world, request.journeyNo).carItemVOList
    const car = cars?.find(({ carItemId }) => carItemId === Number(request.caritemId))
    if (!car) throw new Refusal('BIZ_CAR_NOT_EXISTS', '用车订单不存在')
    // Taken before the status changes below; afterwards a reserved car would no longer read "RES"
    // and would be charged 15 instead of 0.
    const cancelFee = car.resStatus === 'RES' ? 0 : 15
    // Any other operation leaves the car alone and just learns the fee, so a client can ask for
    // the cost before cancelling.
    if (request.orderOperation === 'CAN') car.resStatus = 'CAN'
    return { cancelFee }
  },

  // Depends on whether the journey has a hotel list at all; an empty list also answers "1".
  marlundRebookTips: ({ journeyNo }: { journeyNo: number }, world) =>
    findJourney(world, journeyNo).hotelItemVOList ? '1' : '0',

  applyCancel(journeyNo: number, world) {
    moveJourney(findJourney(world, journeyNo), 'applyCancel')
  },
}
