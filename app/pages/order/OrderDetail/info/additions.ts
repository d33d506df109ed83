/** Adding a further product: the journey goes to that product's flow through the journey store. */
import {
  journeyPassengers,
  outcomeOf,
  queryParForAppByParIds,
  queryTravelPolicyById,
  router,
  stopAtFault,
  useApvOrderStore,
  useCarStore,
  useJourneyStore,
  usePsgStore,
} from '@/core'
import { isBusiness, isPrivate } from '@/core/records/booking'
import {
  isBookedByOthers,
  isDomestic,
  isInternational,
  isTemporary,
  type JourneyVO,
} from '@/core/records/journey'
import type { UserVO } from '@/core/records/user'
import { hailsRidesInstead, isRestrictedUser } from '@/core/stores/login'
import { required } from '@/core/request/serverCall'
import { psgApproveNumber } from '@/services/approval'
import { isHomeCompany } from '@/services/rules/booking/permissions'
import { hasItems, hasOnly, isInPlanning, isProviderRide } from '@/services/rules/order/items'

/** Nobody waits for it: the answer is for the flow that opens meanwhile, as long as that adds to this journey. */
async function initExternalApprovalNumber({ journeyNo, relatedApprovalNO }: JourneyVO) {
  if (!relatedApprovalNO) return
  // The relation id is only sent as a filter. The request starts at once, before addProduct goes
  // on to commit the journey.
  const asked = psgApproveNumber({ approvalBasicInfoIdEq: relatedApprovalNO })
  // addProduct doesn't await this function, so a failure is turned into undefined here; otherwise
  // it would surface as an unhandled rejection.
  const form = await outcomeOf(asked).catch(() => undefined)
  // The answer can outlast its journey. addProduct commits the journey as soon as this function
  // pauses at its await, so the numbers match here unless another journey has replaced it since,
  // and then the late answer is dropped.
  if (!form || useJourneyStore().journeyVO?.journeyNo !== journeyNo) return
  useApvOrderStore().COMMIT_EXTERNAL_APVORDER(form.externalApprovalNumber ?? null)
}

/**
 * The answers of both queries aren't used here, and journeyPassengers() takes no argument. What it
 * needs must therefore be in place: addProduct commits the journey first, and both queries are
 * awaited.
 */
async function getGuestFromJourney({ passengerVOList = [], travelPolicyId }: JourneyVO) {
  // Filters and maps in one pass: a missing, zero or non-numeric id and a temporary passenger each
  // give an empty list, which flatMap drops.
  const parIds = passengerVOList.flatMap(({ psgParId, isTempPsg }) =>
    Number(psgParId) && !isTemporary({ isTempPsg }) ? [psgParId!] : [],
  )
  if (parIds.length) await queryParForAppByParIds({ parIds, openStatus: true })
  if (travelPolicyId) await required(await queryTravelPolicyById(travelPolicyId))
  return journeyPassengers()
}

/**
 * Only the end of the name counts, in either case: "张伟vip" matches, "VIP张伟" doesn't.
 */
const hasVip = ({ passengerVOList = [] }: JourneyVO) =>
  passengerVOList.some(({ psgName = '' }) => /vip$/i.test(psgName))

type Flow = 'FlightQuery' | 'HotelQuery' | 'TrainQuery' | 'RentCarList'

export async function addProduct(journey: JourneyVO, flow: Flow) {
  // Comes before the stores are touched, so a rejection here leaves them as they were and opens no
  // page.
  await stopAtFault([
    [flow === 'FlightQuery' && isDomestic(journey) && hasVip(journey), 'VIP属特殊人员预订，请联系供应商'],
  ])
  if (flow !== 'RentCarList') void initExternalApprovalNumber(journey)
  useJourneyStore().COMMIT_JOURNEY_VO(journey)
  useCarStore().$reset()
  // These two flows get their passengers selected before the page opens; a failed query therefore
  // also keeps the page from opening.
  if (flow === 'HotelQuery' || flow === 'RentCarList') {
    usePsgStore().COMMIT_SELECT_PSG(await getGuestFromJourney(journey))
  }
  await router.push({ name: flow })
}

function takesAdditions(journey: JourneyVO, user: UserVO) {
  // Once there is a car item, the kind of ride decides and who booked the journey isn't asked.
  const isOwn = hasItems(journey, 'car') ? !isProviderRide(journey) : !isBookedByOthers(journey)
  const isSettled = journey.payconfirm === '1' || journey.airItemPayStatus === '9'
  return isOwn && !isRestrictedUser(user) && isInPlanning(journey) && journey.dataFrom !== '3' && !isSettled
}

export function addEntries(journey: JourneyVO, user: UserVO) {
  if (!takesAdditions(journey, user)) return []
  const isAtHome = !isInternational(journey)
  const isCarOnly = hasOnly(journey, 'car')
  // A private journey with nothing but hotels, for a user of the home company: it loses flights
  // and trains but can still take another hotel.
  const isHomeStay =
    isHomeCompany(user.departmentPOList?.[0]?.corpCode) && isPrivate(journey) && hasOnly(journey, 'hotel')
  const takesTickets = !isCarOnly && !user.onlyHotelAuth && !isHomeStay
  // Only the first role is looked at, and the id has to be the number 902, not a string.
  const booksHotels = user.roleVOList?.[0]?.functions?.some(({ functionId }) => functionId === 902)
  const booksCars = user.openCarAuth && isBusiness(journey) && !hailsRidesInstead(user)
  // The conditions may be undefined as well as false, hence unknown; the filter below goes by
  // truthiness. The order here is the order of the result.
  const entries: [isOffered: unknown, text: string, icon: string, flow: Flow][] = [
    [takesTickets, isAtHome ? '添加机票' : '添加国际机票', 'icon-plane', 'FlightQuery'],
    [isAtHome && !isCarOnly && booksHotels, '添加酒店', 'icon-hotel', 'HotelQuery'],
    [isAtHome && takesTickets && user.ifShowTrainQuery === '1', '添加火车票', 'icon-train', 'TrainQuery'],
    [isAtHome && booksCars, '添加用车', 'icon-car', 'RentCarList'],
  ]
  return entries.filter(([isOffered]) => isOffered).map(([, text, icon, flow]) => ({ text, icon, flow }))
}
