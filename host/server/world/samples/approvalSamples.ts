/** What waits for 陈静, and some of what she has decided. */
import { askApprover, decideJourney } from '../approval/approvals'
import { at, dateText, day, hour } from '../clock'
import type { Journey, JourneyItems } from '../order/journeyRecord'
import { createJourney, moveJourney, type NewJourney } from '../order/journeys'
import {
  flights,
  hotel,
  insuredWithRules,
  multiLegAbroad,
  train,
  transferTrain,
  type Hop,
} from './orderItems'
import type { Person } from '../people'
import { handlingFee, openApplication } from '../refund/ticketApplications'
import { addFlightTicket } from './ticketSamples'
import type { World } from '../world'

/**
 * These numbers do more than name the samples. For the journeys that go through `addWaiting`,
 * parity picks the booker, and `addNamed` turns the last two digits into an age in hours.
 * 2_601_260_001 is odd, so `world.users[1]` books it, and it was created one hour ago.
 */
export const toApprove = {
  /** Under a rule of two levels, at which she chooses the next approver. */
  twoLevels: 2_601_260_001,
  roundTrip: 2_601_260_002,
  /** With a transfer, and against the policy. */
  againstPolicy: 2_601_260_003,
  /** Booked already. */
  urgent: 2_601_260_004,
  withAttachments: 2_601_260_005,
  abroad: 2_601_260_006,
  transferTrain: 2_601_260_007,
  car: 2_601_260_008,
  byLink: 2_601_260_009,
  /** The journeys of two applications; the change is under the rule of two levels. */
  refund: 2_601_260_051,
  change: 2_601_260_052,
}

/**
 * `addOlder` adds 0 to 19 to this, so it takes the endings 021 to 040. A new named sample must
 * stay out of that range.
 */
const firstOlder = 2_601_260_021
const chenJing = 10_003

const toCanton = (world: World, travellers: Person[], days: number) =>
  flights(world, travellers, [['CZ3108', 'PEK', 'CAN', days, '13:30', '16:45']], 1380)

/**
 * The pattern takes just the first traveller, so a ride has one passenger however many are passed,
 * and an empty list would throw.
 */
const ride = (world: World, [{ parChnName, mobile }]: Person[], days: number) => ({
  carItemId: world.nextNumber(),
  carItemStatus: '1',
  resStatus: 'RES',
  serviceType: 'SJ',
  startPosAddress: '望京东路8号院',
  endPosAddress: '首都国际机场T3',
  pickupDateTime: at(days, '10:30'),
  passengerVOList: [{ psgName: parChnName, mobile }],
})

function addWaiting(world: World, sample: Omit<NewJourney, 'booker'>, fields: Partial<Journey> = {}) {
  // 刘洋 and 赵敏 book for their colleagues.
  const booker = world.users[sample.journeyNo! % 2 ? 1 : 4]
  // The fields go on before the journey is sent, so the approval steps below already find its rule
  // and urgency in place. They follow the two defaults and can therefore replace them.
  const journey = Object.assign(createJourney(world, { booker, ...sample }), {
    travelPurpose: '项目实施',
    appJourneyDesc: '现场部署与验收',
    ...fields,
  })
  // The last argument is the approval level: a journey sent just now starts at the first one.
  askApprover(world, moveJourney(journey, 'sendForApproval'), 1)
  return journey
}

function addNamed(world: World) {
  const one = [world.people[9]]
  const pair = [world.people[7], world.people[13]]
  function add(
    journeyNo: number,
    items: JourneyItems,
    fields?: Partial<Journey>,
    kind?: Partial<NewJourney>,
  ) {
    // The ending 009 gives nine hours ago, so among the named journeys a higher number means an
    // older one.
    const createtime = Date.now() - (journeyNo % 100) * hour
    // `kind` is spread last, so a sample for two people replaces the single traveller given here.
    return addWaiting(world, { journeyNo, items, travellers: one, createtime, ...kind }, fields)
  }
  const plainFlight = (days: number) => ({ airItemVOList: [toCanton(world, one, days)] })

  add(toApprove.twoLevels, plainFlight(16), { apvruleId: 404, jourHighestApvLevel: '2' })

  const thereAndBack: Hop[] = [
    ['MU5108', 'PEK', 'SHA', 18, '11:00', '13:15'],
    ['MU5125', 'SHA', 'PEK', 20, '20:00', '22:20'],
  ]
  // The callback gives both segments the same insurance and fare rules; 1760 is passed as the
  // price of the whole round trip, not of one flight.
  const insured = flights(world, pair, thereAndBack, 1760, () => insuredWithRules)
  const roundTrip = { ...insured, jourType: 'RT1', flightSegType: 'RT' }
  add(toApprove.roundTrip, { airItemVOList: [roundTrip] }, { deliveryFee: 15 }, { travellers: pair })

  const viaXian: Hop[] = [
    ['MU2152', 'SHA', 'XIY', 21, '08:10', '10:45'],
    ['MU2339', 'XIY', 'URC', 21, '13:05', '17:20'],
  ]
  // Both flights become segments of one item. The policy fields belong to that item, so they are
  // laid over the result of `flights` and not passed as segment details.
  const transfer = {
    ...flights(world, one, viaXian, 2380),
    flightSegType: 'TS',
    contrPolicy: '1',
    contrContent: '未选择前后2小时最低价',
    contrReason: '会议时间无法调整',
    policyPrice: 420,
  }
  add(toApprove.againstPolicy, { airItemVOList: [transfer] })

  const urgent = add(toApprove.urgent, { trainItemVOList: [train(world, one, 1)] }, { approvalUrgency: '1' })
  // This is set after `addWaiting` has moved the journey and asked the approver, so nothing in
  // that sequence can replace the state again.
  urgent.jourState = '6'

  add(
    toApprove.withAttachments,
    { ...plainFlight(23), hotelItemVOList: [hotel(world, one, 23)] },
    {
      costCenterInfo: '北辰科技/研发中心(欧阳若兰)',
      customFieldVals: [{ customNameChn: '项目编号', inputValueChn: 'NH-2026-07' }],
      icsAttachment: 'journeys/邀请函 R&D#1.jpg',
      icsAttachment1: 'journeys/会议日程.png',
    },
  )

  // Two legs of one flight each, so neither has a transfer.
  const abroad = multiLegAbroad(world, one, [
    [['CA975', 'PEK', 'SIN', 30, '08:00', '14:20']],
    [['MU568', 'SIN', 'PVG', 34, '16:25', '21:55']],
  ])
  add(toApprove.abroad, { airItemVOList: [abroad] }, {}, { international: true })
  add(
    toApprove.transferTrain,
    { trainItemVOList: [transferTrain(world, pair, 12)] },
    {},
    { travellers: pair },
  )
  add(toApprove.car, { carItemVOList: [ride(world, one, 16)] })
  add(toApprove.byLink, plainFlight(26))
}

/** They fill the first page and reach three months back. The oldest four are decided. */
function addOlder(world: World) {
  for (let place = 0; place < 20; place++) {
    // The travellers are people 8 to 19 in turn; at place 12 the remainder is 0 again and person 8
    // comes back.
    const travellers = [world.people[8 + (place % 12)]]
    const days = 30 + place
    // The three kinds are wrapped in functions so that just the chosen one is built. Building them
    // all would draw numbers from the world for items that no journey holds.
    const items = [
      () => ({ airItemVOList: [toCanton(world, travellers, days)] }),
      () => ({ trainItemVOList: [train(world, travellers, days)] }),
      () => ({ hotelItemVOList: [hotel(world, travellers, days)] }),
    ][place % 3]()
    // Place 0 was created 5 days ago and place 19 100 days ago, so the order of the numbers runs
    // backwards in time.
    const createtime = Date.now() - 5 * (place + 1) * day
    const journey = addWaiting(world, { journeyNo: firstOlder + place, travellers, items, createtime })
    // Places 0 to 15 stay waiting. Of the other four, 16 to 18 are passed and 19 is turned down.
    if (place < 16) continue
    const passed = place < 19
    decideJourney(world, journey, passed, {
      curApvParId: chenJing,
      apvComm: passed ? '同意' : '请改为线上会议',
    })
  }
}

function addApplications(world: World) {
  const sample = { booker: world.users[4], travellers: [world.people[13]] }
  // Both applications name their approver by her id, as text.
  const toHer = { selectedApvers: String(chenJing), approvalUrgency: '0' }

  const refunded = addFlightTicket(world, { ...sample, journeyNo: toApprove.refund })
  // The ticket has to exist first, because the handling fee is worked out from it. '0' opens a
  // refund here, and '1' opens the change below.
  openApplication(world, refunded, '0', {
    ...toHer,
    refundType: '0',
    applyBCDesc: '客户取消了会议',
    applyBServiceFee: 20,
    applyBOperFee: handlingFee(refunded),
    attachList: [{ filePath: 'refunds/取消通知 A+B.jpg' }],
  })

  const changed = addFlightTicket(world, { ...sample, journeyNo: toApprove.change }, { apvRuleId: 404 })
  // The ticket's first segment supplies the cities and stations of the new flight, so the route
  // stays the same while flight and day change. The same segment is then sent along as the one to
  // be replaced.
  const [old] = changed.bcSegmentVOList
  // The day offset 47 stands in the date and in both times; move them together, or the segment
  // contradicts itself.
  const later = {
    sequenceNo: old.sequenceNo,
    airlineShortName: '国航',
    marketAirLine: 'CA',
    marketFltNo: '1557',
    cabinType: 'Y',
    cabinCode: 'M',
    takeOffCity: old.takeoffCity,
    takeOffStnCn: old.takeoffAirprotName,
    arriveStn: old.arriveStn,
    arriveStnCn: old.arriveAirportName,
    departureDate: dateText(at(47)),
    departureTime: '11:30',
    arrivalTime: '13:40',
    takeOffTime: at(47, '11:30'),
    arriveTime: at(47, '13:40'),
  }
  const fields = { applyBCDesc: '会议推迟两天', oldSegments: [old], applyChgSegments: [later] }
  openApplication(world, changed, '1', { ...toHer, ...fields })
}

/**
 * The samples are written into the given world. It must already hold users up to index 4 and
 * people up to index 19.
 */
export function addApprovalSamples(world: World) {
  addNamed(world)
  addOlder(world)
  addApplications(world)
}
