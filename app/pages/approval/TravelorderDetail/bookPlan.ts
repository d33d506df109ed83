/** Booking from a plan of an approved order. */
import {
  hybridTravelorderBook,
  queryTravelPolicyById,
  router,
  useFlightStore,
  useLoginStore,
  usePsgStore,
  useTrainStore,
} from '@/core'
import type { BookingParams } from '@/core/records/booking'
import type { HotelParams } from '@/core/records/hotel'
import type { ApvRule, TravelPolicy } from '@/core/records/person'
import type { TrainParams } from '@/core/records/train'
import type { TravelPlan, TravelType } from '@/core/records/travelPlan'
import type { LoadedTravelOrder } from '@/services/bizTripSlip'
import {
  leaveJourney,
  loadTravellers,
  oneWayParams,
  oneWaySearch,
  personIds,
  products,
  returnToBooking,
  shellBooksFlights,
  tellBusiness,
  type Product,
} from '@/services/rules/approval/products'
import { hotelCityOf, takePlannedStay } from '@/services/rules/hotel/stay'

const productOf: Record<TravelType, Product> = { 飞机: 'flight', 火车: 'train', 酒店: 'hotel' }

const askedTypes: Record<string, TravelType | undefined> = {
  FlightBook: '飞机',
  FlightCheckOrder: '飞机',
  TrainBook: '火车',
}

/** A page that asks for a plan is shown those of its own kind. */
export const plansFor = (plans: TravelPlan[], journeyType?: string) =>
  journeyType ? plans.filter(({ travelType }) => travelType === (askedTypes[journeyType] ?? '酒店')) : plans

const linkOf = (
  { airId, trainId, hotelId }: TravelPlan,
  { slipId }: LoadedTravelOrder,
  startsHere: boolean,
): BookingParams => ({
  travelOrderId: slipId ?? undefined,
  travelOrderItemId: airId ?? trainId ?? hotelId,
  isfromTravelOrderToBook: startsHere,
})

type Search = (plan: TravelPlan, link: BookingParams, policy: TravelPolicy) => void

const flightRquestParams: Search = ({ travelPlace, date, psg }, link, policy) => {
  const flight = useFlightStore()
  const trip = { from: travelPlace.start!, to: travelPlace.end!, date: date.start }
  const depExpectTime = policy.lowestPrice === 1 && useLoginStore().userVO.corpConfigVO?.depExpectTime
  Object.assign(flight.flightParams, oneWayParams(trip), link, depExpectTime && { depExpectTime })
  flight.updateQueryFlightParamsTemp({
    ...oneWaySearch(trip),
    slipId: link.travelOrderId,
    slipItemId: link.travelOrderItemId,
    isfromTravelOrderToBook: true,
    parIds: personIds(psg),
    travelPolicyVO: policy,
    ...(depExpectTime && { deptExpectTime: depExpectTime }),
  })
}

const trainRquestParams: Search = ({ travelPlace: { start, end }, date }, link) => {
  const trip: TrainParams = {
    privateBook: '1',
    depStation: start?.name,
    arriveStation: end?.name,
    depDate: date.start,
    isDraft: false,
  }
  Object.assign(useTrainStore().trainParams, trip, link)
}

const hotelRquestParams: Search = ({ travelPlace: { start }, date }, link) => {
  const stay: HotelParams = {
    privateBook: '1',
    checkIn: date.start,
    checkOut: date.end,
    cityInfo: hotelCityOf(start?.name, start?.cityCode),
  }
  takePlannedStay({ ...stay, ...link })
}

const searches = { flight: flightRquestParams, train: trainRquestParams, hotel: hotelRquestParams }

/** The plan's travellers book under the order's cost centre, policy and rule, whatever their own are. */
async function startSearch(
  plan: TravelPlan,
  order: LoadedTravelOrder,
  apvrule: ApvRule,
  journeyType?: string,
) {
  const { travelpolicyId, costcenter, costcenterType, costcenterId } = order
  const travelProxy = (travelpolicyId && (await queryTravelPolicyById(travelpolicyId))) || {}
  const product = productOf[plan.travelType]
  const [travellers] = await Promise.all([loadTravellers(personIds(plan.psg)), tellBusiness(product)])
  const terms = {
    costCenter: costcenter,
    costCenterType: costcenterType,
    departmentId: costcenterId,
    travelProxy,
    apvrule,
  }

  // A shell that asks for an order may have handed over the journey that it extends.
  if (!journeyType) leaveJourney(product)
  searches[product](plan, linkOf(plan, order, true), travelProxy)
  usePsgStore().COMMIT_SELECT_PSG(travellers.map((traveller) => ({ ...traveller, ...terms })))
  await router.push({ name: products[product].searchPage })
}

export async function bookJourney(
  plan: TravelPlan,
  order: LoadedTravelOrder,
  rule: ApvRule,
  journeyType?: string,
) {
  const product = productOf[plan.travelType]
  if (product === 'flight' && shellBooksFlights()) {
    const bizTripSlipAirVOs = order.bizTripSlipAirVOs?.filter(({ airId }) => airId === plan.airId)
    hybridTravelorderBook({ ...order, bizTripSlipAirVOs })
  } else if (journeyType === products[product].bookingPage) {
    returnToBooking(product, linkOf(plan, order, false), 'TravelorderList')
  } else if (!journeyType || (product === 'hotel' && journeyType === 'HotelQuery')) {
    await startSearch(plan, order, rule, journeyType)
  }
}
