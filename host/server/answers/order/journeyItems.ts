/*
 * Handles questions and changes that concern a single item inside a journey, such as a train
 * request, a car, a coach or a hotel stay. Items are found by their id across all journeys of the
 * world and changed in place, so the next reading of the journey shows the new state. An id that
 * matches nothing ends in a refusal before anything is written.
 */
import { Refusal } from '../../refusal'
import { sentCode } from '../../world/account/accounts'
import { moment } from '../../world/clock'
import type { Item, JourneyItems } from '../../world/order/journeyRecord'
import { findJourney } from '../../world/order/journeys'
import { changedTicketIds } from '../../world/samples/mixedJourneys'
import type { World } from '../../world/world'
import type { Answers } from '../answer'
import { findHotel } from './order'

/**
 * Journeys without the named list are passed over. The id is converted because it may arrive as
 * text, while the items are compared by number.
 */
function findItem(world: World, list: keyof JourneyItems, idField: string, id: number | string) {
  const item = world.journeys
    .flatMap((journey) => journey[list] ?? [])
    .find((one) => one[idField] === Number(id))
  if (!item) throw new Refusal('BIZ_ITEM_NOT_EXISTS', '该单元不存在或已取消')
  return item
}

/** What is asked about, or done with, one item of a journey. */
export const journeyItems: Answers = {
  queryAirBrief: () => ({ stops: [{ cityName: '武汉', arrivalTime: '11:30', departureTime: '12:20' }] }),

  // Ids come as one comma-separated text, and each becomes a key of the answer. Only the first of
  // changedTicketIds carries a fee of 146; the others get 0.
  queryDetailHandlingFee: (ticketIds: string) =>
    Object.fromEntries(
      ticketIds.split(',').map((id) => [id, { totalChangeFee: id === changedTicketIds[0] ? 146 : 0 }]),
    ),

  cancelRequirement(trainItemID: number, world) {
    // Cancelling marks the item and leaves it in its journey, unlike a coach, which is taken out
    // of the list.
    findItem(world, 'trainItemVOList', 'trainItemID', trainItemID).orderStatus = 'c'
  },

  carItemDel(carItemId: number, world) {
    findItem(world, 'carItemVOList', 'carItemId', carItemId).carItemStatus = '0'
  },

  coachOrderCancel({ journeyNo, coachItemId }: { journeyNo: number; coachItemId: number }, world) {
    const cancelled = findItem(world, 'coachItemVOList', 'coachItemId', coachItemId)
    const journey = findJourney(world, journeyNo)
    // Compares by identity, so only the very object found above is removed from the journey's
    // list.
    journey.coachItemVOList = journey.coachItemVOList?.filter((coach) => coach !== cancelled)
  },

  /** The item stays as it is until the hotel has agreed. */
  updateJourneyHotelItem(
    change: Item & { hotelItemId: string; checkinDate: string; checkoutDate: string },
    world,
  ) {
    // The wish is stored beside the stay, whose own dates are untouched. The two dates come after
    // the spread so that the converted times replace the texts from the request.
    findHotel(world, change.hotelItemId).jourHotelitemHistoryVO = {
      ...change,
      status: '0',
      checkinDate: moment(change.checkinDate, '00:00'),
      checkoutDate: moment(change.checkoutDate, '00:00'),
    }
  },

  guaranteeCodeRetrieve({ hotelItemId }: { hotelItemId: number }, world) {
    // The lookup serves as the check: an unknown stay is refused, and a known one gives an empty
    // answer.
    findHotel(world, hotelItemId)
  },

  guaranteeComfirm(request: { hotelItemId: number; resGuaranteeComfirmRQ: { smsCode: string } }, world) {
    // A wrong code is refused before the stay is looked up or changed.
    if (request.resGuaranteeComfirmRQ.smsCode !== sentCode) {
      throw new Refusal('BIZ_HOTEL_GUARANTEE_CODE_WRONG', '验证码错误或已过期')
    }
    const confirmed = { guaranteeComfirm: 'Y', creditcardAssureStatus: 1, hotelBookStatus: 'CON' }
    // The three fields are set together, so a stay is never confirmed as guaranteed without also
    // being booked.
    Object.assign(findHotel(world, request.hotelItemId), confirmed)
  },
}
