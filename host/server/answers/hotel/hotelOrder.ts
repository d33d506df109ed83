/*
 * Turns a hotel order into a hotel item and files it in a journey. The order's guests become
 * travellers, and the hotel and room are looked up again in the hotel world, so the amount comes
 * from the world's rates and not from the request. Unknown hotels, missing guarantees and
 * unavailable rooms are refused while the item is being built, before a journey is created or
 * extended. The lookup of a hotel and the count of nights are shared with the hotel answers.
 */
import type { HotelOrder } from '../../../../app/services/orders'
import { Refusal } from '../../refusal'
import { at, day, moment } from '../../world/clock'
import { ownRoomsOf, plansOf, roomCode, rooms } from '../../world/hotel/hotelRates'
import { hotelsIn, hotelTrade, ownHotelsIn, type KnownHotel } from '../../world/hotel/hotels'
import { createJourney, findJourney, hotelItem } from '../../world/order/journeys'
import type { Person } from '../../world/people'
import { personsOf } from '../../world/order/travellers'
import type { World } from '../../world/world'
import type { Session } from '../answer'

export function findHotel(world: World, cityCode?: string | null, code?: string | number | null) {
  // Aggregator hotels come first, so they win if both lists hold the same code. The comparison is
  // strict: a code given as a number does not match one stored as text.
  const hotel = [...hotelsIn(world, cityCode ?? ''), ...ownHotelsIn(world, cityCode ?? '')].find(
    (one) => one.code === code,
  )
  if (!hotel) throw new Refusal('BIZ_HOTEL_NOT_EXISTS', '酒店不存在或已下线')
  return hotel
}

const midnight = (date?: string | null) => moment(date ?? '', '00:00')

/**
 * Counts from midnight to midnight, so arriving on the 1st and leaving on the 3rd gives 2 nights.
 */
export const nightsOf = ({ checkInDate, checkOutDate }: Pick<HotelOrder, 'checkInDate' | 'checkOutDate'>) =>
  (midnight(checkOutDate) - midnight(checkInDate)) / day

const soldOut = () => new Refusal('BIZ_HOTEL_ROOM_NOT_AVAILABLE', '该房型剩余房量不足，请重新选择')

/** What the item says of the ordered room of the aggregator. */
function orderedPlan(order: HotelOrder, hotel: KnownHotel, world: World) {
  // An unknown room code is not refused here; it leads to an empty offer list and then to the
  // sold-out refusal.
  const room = rooms.find((one) => roomCode(one) === order.roomTypeCode)
  // isFresh is set as in the detail query that names a rate plan. A travelPrice that is empty,
  // zero or not a number means no cap.
  const stay = { nights: nightsOf(order), cap: Number(order.travelPrice) || undefined, isFresh: true }
  const offers = room ? plansOf(hotel, room, stay, hotelTrade(world).copiesOfARate) : []
  const plan = offers.find((offer) => offer.plan.rateplancode === order.rateplancode)?.plan
  const nights = plan?.roomRates ?? []
  // The order of these tests matters: without a plan the list of nights is empty, and reading its
  // first entry would fail. The first night's availability is compared with the rooms ordered,
  // where a missing number counts as one.
  if (!room || !plan || Number(nights[0].availNumber) < (order.roomNumber ?? 1)) throw soldOut()
  // Adds up the price of each night, since nights can differ: 300 and 320 give 620. The meal is
  // that of the first night.
  return {
    roomType: room.name,
    roomBedType: room.bed,
    meal: nights[0].meal,
    amount: nights.reduce((sum, { price }) => sum + Number(price), 0),
    paymentMethod: plan.paymentmethod,
    serviceFee: plan.serviceFee,
    denyTravelPolicyDesc: plan.reasons?.[0].chineseResson,
  }
}

function orderedOwnRoom(order: HotelOrder, hotel: KnownHotel) {
  // The order supplies only the room type id. Price, name and payment method come from the world's
  // record of that room.
  const room = ownRoomsOf(hotel).find(
    ({ roomtypeId }) => roomtypeId === order.enterpriseRoomTypeVO?.roomtypeId,
  )
  if (!room) throw soldOut()
  // Company rooms have one price for all nights, so 400 for 3 nights makes 1200. The policy remark
  // is taken over from the order.
  return {
    roomType: room.name,
    roomBedType: room.bedType,
    meal: room.meal,
    amount: room.price * nightsOf(order),
    paymentMethod: room.paymentmethod,
    agentServiceFee: room.agentServiceFee,
    denyTravelPolicyDesc: order.enterpriseRoomTypeVO?.contraryPolicy,
  }
}

/**
 * Renames the guest fields to those personsOf is given, keeping the order of the guests, on which
 * itemOf relies later.
 */
const guestsOf = ({ guests }: HotelOrder) =>
  guests.map(({ parId, guestname, guestmobile, email }) => ({
    psgParId: parId,
    psgName: guestname,
    mobile: guestmobile,
    email,
  }))

function itemOf(order: HotelOrder, travellers: Person[], world: World) {
  const hotel = findHotel(world, order.hotelCity, order.hotelCode)
  const { agencyGuarantees } = hotelTrade(world)
  // A guaranteed booking needs either a card or an agency that guarantees. The test runs before
  // the item is built, so a refused order leaves nothing behind.
  if (order.guarantee === '1' && !order.hotelCreditCardInfo && !agencyGuarantees) {
    throw new Refusal('BIZ_HOTEL_GUARANTEE_MISSING', '缺少担保信息')
  }
  const { name, address, city } = hotel
  // The item is given its first day as a number of days counted from at(0), not as a date.
  const firstDay = (midnight(order.checkInDate) - at(0)) / day
  const item = hotelItem(
    world,
    travellers,
    { name, address, city: city.name, day: firstDay, nights: nightsOf(order) },
    0,
  )
  // Later entries override earlier ones, so the room details and order fields replace what
  // hotelItem filled in. hotelSource "1" takes the aggregator's rates, and any other value the
  // company's own rooms. An arrival time of "1800" becomes "18:00". At least one guest is
  // required, because the cancellation policy is read from the first.
  return {
    ...item,
    ...(order.hotelSource === '1' ? orderedPlan(order, hotel, world) : orderedOwnRoom(order, hotel)),
    hotelSource: order.hotelSource,
    vendorCode: order.vendorCode,
    hotelAmenities: order.hotelAmenities,
    roomCount: order.roomNumber,
    arriveLastTime: order.lateArriveTime?.replace(/\d\d$/, ':$&'),
    shouldSeparateOrder: order.shouldSeparateOrder,
    isTcGuarantee: order.guarantee === '1' && agencyGuarantees ? '1' : '0',
    cancelHotelPolicy: order.guests[0].cancelHotelPolicy,
    isDenyTravelPolicy: order.isDenyTravelPolicy ?? '1',
    denyTravelPolicyReason: order.denyTravelPolicyReason,
    policyPrice: order.policyPrice,
    contactorName: order.guestContact.contactname,
    contactorTel: order.guestContact.contactmobile,
    passengerVOList: (item.passengerVOList as object[]).map((guest, index) => {
      // Pairs passengers with guests by position, so there must be a guest for each passenger. The
      // name typed in the order replaces the one from the traveller's record.
      const { guestname, isCheckInPerson, roomSerialNumber } = order.guests[index]
      return { ...guest, name: guestname, isCheckInPerson, roomSerialNumber }
    }),
  }
}

/** The stay becomes a journey, or an item of the one that the order names. The card is not kept. */
export function bookHotel(order: HotelOrder, world: World, { user, bookingType }: Required<Session>) {
  const travellers = personsOf(world, user, guestsOf(order), order.apvRuleId)
  // Built before any journey is touched, so a refusal in itemOf neither creates a journey nor
  // changes one.
  const item = itemOf(order, travellers, world)
  if (order.strokeNumber) {
    const journey = findJourney(world, order.strokeNumber)
    // Appends to a new list and keeps the hotel items already there; a journey without hotels
    // starts from an empty one. The contact and approval fields of the order are not copied in
    // this branch.
    journey.hotelItemVOList = [...(journey.hotelItemVOList ?? []), item]
    return { journeyNo: journey.journeyNo }
  }
  const journey = createJourney(world, {
    booker: user,
    travellers,
    items: { hotelItemVOList: [item] },
    private: bookingType === '2',
  })
  // These fields apply to new journeys only. Payment method "T" also sets airItemPayStatus; for
  // other methods the spread of false adds nothing.
  Object.assign(journey, {
    contactName: order.preBookingName,
    contactEmail: order.preBookingEmail,
    contactTel: order.preBookingTel,
    contactMobile: order.preBookingMobile,
    relatedApprovalNO: order.relatedApprovalNO,
    costCenterInfo: order.costCenterInfo,
    ...(item.paymentMethod === 'T' && { airItemPayStatus: 'n' }),
  })
  return { journeyNo: journey.journeyNo }
}
