/** Issued journeys of the last months, with tickets in every state. What is still to be flown lies weeks ahead. */
import type { RailTicket, TicketSegment } from '../../../../app/core/records/ticket'
import { at, day } from '../clock'
import type { JourneyItems } from '../order/journeyRecord'
import { createJourney, flightItem, moveJourney, trainItem, type NewJourney } from '../order/journeys'
import { railOrdersOf } from '../refund/railOrders'
import {
  cancelApplication,
  decideApplication,
  handlingFee,
  openApplication,
  settleChange,
  settleRefund,
} from '../refund/ticketApplications'
import { ticketSegment, ticketsOf, type Ticket } from '../refund/tickets'
import type { World } from '../world'
import { multiLegAbroad } from './orderItems'

/**
 * Taken from the third parameter of `flightItem`, so the sample legs below follow any change in
 * what that function accepts.
 */
type Leg = Parameters<typeof flightItem>[2]

const beijing: Leg['from'] = ['PEK', '北京', '首都国际机场', 'T3']
const shanghai: Leg['from'] = ['SHA', '上海', '虹桥国际机场', 'T2']
const canton: Leg['from'] = ['CAN', '广州', '白云国际机场', 'T2']
const chengdu: Leg['from'] = ['CTU', '成都', '双流国际机场', 'T2']

const toShanghai = {
  from: beijing,
  to: shanghai,
  flight: 'CA1519',
  airline: '国航',
  day: 45,
  leaves: '09:30',
  arrives: '11:45',
}
/**
 * Takes the airline from `toShanghai` and replaces all its other fields, so a new airline there
 * changes this leg too.
 */
const home = {
  ...toShanghai,
  from: shanghai,
  to: beijing,
  flight: 'CA1520',
  day: 48,
  leaves: '17:00',
  arrives: '19:20',
}
const toCanton = {
  from: beijing,
  to: canton,
  flight: 'CZ3102',
  airline: '南航',
  day: 50,
  leaves: '13:30',
  arrives: '16:50',
}
/**
 * Leaves Shanghai at 14:10 on day 45, the day `toShanghai` lands there at 11:45. The two legs thus
 * also make a transfer with 2 hours 25 minutes between flights.
 */
const onward = {
  from: shanghai,
  to: chengdu,
  flight: 'MU5411',
  airline: '东航',
  day: 45,
  leaves: '14:10',
  arrives: '17:25',
}

/** The numbers of the samples that tests name. A journey's one ticket has the number "999-" and the journey's. */
export const samples = {
  /** Under a rule of two levels, and insured. */
  twoLevels: 2_601_280_001,
  automatic: 2_601_280_002,
  b2g: 2_601_280_003,
  private: 2_601_280_004,
  roundTrip: 2_601_280_005,
  transfer: 2_601_280_006,
  withLounge: 2_601_280_007,
  checkedIn: 2_601_280_008,
  lowCost: 2_601_280_009,
  waitsForApprover: 2_601_280_010,
  applied: 2_601_280_011,
  refunded: 2_601_280_012,
  changed: 2_601_280_013,
  flown: 2_601_280_014,
  bookedByOther: 2_601_280_015,
  abroad: 2_601_280_040,
  trainForTwo: 2_601_280_051,
  trainByLegwork: 2_601_280_052,
  trainTransfer: 2_601_280_053,
  trainChanged: 2_601_280_054,
}

/**
 * Whatever is left out here gets its value in `addIssued`, where the fields of the sample are
 * spread over the defaults.
 */
type Sample = Pick<NewJourney, 'journeyNo'> &
  Partial<Pick<NewJourney, 'booker' | 'travellers' | 'private' | 'international' | 'createtime'>>

/** The later its number, the longer ago a sample was booked. */
function addIssued(world: World, sample: Sample, items: JourneyItems) {
  // The remainder of the number by 50 sets the age, four days for each step: …014 is booked 56
  // days before day -45, on day -101. `sample` is spread after the defaults, so its own booker,
  // travellers or `createtime` win, and `items` come last.
  const journey = createJourney(world, {
    booker: world.users[0],
    travellers: [world.people[0]],
    createtime: at(-45, '10:00') - ((sample.journeyNo ?? 0) % 50) * 4 * day,
    ...sample,
    items,
  })
  // Set before the two moves, so that the journey already has this pay status when it is submitted
  // and issued.
  if (sample.private) journey.airItemPayStatus = '1'
  return moveJourney(moveJourney(journey, 'submit'), 'issue')
}

/** An issued journey with one flight ticket, which gets the `fields`. */
export function addFlightTicket(
  world: World,
  sample: Sample,
  fields: Partial<Ticket> = {},
  legs: Leg[] = [toShanghai],
) {
  // One traveller holds the ticket, even if the sample names several. Without any, it is the first
  // of `world.people`, the same person that `addIssued` gives the journey.
  const [traveller] = sample.travellers ?? world.people
  // Every leg is priced for the whole trip, because just the first fare is kept below: with two
  // legs it carries 860 × 2 = 1720.
  const fares = legs.map((leg) => flightItem(world, [traveller], leg, 860 * legs.length))
  // Joins the legs into one fare: the first leg's item with the segments of all of them in flying
  // order. The segment type has to be on the item already, as the ticket is taken from the journey
  // made of it.
  const fare = {
    ...fares[0],
    flightSegType: fields.flightSegType ?? 'OW',
    segmentVOList: fares.flatMap(({ segmentVOList }) => segmentVOList),
  }
  // The spread above is shallow, so this writes to the passenger of `fares[0]` as well, which
  // isn't used again. The number must be there before the journey is created and issued.
  fare.passengerVOList[0].ticketNumber = `999-${sample.journeyNo}`
  const [ticket] = ticketsOf(world, addIssued(world, sample, { airItemVOList: [fare] }))
  return Object.assign(ticket, fields)
}

function addFlights(world: World) {
  const add = (journeyNo: number, fields?: Partial<Ticket>, legs?: Leg[]) =>
    addFlightTicket(world, { journeyNo }, fields, legs)
  // Merges into the first segment alone; later legs of a ticket stay as they are.
  const onSegment = (ticket: Ticket, fields: TicketSegment) =>
    Object.assign(ticket.bcSegmentVOList[0], fields)
  // Raised before each use, so the first unnamed journey is …016 and the last …026. A new named
  // flight sample must not take a number in that run, and the run must stay below …040, the ticket
  // abroad.
  let unnamed = samples.bookedByOther

  // Opens an application of kind "0" with the fees worked out for this ticket. `fields` come last
  // and can replace any default, and the ticket is returned so that a decision or settlement can
  // be chained.
  function applyForRefund(ticket: Ticket, fields = {}) {
    const estimate = { applyBOperFee: handlingFee(ticket), applyBServiceFee: 20 }
    openApplication(world, ticket, '0', {
      ...estimate,
      refundType: '0',
      applyBCDesc: '会议取消',
      phoneNo: ticket.mobile,
      ...fields,
    })
    return ticket
  }

  // Opens an application of kind "1" and then settles it with the new flight, ending in the given
  // state. The new fare of 2060 is the old 860 plus the 1200 of `cupClassFee`, so the three
  // numbers belong together.
  function change(ticket: Ticket, state: '6' | '7') {
    const bcApplyInfo = { cserviceFee: 20, cfee: 43, cupClassFee: 1200 }
    openApplication(world, ticket, '1', { applyBCDesc: '会议改期', phoneNo: ticket.mobile, bcApplyInfo })
    // No travellers are needed, since nothing but the flight segment is taken from this item.
    const [flight] = flightItem(world, [], { ...toShanghai, flight: 'CA1557', day: 46 }, 2060).segmentVOList
    settleChange(
      ticket,
      [{ ...ticketSegment(world, ticket.id, flight, 0), cabinType: 'C', cabinCode: 'J' }],
      state,
    )
  }

  onSegment(add(samples.twoLevels, { apvRuleId: 402 }, [toCanton]), {
    bcSegmentInsureList: [
      { name: '航空意外险', salePrice: 30, insureMaxNum: 1, insureNumbers: 'PA26012801', insureStatus: '1' },
    ],
  })
  add(samples.automatic, { autoTktStatus: '0', apvRuleId: 403 })
  add(samples.b2g, { b2gOrderID: 'B2G260128', issueBy: 12 }, [onward])
  // Goes round `add`, which passes on no more of a sample than its number; the journey booked by
  // the second user does the same.
  addFlightTicket(world, { journeyNo: samples.private, private: true }, {}, [home])
  // The type must be given along with the second leg, or the fare would be marked "OW" in spite of
  // its two segments.
  add(samples.roundTrip, { flightSegType: 'RT' }, [toShanghai, home])
  add(samples.transfer, { flightSegType: 'TS', flightAirLineType: '0' }, [toShanghai, onward])
  // The stop from 14:50 to 15:35 lies within the flight of `toCanton`, 13:30 to 16:50; keep it so
  // when the times change.
  onSegment(add(samples.withLounge, { hasLounge: true }, [toCanton]), {
    stopover: '1',
    stopCityList: [{ cityName: '武汉', arrivalTime: '14:50', departureTime: '15:35' }],
    agentFareLegalRightVO: {
      cabinLabel: '贵宾休息室',
      detailsPage: '起飞当日可使用出发机场的贵宾休息室一次。',
    },
  })
  onSegment(add(samples.checkedIn), {
    ticketStatus: '2',
    carriageAirline: 'ZH',
    carriageFltNo: '9151',
    carriageALShortName: '深航',
  })
  add(samples.lowCost, { lccPnr: 'QWERTY2601280' }, [{ ...onward, flight: '9C8819', airline: '春秋' }])

  applyForRefund(add(samples.waitsForApprover), {
    refundType: '1',
    tktInvRefd: '4',
    tktrfdRemark: '病退原因',
    applyBCDesc: '住院，无法出行',
    attachList: [{ filePath: 'refunds/诊断证明 1.jpg' }],
    selectedApvers: '10003',
    approvalUrgency: '0',
  })
  // The approver chosen in the application and the one who decides are the same person, once as
  // text and once as a number.
  const passed = applyForRefund(add(samples.applied), { selectedApvers: '10003', approvalUrgency: '0' })
  decideApplication(world, passed, true, { curApvParId: 10_003, apvComm: '同意' })
  settleRefund(applyForRefund(add(samples.refunded)))
  change(add(samples.changed), '7')
  add(samples.flown, {}, [{ ...toShanghai, day: -60 }])
  addFlightTicket(world, { journeyNo: samples.bookedByOther, booker: world.users[1] })

  cancelApplication(applyForRefund(add(++unnamed)), '会议照常举行')
  applyForRefund(add(++unnamed)).bcAppStatus = '10'
  settleRefund(applyForRefund(add(++unnamed, { autoTktStatus: '0' })), true)
  change(add(++unnamed), '6')
  // The status is written after the application is opened, so that it has the last word over
  // whatever opening sets.
  for (const bcAppStatus of ['4', '5', '9']) {
    const ticket = add(++unnamed)
    openApplication(world, ticket, '1', { applyBCDesc: '会议改期', phoneNo: ticket.mobile })
    ticket.bcAppStatus = bcAppStatus
  }
  // Each of these is booked before it is flown: …023 on day -137 for day -80, and …026 on day -149
  // for day -110. Keep that order when adding more.
  for (const flownDay of [-80, -90, -100, -110]) add(++unnamed, {}, [{ ...home, day: flownDay }])
}

const toNanjing = { train: 'G11', from: '北京南', to: '南京南', day: 44, leaves: '09:00', arrives: '12:25' }
const toHangzhou = {
  train: 'G7611',
  from: '南京南',
  to: '杭州东',
  day: 44,
  leaves: '13:20',
  arrives: '14:45',
}

/** An issued journey with one train order: a ticket for each traveller and leg. */
export function addRailOrder(world: World, sample: Sample, fields = {}, legs = [toNanjing]) {
  const items = legs.map((leg) => trainItem(world, sample.travellers ?? [world.people[0]], leg, 445))
  // With one leg this is `false`, and spreading it below adds nothing. With more, the order keeps
  // the first leg's departure and takes the last leg's arrival. The tickets of all legs move into
  // one list, where `trainSequenceNo` matches the `sequenceNo` of their segment.
  const transfer = legs.length > 1 && {
    trainTransfer: '1',
    arriveStation: items.at(-1)!.arriveStation,
    arriveTime: items.at(-1)!.arriveTime,
    trainSegmentVOList: items.map((item, place) => ({
      ...item,
      passengerVOList: undefined,
      trainSegmentId: item.trainItemID,
      sequenceNo: place + 1,
    })),
    passengerVOList: items.flatMap((item, place) =>
      (item.passengerVOList as RailTicket[]).map((passenger) => ({
        ...passenger,
        trainSequenceNo: place + 1,
      })),
    ),
  }
  // Later spreads win: the first leg, then the transfer, then the caller's `fields`.
  const journey = addIssued(world, sample, { trainItemVOList: [{ ...items[0], ...transfer, ...fields }] })
  return railOrdersOf(journey)[0]
}

function addTrains(world: World) {
  // Both are picked by their place in `world.people`, so a new order there changes who holds these
  // tickets.
  const [zhang, , , , , , , ouyang] = world.people
  const travellers = [zhang, ouyang]
  let unnamed = samples.trainChanged
  const addTicket = (journeyNo: number, fields: RailTicket, ticketModel = '1') =>
    Object.assign(addRailOrder(world, { journeyNo }, { ticketModel }).passengerVOList[0], fields)

  addRailOrder(world, { journeyNo: samples.trainForTwo, travellers })
  const byLegwork = addRailOrder(
    world,
    { journeyNo: samples.trainByLegwork, travellers },
    { ticketModel: '0' },
  )
  byLegwork.passengerVOList[1].trainRefundRepayFlag = '1'
  addRailOrder(world, { journeyNo: samples.trainTransfer }, {}, [toNanjing, toHangzhou])
  // The new ticket costs 467 against the old 445, and `fee` is that difference of 22. The train
  // runs overnight, from 21:20 to 06:35, hence the one day in `costDayNum`.
  addTicket(samples.trainChanged, {
    trainBCStatus: '8',
    fee: 22,
    trainChangedTktPO: {
      trainCode: 'D711',
      trainCodeType: '1',
      fromStation: '北京南',
      arriveStation: '南京',
      fromTime: at(44, '21:20'),
      arriveTime: at(45, '06:35'),
      costDayNum: 1,
      seatType: '12',
      trainBox: '08',
      trainSeatNo: '21下',
      price: 467,
      changeAndRefundAuth: true,
    },
  })
  const paidBack = { trainRefundAmount: 423, trainRefundMarkup: 5, trainRefundRunErrandsFee: 10 }
  addTicket(++unnamed, { trainBCStatus: '2', ...paidBack }, '0')
  for (const trainBCStatus of ['1', '3', '10']) addTicket(++unnamed, { trainBCStatus })
  addRailOrder(world, { journeyNo: ++unnamed, private: true })
  addRailOrder(world, { journeyNo: ++unnamed, booker: world.users[1] })
}

/** Only an order's page and the newer refund list show it. */
export function addTicketAbroad(world: World) {
  const travellers = [world.people[0]]
  const item = multiLegAbroad(world, travellers, [
    [['CA975', 'PEK', 'SIN', 52, '08:00', '14:20']],
    [['CA976', 'SIN', 'PEK', 56, '15:30', '21:45']],
  ])
  item.passengerVOList[0].ticketNumber = `999-${samples.abroad}`
  // The first trip becomes "o" and the second "i", which relies on the order of the trips passed
  // above.
  const trips = item.listODAirItemVO.map((trip, place) => ({ ...trip, odName: place ? 'i' : 'o' }))
  const airItemVOList = [{ ...item, jourType: 'RT', flightSegType: 'RT', listODAirItemVO: trips }]
  // The explicit `createtime` replaces the one from the number, which would be 160 days earlier
  // for …040.
  const kind = { journeyNo: samples.abroad, international: true, createtime: at(-45, '09:00') }
  addIssued(world, kind, { airItemVOList })
}

/**
 * `addTicketAbroad` isn't part of this; a caller who wants that ticket runs it separately.
 */
export function addTicketSamples(world: World) {
  addFlights(world)
  addTrains(world)
}
