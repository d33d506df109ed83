/*
 * Builds journeys that combine several kinds of items, or show a car, a shared room or a changed
 * ticket in a special state. The items come from `orderItems.ts` and from the small builders here,
 * and the inner `add` puts them into a journey for the first user. States are written straight
 * onto the journey, so payments and approval entries that belong to them are noted separately
 * afterwards. The car and coach items repeat the number of their journey, which therefore has to
 * be passed to them.
 */
import { at, hour } from '../clock'
import type { Item, Journey, JourneyItems } from '../order/journeyRecord'
import { createJourney, noteApproval } from '../order/journeys'
import { flights, grabbedTrain, hotel, insuredWithRules, ticketed, train } from './orderItems'
import { notePayment } from '../order/payments'
import type { Person } from '../people'
import type { World } from '../world'

/** Journeys of 张伟 that the classic detail shows. */
export const mixed = {
  /** Planned: a flight, a train, a hotel, a car and a coach. */
  everything: 2_601_250_001,
  /** Its driver is on the way, so cancelling costs something. */
  loneCar: 2_601_250_002,
  providerRide: 2_601_250_003,
  /** A train, and two rooms for four guests whose card guarantee is open. */
  twoRooms: 2_601_250_004,
  /** With a changed ticket, pictures and a delivery. */
  booked: 2_601_250_005,
  /** Waits for its approver while its train ticket is being grabbed. */
  inApproval: 2_601_250_006,
}

/** The two tickets of the booked journey's traveller: the first was changed into the second. */
export const changedTicketIds = ['25001', '25002']

/**
 * Only the first traveller rides and is the contact. `fields` comes last, so a sample can replace
 * the status, the vendor or the class.
 */
const car = (world: World, [rider]: Person[], journeyNo: number, fields: Item = {}): Item => ({
  carItemId: world.nextNumber(),
  carItemStatus: '1',
  journeyNo,
  resStatus: 'RES',
  vendorCode: 'SQ',
  serviceType: 'SJ',
  vehicleClass: 'CO',
  pickupDateTime: at(71, '06:30'),
  startPosAddress: '中关村软件园',
  endPosAddress: '首都国际机场T3',
  price: 168,
  serviceFee: 3,
  createTime: Date.now(),
  passengerVOList: [
    { psgParId: rider.parId, psgName: rider.parChnName, mobile: rider.mobile, isContact: '1' },
  ],
  ...fields,
})

/**
 * The item and its reservation each draw a number of their own.
 */
const coach = (world: World, journeyNo: number): Item => ({
  coachItemId: world.nextNumber(),
  resID: world.nextNumber(),
  journeyNo,
  startStationName: '广州天河客运站',
  reachStationName: '珠海香洲总站',
  seatType: '普通座',
  ticketType: '全票',
  createTime: Date.now(),
})

function changedFlight(world: World, travellers: Person[]) {
  const stopAndShare = { stop: 1, carriageAirline: 'MU', carriageFltNo: '3102' }
  // `details` adds the stop and the operating airline to the segment, and `ticketed` then gives
  // the passengers ticket numbers, which are replaced below.
  const item = ticketed(
    flights(world, travellers, [['CZ3116', 'PEK', 'CAN', 77, '09:30', '14:10']], 1460, () => stopAndShare),
  )
  // Each text lists the old ticket first and the new one second. The ticket numbers are parted by
  // a semicolon, the ids and statuses by commas: `join()` yields '25001,25002'.
  const change = {
    ticketNumber: '784-2104587701;784-2104587702',
    tktIdSign: changedTicketIds.join(),
    bcAppStatus: '6,0',
  }
  // Every passenger receives the same pair of tickets, so this suits a single traveller, as in the
  // one call below.
  return { ...item, passengerVOList: item.passengerVOList.map((passenger) => ({ ...passenger, ...change })) }
}

export function addMixedJourneys(world: World) {
  const [booker] = world.users
  const zhang = world.people.slice(0, 1)

  function add(journeyNo: number, items: JourneyItems, fields: Partial<Journey> = {}, travellers = zhang) {
    const createtime = Date.now() - (journeyNo % 100) * hour
    const journey = createJourney(world, { booker, travellers, items, journeyNo, createtime })
    // `needApv` stands before the fields, so the journey that does need approval can set it back
    // to '1'.
    return Object.assign(journey, { needApv: '0' }, fields)
  }

  // The pieces form one trip: the car at 06:30 on day 71 leads to the flight at 09:00, the hotel
  // starts that day, and the train follows on day 75.
  add(mixed.everything, {
    airItemVOList: [
      flights(world, zhang, [['CA1315', 'PEK', 'CAN', 71, '09:00', '12:15']], 1380, () => insuredWithRules),
    ],
    trainItemVOList: [{ ...train(world, zhang, 75), grabTicketFlag: '0', chooseSeats: '1F', isMust: '0' }],
    hotelItemVOList: [hotel(world, zhang, 71)],
    carItemVOList: [car(world, zhang, mixed.everything)],
    coachItemVOList: [coach(world, mixed.everything)],
  })

  const driver = {
    resStatus: 'DEP',
    driverName: '周师傅',
    driverTel: '13900025001',
    vehicleNumber: '京A·D2501',
  }
  add(mixed.loneCar, { carItemVOList: [car(world, zhang, mixed.loneCar, driver)] })

  // Keeps the driver and the status from above and replaces the car's vendor, service and class
  // with those of a provider.
  const hailed = {
    ...driver,
    platformType: '3',
    vendorCode: 'GD',
    serviceType: '2',
    vehicleClass: '2',
    orderNo: 'GD250003',
  }
  add(
    mixed.providerRide,
    { carItemVOList: [car(world, zhang, mixed.providerRide, hailed)] },
    { jourState: '6' },
  )

  // Picked by index, so the world needs at least 25 people. Four guests give `ceil(4 / 2)` = 2
  // rooms, with the first and third guest checking in.
  const party = [0, 7, 1, 24].map((place) => world.people[place])
  const guaranteed = {
    ...hotel(world, party, 80),
    hotelBookStatus: 'RES',
    shouldSeparateOrder: '0',
    guaranteeComfirm: 'N',
    createTime: Date.now() - hour,
  }
  // Without a travel policy the dates of the stay can be changed too.
  const partyItems = { trainItemVOList: [train(world, party, 83)], hotelItemVOList: [guaranteed] }
  // `Object.assign` copies an undefined value too, so this clears the policy that the journey
  // would otherwise keep. Leaving the key out would not.
  add(mixed.twoRooms, partyItems, { travelPolicyId: undefined }, party)

  // `hasRefundOrChange` goes with the changed ticket inside the flight item; the journey and its
  // passenger have to tell the same story.
  const booked = add(
    mixed.booked,
    { airItemVOList: [changedFlight(world, zhang)], hotelItemVOList: [hotel(world, zhang, 77)] },
    {
      jourState: '6',
      airItemPayStatus: '1',
      hasRefundOrChange: true,
      travelPurpose: '客户拜访',
      appJourneyDesc: '华南区年度回访',
      icsAttachment: 'files/invitation.png',
      icsAttachment1: 'files/agenda.pdf',
      deliveryFee: 20,
      journeyExtensionVO: {
        deliveryType: '1',
        deliveryFlag: '1',
        deliveryRemark: '快递单号 2601250005',
        contactName: '张伟',
        contactTel: zhang[0].mobile,
        deliveryAddress: '北京市海淀区中关村软件园8号楼',
      },
    },
  )
  notePayment(world, booked, { payAmount: 1560 })

  const inApproval = add(
    mixed.inApproval,
    { trainItemVOList: [grabbedTrain(world, zhang, 14)], hotelItemVOList: [hotel(world, zhang, 14)] },
    {
      jourState: '2',
      needApv: '1',
      travelPurpose: '会议培训',
      description: '行业年会',
      icsAttachment: 'files/notice.png',
    },
  )
  // No remark and no outcome are passed, unlike for the decided journeys in `orders.ts`. The entry
  // is needed because the state '2' was set by hand and nobody has been asked.
  noteApproval(world, inApproval, 10_006)
}
