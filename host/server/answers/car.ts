/*
 * Answers requests for cars: quoting prices, looking up the flight to be met, and booking. A
 * booking turns a quoted offer into car items and adds them to a journey, either the one the order
 * names or a new one. The offers are shared through carTrade(world), from which both the price
 * list and the booking read.
 */
import type { CarQuery } from '../../../app/core/records/car'
import type { CarOrder } from '../../../app/services/car'
import { Refusal } from '../refusal'
import { carsFor, carTrade, flightByNumber, segmentsOf } from '../world/cars'
import { moment } from '../world/clock'
import type { Item } from '../world/order/journeyRecord'
import { createJourney, findJourney } from '../world/order/journeys'
import { personsOf } from '../world/order/travellers'
import type { User } from '../world/account/users'
import type { World } from '../world/world'
import type { Answers } from './answer'

/** One item for each car. */
function orderedCars(order: CarOrder, world: World): Item[] {
  const { offers, hasCars } = carTrade(world)
  const offer = offers.get(order.productUuid)
  // Refuses both an unknown quote and a world without cars, before any number is drawn.
  if (!offer || !hasCars) throw new Refusal('BIZ_CAR_PRICE_EXPIRED', '车型报价已失效，请重新选择车型')
  const { trip, classCode, product } = offer
  // carTime holds date and time with one space between them; moment takes the two parts
  // separately.
  const [date, time] = trip.carTime.split(' ')
  // Drawn once, outside the map, so all cars of an order share it, while carItemId and orderNo are
  // drawn anew for each rider.
  const referenceId = world.nextNumber()
  return order.carPsgVOList.map(({ psgName, psgParId, mobileNo }) => ({
    carItemId: world.nextNumber(),
    carItemStatus: '1',
    referenceId,
    orderNo: `C${world.nextNumber()}`,
    resStatus: 'RES',
    serviceType: trip.serviceId,
    pickupDateTime: moment(date, time),
    startPosAddress: trip.startName,
    endPosAddress: trip.endName,
    vehicleClass: classCode,
    vendorCode: product.vendorCode,
    price: product.amount,
    serviceFee: product.serviceFee,
    contrPolicy: product.hasContraryPolicy,
    contrContent: product.hasContraryPolicy === '1' ? '车型高于差旅标准' : undefined,
    contrReason: order.contrReason,
    policyPrice: product.policyPrice,
    createTime: Date.now(),
    passengerVOList: [{ psgName, psgParId, mobile: mobileNo, isContact: '1' }],
  }))
}

function newJourney(order: CarOrder, world: World, booker: User) {
  const { contactName, contactEmail, contactMobileNo, costCenterInfo } = order
  // The riders' number is repeated as mobile, the name under which it is handed to personsOf.
  const riders = order.carPsgVOList.map((rider) => ({ ...rider, mobile: rider.mobileNo }))
  return Object.assign(
    createJourney(world, { booker, travellers: personsOf(world, booker, riders), items: {} }),
    {
      contactName,
      contactEmail,
      contactTel: contactMobileNo,
      contactMobile: contactMobileNo,
      costCenterInfo,
    },
  )
}

export const car: Answers = {
  gauderCarRegistSign: () => null,
  gauderCar: (_fields, world) => `ride-${world.nextNumber()}`,

  queryCarFilght(fields: { flightNumber?: string; departureDateTime: string }, world) {
    // " ca1234 " is looked up as "CA1234"; a number of spaces only is refused like a missing one.
    const number = fields.flightNumber?.trim().toUpperCase()
    if (!number) throw new Refusal('BIZ_CAR_NONAIR_MSG', '请输入航班号')
    return flightByNumber(world, number, fields.departureDateTime)
  },

  queryCarPriceList: (trip: CarQuery, world) => ({
    vehicles: carTrade(world).hasCars ? carsFor(trip, world) : [],
  }),

  createCarItem(order: CarOrder, world, { user }) {
    // Comes before the journey is found or created, so that an expired quote leaves no empty
    // journey behind.
    const cars = orderedCars(order, world)
    const journey = order.journeyNo ? findJourney(world, order.journeyNo) : newJourney(order, world, user)
    const { journeyNo, carItemVOList = [] } = journey
    // Cars already on the journey are kept, and the new ones get its number, which was unknown
    // when they were made.
    journey.carItemVOList = [...carItemVOList, ...cars.map((item) => ({ ...item, journeyNo }))]
    // An undefined segmentId becomes NaN, which equals no id, so no flight is marked then.
    const flight = segmentsOf(journey).find(({ segmentId }) => segmentId === Number(order.segmentId))
    if (flight && order.pickUP) flight.pickUp = '1'
    if (flight && order.delivery) flight.delivery = '1'
    return String(journeyNo)
  },
}
