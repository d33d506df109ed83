/*
 * Builds journeys with their flight, train and hotel items, and moves them from state to state.
 * createJourney puts a new journey in state '1' at the front of `world.journeys`. Later changes of
 * `jourState` go through moveJourney, which checks the step against `moves` and then calls
 * bringItemsAlong, so that trains and stays follow. payJourney has to set the pay status before it
 * submits, because the submit move refuses status '0'. Issuing needs no timer: findJourney makes
 * that move when a journey is looked up late enough.
 */
import type { FlightSolution } from '../../../../app/core/records/flight'
import { findCity } from '../flight/airports'
import { at, dateText, day, hour, moment } from '../clock'
import { accountOf } from '../account/accounts'
import { company, highestLevelOf } from '../company'
import type { Item, Journey, JourneyItems } from './journeyRecord'
import type { Person } from '../people'
import { Refusal } from '../../refusal'
import type { User } from '../account/users'
import { subject, type World } from '../world'

/** What a journey needs to come into being; the rest of its record follows from it. */
export interface NewJourney {
  /**
   * Must match someone in `world.people` by `parId`, since the booker's name and telephone are
   * read from there.
   */
  booker: User
  /**
   * At least one. The first traveller supplies the approval rule, travel policy, cost centre and
   * contact for the whole journey.
   */
  travellers: Person[]
  /**
   * The lists are taken over, not copied: later moves change the status of these same item
   * objects.
   */
  items: JourneyItems
  international?: boolean
  private?: boolean
  /**
   * The moment of the call if left out. createWorld sorts its finished list by this, newest first.
   */
  createtime?: number
  /** For a sample that tests or the shell's screen name; else the next free one. */
  journeyNo?: number
}

/** What may happen to a journey: the states it may be in, and the one it comes to. */
const moves = {
  submit: { from: '13', to: '5' },
  sendForApproval: { from: '149', to: '2' },
  recall: { from: '2', to: '1' },
  pass: { from: '2', to: '3' },
  reject: { from: '2', to: '4' },
  issue: { from: '5', to: '6' },
  cancel: { from: '12349', to: '0' },
  applyCancel: { from: '56', to: 'c' },
}

/** The states of trains and stays in a journey that has been ordered or is over. */
const itemStates: Record<string, [train: string, stay: string] | undefined> = {
  5: ['1', 'RES'],
  6: ['2', 'CON'],
  c: ['2', 'CON'],
  0: ['0', 'CAN'],
  a: ['0', 'CAN'],
}

/**
 * The number of the first journey in an empty world; later ones count up from it.
 */
export const firstJourneyNo = 2_601_050_001

/**
 * findJourney compares with "greater than", so a journey is issued only once more than 5000 ms
 * have passed since `orderedAt`.
 */
const secondsToIssue = 5

/** A business journey goes on the company's account, unless its travellers have to pay online. */
export const billing = subject(() => ({ isOnline: false }))

/**
 * The default number is `firstJourneyNo` plus the journeys already there: the first gets
 * 2601050001, the third 2601050003. A journey created with a number of its own still counts
 * towards the length, so the order of creation decides the default numbers.
 */
export function createJourney(
  world: World,
  { booker, travellers, items, createtime = Date.now(), ...kind }: NewJourney,
) {
  const [first] = travellers
  const bookerPerson = world.people.find(({ parId }) => parId === booker.parId)!
  // A private journey needs no approval, whatever the traveller's rule says. Its highest level
  // then becomes '0', as it does for a business journey whose rule has a `needApv` other than '1'.
  const needApv = kind.private ? '0' : first.apvrule.needApv
  // The items are spread first, so the fields below win over any of the same name. Pay status '0'
  // means that submit is refused until payment; 'n' lets a business journey be submitted unpaid,
  // and checkPayable turns it away.
  const journey: Journey = {
    ...items,
    journeyNo: kind.journeyNo ?? firstJourneyNo + world.journeys.length,
    jourState: '1',
    di: kind.international ? 'i' : 'd',
    privateBookingType: kind.private ? '2' : '1',
    airItemPayStatus: kind.private || billing(world).isOnline ? '0' : 'n',
    createtime,
    needApv,
    apvruleId: first.apvrule.apvRuleId,
    jourHighestApvLevel: String(needApv === '1' ? highestLevelOf(first.apvrule.apvRuleId) : 0),
    travelPolicyId: first.travelProxy.travelPolicyId,
    costCenterInfo: first.costCenter,
    bookerId: booker.userId,
    bookerName: bookerPerson.parChnName,
    bookerTel: bookerPerson.mobile,
    contactName: first.parChnName,
    contactTel: first.mobile,
    contactEmail: first.email,
    agentId: company.agentId,
    corpCode: company.corpCode,
    corpId: company.corpId,
    isPayPwd: accountOf(world, booker).isPayPwd,
    bcConfigPO: { cancelPlannedTrip: '1', cancelScheduledTrip: '1' },
    apvHistoryVOList: [],
    passengerVOList: travellers.map((person) => ({
      ...ticketHolder(person),
      gender: person.gender,
      birthday: person.birthday,
      employeeNo: person.employeeNo,
      userLevel: person.userLevel,
    })),
    allPsgNames: travellers.map((person) => person.parChnName).join(','),
  }
  // At the front, so that the newest journey leads the list without sorting again.
  world.journeys.unshift(journey)
  return journey
}

/**
 * Looking a journey up may also change it: one in state '5' whose wait is over comes back in state
 * '6', with its trains and stays brought along. Code that reads `world.journeys` directly doesn't
 * trigger this.
 */
export function findJourney(world: World, journeyNo: string | number) {
  // The number may come as text, hence the conversion; text that is no number gives NaN, equals
  // nothing and ends in the refusal.
  const journey = world.journeys.find((one) => one.journeyNo === Number(journeyNo))
  if (!journey) throw new Refusal('BIZ_JOUR_NOT_EXISTS', `订单${journeyNo}不存在`)
  // Without `orderedAt` the time counts from 0, so such a journey is issued at its first lookup.
  if (journey.jourState === '5' && Date.now() - (journey.orderedAt ?? 0) > secondsToIssue * 1000) {
    moveJourney(journey, 'issue')
  }
  return journey
}

/**
 * Both checks come before the first change, so a refused move leaves the journey as it was.
 */
export function moveJourney(journey: Journey, move: keyof typeof moves) {
  const { from, to } = moves[move]
  // Each character of `from` is one state. Cancel is open to '1', '2', '3', '4' and '9', for
  // example, while a journey in '5' can only be issued or go to 'c'.
  if (!from.includes(journey.jourState)) {
    throw new Refusal('BIZ_JOUR_STATE_CHANGED', '订单状态已变化，请刷新后重试')
  }
  if (move === 'submit' && journey.airItemPayStatus === '0') {
    throw new Refusal('BIZ_JOUR_NOT_PAID', '订单尚未支付')
  }
  journey.jourState = to
  // Starts the wait that findJourney measures before it issues the tickets.
  if (move === 'submit') journey.orderedAt = Date.now()
  // Must follow the new `jourState`, from which the items take their own status.
  bringItemsAlong(journey)
  return journey
}

/** Trains and stays are as far as their journey. One that waits for a grab or a guarantee, or has failed, stays so. */
export function bringItemsAlong({ jourState, trainItemVOList, hotelItemVOList }: Journey) {
  // States missing from the table, such as '1' to '4', put trains at '0' and stays at 'RES'.
  const [train, stay] = itemStates[jourState] ?? ['0', 'RES']
  for (const item of trainItemVOList ?? []) {
    // Holds a train back only on the step to '2'. When the journey goes from '5' to '6', an
    // ordinary train goes from '1' to '2' and a grabbed one stays at '1'; one that already has '2'
    // keeps it, and a cancelled journey still takes both to '0'.
    const isGrabbing = item.grabTicketFlag === '1' && item.orderStatus !== '2' && train === '2'
    // Any other status is left alone, so a failed train isn't revived by a later move of its
    // journey.
    if (['0', '1', '2'].includes(String(item.orderStatus))) item.orderStatus = isGrabbing ? '1' : train
  }
  for (const item of hotelItemVOList ?? []) {
    // A stay that has reached 'CAN' is no longer under way and never comes back here, even if the
    // journey moves on.
    const isUnderWay = ['RES', 'CON'].includes(String(item.hotelBookStatus))
    if (isUnderWay && !item.guaranteeComfirm) item.hotelBookStatus = stay
  }
}

/** The approver's word on a journey, at the level that it has reached. Without `passed` it has just been sent to him. */
export function noteApproval(
  world: World,
  journey: Journey,
  apverParId: number,
  comment = '',
  passed?: boolean,
) {
  const approver = world.people.find(({ parId }) => parId === apverParId)
  // Only adds to the history; the journey's state is changed separately by moveJourney.
  // `undefined` is tested first, since a plain truth test would mix a request that is still open
  // ('0') with a rejection ('2').
  journey.apvHistoryVOList.push({
    toState: passed === undefined ? '0' : passed ? '1' : '2',
    apverName: approver?.parChnName ?? '',
    apverParId,
    apverLevel: journey.apvLevel ?? '1',
    apvComm: comment,
    createTime: Date.now(),
  })
}

export function checkPayable({ airItemPayStatus, jourState }: Journey) {
  // A first payment needs an empty status or '0', and a journey in state '1' or '3'. Status '2' or
  // 'f' passes below in any state, while 'n', '1' and '3' are refused.
  const isOpen = ['', '0'].includes(airItemPayStatus) && '13'.includes(jourState)
  // What a change owes, and a payment that has fallen through.
  if (!isOpen && !['2', 'f'].includes(airItemPayStatus))
    throw new Refusal('BIZ_PAY_NOT_OPEN', '订单无需支付或已支付')
}

/** The first payment also orders the tickets; a later one settles what the journey still owes. */
export function payJourney(journey: Journey) {
  checkPayable(journey)
  // Has to be read before the next line overwrites the status.
  const isRepayment = journey.airItemPayStatus === '2'
  // Status '2' becomes '3', anything else '1'. Submitting below would be refused if the status
  // were still '0'.
  journey.airItemPayStatus = isRepayment ? '3' : '1'
  // Only stays with payment method 'S' are marked as prepaid; those made by hotelItem have 'T' and
  // are passed over.
  for (const stay of journey.hotelItemVOList ?? []) {
    if (stay.paymentMethod === 'S') stay.prePayStatus = '1'
  }
  // A repayment leaves the journey's state alone, because its tickets were not waiting for this
  // money.
  return isRepayment ? journey : moveJourney(journey, 'submit')
}

/**
 * Both times belong to the same `day`: fareOf gives departure and arrival one date and subtracts
 * the times. From 08:00 to 10:15 makes 135 minutes, shown as "2:15". An arrival after midnight
 * would give a negative flying time.
 */
interface Leg {
  from: [code: string, city: string, airport: string, terminal: string]
  to: [code: string, city: string, airport: string, terminal: string]
  flight: string
  airline: string
  day: number
  leaves: string
  arrives: string
}

/** The flight as the search knows it, with a fare for it. */
const fareOf = ({ from, to, flight, airline, day, leaves, arrives }: Leg, price: number): FlightSolution => ({
  flightSegType: 'OW',
  price,
  cnTax: 50,
  yqTax: 20,
  serviceFee: 10,
  flightVOForAppList: [
    {
      flyTime: (at(0, arrives) - at(0, leaves)) / 60_000,
      tpm: 1160,
      airlineCode: flight.slice(0, 2),
      fltNo: flight.slice(2),
      airlineShortName: airline,
      departureAirport: from[0],
      departureCity: findCity(from[0], true)?.code,
      departureCityName: from[1],
      departureAirportName: from[2],
      departureTerm: from[3],
      departureDate: dateText(at(day)),
      departureTime: leaves,
      arrivalAirport: to[0],
      arrivalCity: findCity(to[0], true)?.code,
      arrivalCityName: to[1],
      arrivalAirportName: to[2],
      arrivalTerm: to[3],
      arrivalDate: dateText(at(day)),
      arrivalTime: arrives,
      cabinType: 'Y',
      cabinCode: 'V',
      craftCode: '73U',
      mealName: '点心',
    },
  ],
})

/**
 * Goes through bookedFare like a fare from the search, so both kinds of flight item have the same
 * fields.
 */
export const flightItem = (world: World, travellers: Person[], leg: Leg, price: number) =>
  bookedFare(world, travellers, fareOf(leg, price))

/** Minutes as a journey has them: "2:05". */
const hoursText = (minutes?: string | number | null) =>
  minutes && `${Math.floor(Number(minutes) / 60)}:${String(Number(minutes) % 60).padStart(2, '0')}`

/** What a fare becomes in a journey; prices are for one traveller. */
export function bookedFare(world: World, travellers: Person[], fare: FlightSolution) {
  // Needs at least one flight. With a transfer, the item leaves from the first flight's airport
  // and arrives at the last one's.
  const { flightVOForAppList: flights, enjoyFlyingPrice: service, fareRightVO } = fare
  const [first] = flights
  const last = flights.at(-1)!
  // Also limits `tktl`, the earlier of a day from now and an hour before departure: for a flight
  // in ten hours that is nine hours from now, for one in three days it is one day from now.
  const departureDate = moment(first.departureDate, first.departureTime)
  // A service's ticket price takes precedence over the fare's own price. Each flight becomes a
  // segment, and the transfer time is put on the first segment only.
  return {
    airItemNo: world.nextNumber(),
    airItemState: '1',
    jourType: 'OW',
    flightSegType: fare.flightSegType,
    totalPrice: Number(service?.ticketPrice ?? fare.price),
    airportTax: Number(fare.cnTax),
    fuelTax: Number(fare.yqTax),
    totalTax: Number(fare.cnTax) + Number(fare.yqTax),
    serviceFee: Number(fare.serviceFee ?? 0),
    agentServiceFee: Number(fare.agentServiceFee ?? 0),
    contrPolicy: fare.hasContraryPolicy ?? '0',
    contrContent: fare.contraryPolicyVOList?.map(({ reasonDesc }) => reasonDesc).join('；'),
    accountCode: fare.accountCode,
    cabinCodeName: first.cabinCodeName,
    daddReduceFeeTKTId: fare.daddReduceFeeTKTId,
    ...(fareRightVO && { agentFareLegalRightVO: fareRightVO }),
    ...(service && {
      enjoyFlyingAirInfoList: [{ productName: service.productType, productDetail: service.productDetail }],
    }),
    parGuestname: travellers.map((person) => person.parChnName).join(','),
    takeoffStn: first.departureAirport,
    arriveStn: last.arrivalAirport,
    departureDate,
    tktl: Math.min(Date.now() + day, departureDate - hour),
    segmentVOList: flights.map((flight, index) => ({
      segmentId: world.nextNumber(),
      marketAirline: flight.airlineCode,
      marketFltNo: flight.fltNo,
      airlineShortName: flight.airlineShortName,
      airlineFullName: flight.airlineShortName,
      carriageAirline: flight.codeShareAirline,
      carriageFltNo: flight.codeShareFltNo,
      takeoffTime: moment(flight.departureDate, flight.departureTime),
      arriveTime: moment(flight.arrivalDate, flight.arrivalTime),
      takeoffStn: flight.departureAirport,
      takeoffCity: flight.departureCity,
      takeoffCityName: flight.departureCityName,
      takeoffAirprotName: flight.departureAirportName,
      takeoffTerminal: flight.departureTerm?.replace('--', ''),
      arriveStn: flight.arrivalAirport,
      arriveCity: flight.arrivalCity,
      arriveCityName: flight.arrivalCityName,
      arriveAirportName: flight.arrivalAirportName,
      arriveTerminal: flight.arrivalTerm?.replace('--', ''),
      cabinType: flight.cabinType,
      cabinCode: flight.cabinCode,
      cabinCodeName: flight.cabinCodeName,
      craftTypeCode: flight.craftCode,
      mealName: flight.mealName,
      stopCityList: flight.stopCityList,
      stopover: flight.stopCityList?.length ? '1' : '0',
      stop: flight.stopCityList?.length ?? 0,
      flytime: hoursText(flight.flyTime),
      tpm: flight.tpm,
      lccCustomerRegulations: flight.lccCustomerRegulationList,
      ...(index === 0 && { transferDuration: hoursText(fare.transferVO?.transferDuration) }),
    })),
    passengerVOList: travellers.map((person) => ({
      ...ticketHolder(person),
      passengerId: person.parId,
      ticketNumber: '',
    })),
  }
}

/**
 * Departure and arrival must fall on the same day, as `costDayNum` is 0 and `costTime` is the
 * plain difference in minutes. At least one traveller is needed for the contact.
 */
export function trainItem(
  world: World,
  travellers: Person[],
  leg: { train: string; from: string; to: string; day: number; leaves: string; arrives: string },
  price: number,
): Item {
  // Starts at order status '0', which bringItemsAlong may then change. Seats count up from 12F, so
  // a second traveller sits in 13F.
  return {
    trainItemID: world.nextNumber(),
    trainItemStatus: '1',
    trainCode: leg.train,
    trainCodeType: '0',
    fromStation: leg.from,
    arriveStation: leg.to,
    startStation: leg.from,
    endStation: leg.to,
    fromTime: at(leg.day, leg.leaves),
    arriveTime: at(leg.day, leg.arrives),
    costDayNum: 0,
    costTime: (at(0, leg.arrives) - at(0, leg.leaves)) / 60_000,
    seatType: '3',
    orderStatus: '0',
    price,
    serviceFee: 5,
    hasServiceFee: '1',
    contrPolicy: '0',
    createTime: Date.now(),
    allPsgName: travellers.map((person) => person.parChnName).join(','),
    contactorName: travellers[0].parChnName,
    contactorMobile: travellers[0].mobile,
    passengerVOList: travellers.map((person, i) => ({
      ...ticketHolder(person),
      trainSequenceNo: 1,
      trainSeatType: '3',
      trainBox: '05',
      trainSeatNo: `${12 + i}F`,
      trainPrice: price,
    })),
  }
}

/**
 * The price is for one room and one night, whatever the number of travellers: two nights at 480
 * make an `amount` of 960, and checkout is two days after check-in.
 */
export function hotelItem(
  world: World,
  travellers: Person[],
  stay: { name: string; address: string; city: string; day: number; nights: number },
  pricePerNight: number,
): Item {
  // Starts as 'RES', one of the two statuses that bringItemsAlong may change. The first traveller
  // is the one who checks in.
  return {
    hotelItemId: world.nextNumber(),
    hotelItemState: '1',
    hotelBookStatus: 'RES',
    hotelSource: '1',
    vendorCode: 'ELONG',
    hotelName: stay.name,
    hotelAddress: stay.address,
    hotelTel: '010-55550100',
    hotelCity: stay.city,
    checkinDate: at(stay.day),
    checkoutDate: at(stay.day + stay.nights),
    livingNights: stay.nights,
    roomType: '高级大床房',
    roomBedType: '大床',
    roomCount: 1,
    meal: 'MEAL_ONE',
    internet: 'Y',
    amount: pricePerNight * stay.nights,
    paymentMethod: 'T',
    isDenyTravelPolicy: '1',
    createTime: Date.now(),
    checkInName: travellers.map((person) => person.parChnName).join(','),
    allCheckInName: travellers.map((person) => person.parChnName).join(','),
    contactorName: travellers[0].parChnName,
    contactorTel: travellers[0].mobile,
    passengerVOList: travellers.map((person, i) => ({
      ...ticketHolder(person),
      isCheckInPerson: i ? '0' : '1',
      corpId: company.corpId,
    })),
  }
}

/** Who isn't of the company has no number of a person. */
const isTemporary = ({ parId }: Pick<Person, 'parId'>) => (parId > 0 ? '0' : '1')

/**
 * The traveller's fields shared by the journey and its items. Only the first certificate is used,
 * so the order of a person's documents matters; without any, type and number are empty text.
 */
const ticketHolder = ({
  parId,
  parChnName,
  hostName,
  mobile,
  email,
  certCardVOAPPs: [document],
}: Person) => ({
  psgParId: parId,
  psgName: parChnName,
  hostName,
  mobile,
  email,
  isTempPsg: isTemporary({ parId }),
  certType: document?.type ?? '',
  certNo: document?.certNO ?? '',
})
