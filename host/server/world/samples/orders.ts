/*
 * Fills a world with orders for the first person: ten numbered samples, each with a feature of its
 * own, and a long run of past orders for lists that need several pages. The inner `add` creates a
 * journey and lays fields over it, state included, so no steps are run to reach that state.
 * Payments, approvals and lounge orders are therefore attached after `add` has returned the
 * journey. The items themselves come from `orderItems.ts`.
 */
import { askApprover } from '../approval/approvals'
import { day, hour } from '../clock'
import type { Journey, JourneyItems } from '../order/journeyRecord'
import { createJourney, noteApproval, type NewJourney } from '../order/journeys'
import {
  flights,
  grabbedTrain,
  hotel,
  insuredWithRules,
  multiLegAbroad,
  ticketed,
  train,
  transferTrain,
  type Hop,
} from './orderItems'
import { notePayment } from '../order/payments'
import type { World } from '../world'

/** Journeys of 张伟, one of each kind that an order's page shows. */
export const orders = {
  /** Planned, and needs approval. */
  roundTrip: 2_601_170_001,
  /** Booked and paid, with insurance and fare rules. */
  transferFlight: 2_601_170_002,
  abroad: 2_601_170_003,
  transferTrain: 2_601_170_004,
  grabbing: 2_601_170_005,
  twoRooms: 2_601_170_006,
  /** Booked for him by 刘洋, who may uncover its numbers. */
  byColleague: 2_601_170_007,
  /** Has passed the first of two approval levels. */
  twoLevels: 2_601_170_008,
  withPassword: 2_601_170_009,
  withLounge: 2_601_170_010,
}

/**
 * Past orders count up from here, clear of the ten numbers above.
 */
const firstPastOrder = 2_601_170_021

export function addOrders(world: World) {
  const [booker, colleague] = world.users
  const zhang = world.people.slice(0, 1)
  const pair = [world.people[0], world.people[7]]

  // `fields` changes the finished journey, while `kind` changes what it is created from. As `kind`
  // is spread last, it can replace the booker, the travellers or the creation time.
  function add(journeyNo: number, items: JourneyItems, fields: Partial<Journey>, kind?: Partial<NewJourney>) {
    const createtime = Date.now() - (journeyNo % 100) * hour
    const journey = createJourney(world, { booker, travellers: zhang, items, journeyNo, createtime, ...kind })
    return Object.assign(journey, fields)
  }
  const toCanton = (days: number, travellers = zhang) =>
    flights(world, travellers, [['CZ3102', 'PEK', 'CAN', days, '09:30', '12:45']], 1460)
  // Shared by the samples that are already booked; it is copied into each journey, not held by it.
  const booked = { jourState: '6', needApv: '0', travelPurpose: '客户拜访', appJourneyDesc: '年度合同续签' }

  const thereAndBack: Hop[] = [
    ['MU5104', 'PEK', 'SHA', 50, '09:00', '11:15'],
    ['MU5123', 'SHA', 'PEK', 53, '19:00', '21:20'],
  ]
  const roundTrip = { ...flights(world, zhang, thereAndBack, 1680), jourType: 'RT1', flightSegType: 'RT' }
  add(orders.roundTrip, { airItemVOList: [roundTrip] }, { sendApvMode: '0', canBookVipRoomFlag: '1' })

  const viaXian: Hop[] = [
    ['MU2152', 'SHA', 'XIY', 54, '08:10', '10:45'],
    ['MU2339', 'XIY', 'URC', 54, '13:05', '18:20'],
  ]
  // Meant for the second flight. The stop from 15:30 to 16:35 lies within its times of 13:05 and
  // 18:20, and the terminal replaces the one from the airport table.
  const stopAndShare = {
    takeoffTerminal: 'T5',
    carriageAirline: 'FM',
    carriageFltNo: '9221',
    carriageALShortName: '上航',
    stopCityList: [{ cityName: '敦煌', arrivalTime: '15:30', departureTime: '16:35' }],
  }
  // The callback goes by place: the first segment gets the transfer time, 10:45 to 13:05 being
  // 2:20, and the second gets the stop and the operating airline.
  const transfer = {
    ...ticketed(
      flights(world, pair, viaXian, 2140, (_, place) => ({
        ...insuredWithRules,
        ...(place ? stopAndShare : { transferDuration: '2:20' }),
      })),
    ),
    flightSegType: 'TS',
    contrPolicy: '1',
    contrContent: '未选择前后2小时最低价',
    contrReason: '低价航班已售完',
    policyPrice: 260,
  }
  const paid = { ...booked, airItemPayStatus: '1', synOaFlag: '4', oaOrderNo: 'JS20260117' }
  notePayment(world, add(orders.transferFlight, { airItemVOList: [transfer] }, paid, { travellers: pair }), {
    payAmount: 4560,
  })

  // Three legs with four flights in all. The middle leg changes planes in Canton and flies on the
  // next day, so it alone has transfer details.
  const abroad = multiLegAbroad(world, zhang, [
    [['CA975', 'PEK', 'SIN', 60, '08:00', '14:20']],
    [
      ['CZ354', 'SIN', 'CAN', 63, '08:00', '12:10'],
      ['CZ301', 'CAN', 'SYD', 64, '08:10', '19:40'],
    ],
    [['MU562', 'SYD', 'PVG', 68, '11:00', '19:30']],
  ])
  add(orders.abroad, { airItemVOList: [abroad] }, {}, { international: true })

  add(orders.transferTrain, { trainItemVOList: [transferTrain(world, pair, 11)] }, booked, {
    travellers: pair,
  })
  // Tickets come a little after `orderedAt`; this one keeps waiting.
  const waiting = { jourState: '5', needApv: '0', orderedAt: Date.now() + 12 * day }
  add(orders.grabbing, { trainItemVOList: [grabbedTrain(world, zhang, 13)] }, waiting)

  // Three guests, an odd number, so that one of the two rooms is for a single guest.
  const party = [...pair, world.people[1]]
  add(orders.twoRooms, { hotelItemVOList: [hotel(world, party, 55)] }, {}, { travellers: party })
  add(orders.byColleague, { airItemVOList: [ticketed(toCanton(56))] }, booked, { booker: colleague })

  const inApproval = { jourState: '2', apvruleId: 402, jourHighestApvLevel: '2' }
  const twoLevels = add(orders.twoLevels, { airItemVOList: [toCanton(57)] }, inApproval)
  // The order matters: the first level is noted as passed before the approver of the second is
  // asked.
  noteApproval(world, twoLevels, 10_005, '同意，注意控制费用', true)
  askApprover(world, twoLevels, 2)

  add(orders.withPassword, { airItemVOList: [toCanton(58)] }, { needApv: '0', isPayPwd: '1' })

  const preferredFare = {
    ...ticketed(toCanton(59)),
    enjoyFlyingAirInfoList: [{ productName: '畅飞', productDetail: '含快速安检和优先登机' }],
    agentFareLegalRightVO: { cabinLabel: '贵宾休息室', detailsPage: '起飞当日可使用贵宾休息室一次。' },
  }
  const withLounge = add(orders.withLounge, { airItemVOList: [preferredFare] }, booked)
  // The lounge order repeats the journey's number and agent, so it can be added only once the
  // journey exists.
  withLounge.canBookVipRoomFlag = '1'
  withLounge.loungeOrderVOList = [
    {
      journeyNo: withLounge.journeyNo,
      agentId: withLounge.agentId,
      supplierOrderNo: 'LT2601170042',
      airportName: '首都国际机场',
      terminal: 'T3',
      loungeName: '商务贵宾休息室',
      loungeTravelerVOList: [{ name: '张伟' }],
    },
  ]

  // More than two pages over half a year, in every state; most have ended as booked.
  for (const [place, jourState] of [...'66346606867669c66a6606666666'].entries()) {
    // Orders lie six days apart, and each trip starts four days after its order: place 0 was
    // ordered 6 days ago and started 2 days ago.
    const daysAgo = 6 * (place + 1)
    const start = 4 - daysAgo
    // Flight, train and hotel take turns, and just the chosen one is built.
    const items = [
      () => ({ airItemVOList: [ticketed(toCanton(start))] }),
      () => ({ trainItemVOList: [train(world, zhang, start)] }),
      () => ({ hotelItemVOList: [hotel(world, zhang, start)] }),
    ][place % 3]()
    // Passed on through `kind`, this replaces the age in hours that `add` would work out from the
    // number.
    const createtime = Date.now() - daysAgo * day
    const journey = add(firstPastOrder + place, items, { jourState }, { createtime })
    // A state that follows from a decision needs the entry to match: '3' is noted as passed and
    // '4' as turned down. The other states get none.
    if (jourState === '3') noteApproval(world, journey, 10_006, '同意', true)
    if (jourState === '4') noteApproval(world, journey, 10_006, '请改乘高铁', false)
  }
}
