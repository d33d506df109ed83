/** Records with plain values in every field that a test doesn't name. The trip is 张伟's, from Beijing to Shanghai. */
import type { CertCard } from '@/core/records/certificate'
import type { Flight, FlightSolution, SolutionGroup } from '@/core/records/flight'
import type {
  AirItem,
  AirSegment,
  HotelItem,
  JourneyPassenger,
  JourneyVO,
  TrainItem,
} from '@/core/records/journey'
import type { BookingPassenger } from '@/core/records/passenger'
import type { ParInfo } from '@/core/records/person'
import type { Train, TrainSeat } from '@/core/records/train'
import type { UserVO } from '@/core/records/user'
import { moment } from '../server/world/clock'

/**
 * Takes a function rather than a record, so each call builds new nested lists and a test that
 * changes one can't affect the next. The merge is shallow: `aFare({ price: 500 })` keeps the tax
 * of 50, but a given list or nested record replaces the plain one whole. A field given as
 * `undefined` also wins, which is how `aGuest` drops `parId`. `NoInfer` makes the type come from
 * the explicit argument, not from the plain values.
 */
const builder =
  <T>(plain: () => NoInfer<T>) =>
  (fields: Partial<T> = {}): T => ({ ...plain(), ...fields })

/**
 * The number is the same as `certNo` in `aJourneyPassenger`; change both together, or the
 * booking's traveller and the journey's no longer match.
 */
export const anIdCard = builder<CertCard>(() => ({
  type: '1',
  certName: '身份证',
  certNO: '110105199003070211',
  defaultCert: true,
}))

/**
 * The common base of `aUser` and `aPassenger`, so the user who signs in and the default traveller
 * share `parId` 10001, which is also `psgParId` in a journey.
 */
const aPerson = builder<ParInfo>(() => ({
  parId: 10_001,
  parChnName: '张伟',
  hostName: '张伟',
  mobile: '13800010001',
  userLevel: '1',
  certCardVOAPPs: [anIdCard()],
}))

/**
 * To vary one field of the person, pass a complete `parInfo`; nothing is merged into the plain
 * one.
 */
export const aUser = builder<UserVO>(() => ({
  corpCode: 'BEICHEN',
  userName: 'zhangwei',
  userType: '1',
  parInfo: aPerson(),
}))

/** A traveller as a booking carries him. */
export const aPassenger = builder<BookingPassenger>(aPerson)

/** A traveller who is no person of the company. */
export const aGuest = (name: string, certNO = '110105197502030311') =>
  aPassenger({ parId: undefined, parChnName: name, hostName: name, certCardVOAPPs: [anIdCard({ certNO })] })

/** A flight as a search finds it, two days after the clock's start. */
export const aFlight = builder<Flight>(() => ({
  airlineCode: 'MU',
  fltNo: '5101',
  departureCity: 'BJS',
  departureCityName: '北京',
  departureAirport: 'PEK',
  departureAirportName: '首都国际机场',
  departureDate: '2026-01-05',
  departureTime: '08:00',
  arrivalCity: 'SHA',
  arrivalCityName: '上海',
  arrivalAirport: 'SHA',
  arrivalAirportName: '虹桥国际机场',
  arrivalDate: '2026-01-05',
  arrivalTime: '10:15',
  cabinType: 'Y',
}))

/**
 * Only what differs from `aFlight` is named here: airline, cabin and times carry over, so this is
 * MU5102 from 08:00 to 10:15, three days after the flight out. A test's own fields are laid over
 * the result.
 */
export const aReturnFlight = builder<Flight>(() =>
  aFlight({
    fltNo: '5102',
    departureCity: 'SHA',
    departureCityName: '上海',
    departureAirport: 'SHA',
    departureAirportName: '虹桥国际机场',
    departureDate: '2026-01-08',
    arrivalCity: 'BJS',
    arrivalCityName: '北京',
    arrivalAirport: 'PEK',
    arrivalAirportName: '首都国际机场',
    arrivalDate: '2026-01-08',
  }),
)

/**
 * Index 10 is also what `aFareGroup(1)` gives its fare, since a group multiplies its own index by
 * ten; group 2 holds fare 20.
 */
export const aFare = builder<FlightSolution>(() => ({
  solutionIndex: 10,
  flightSegType: 'OW',
  price: 900,
  cnTax: 50,
  yqTax: 20,
  serviceFee: 10,
  flightVOForAppList: [aFlight()],
}))

/** A group of a search with one fare, on these flights. */
export const aFareGroup = (
  index: number,
  fare: Partial<FlightSolution> = {},
  ...flights: Flight[]
): SolutionGroup => ({
  solutionGroupIndex: index,
  solutionVOForAppList: [
    aFare({ solutionIndex: index * 10, flightVOForAppList: flights.length ? flights : [aFlight()], ...fare }),
  ],
})

/**
 * Price and seats left are texts here, while `aTrainItem` holds the same 550 as a number.
 */
export const aTrainSeat = builder<TrainSeat>(() => ({
  seatIndex: 0,
  seatType: '3',
  seatTypeDes: '二等座',
  price: '550',
  leftNumber: '20',
  contrpolicy: '0',
}))

/** A train as a search finds it, two days after the clock's start. */
export const aTrain = builder<Train>(() => ({
  trainIndex: 0,
  trainCode: 'G1',
  trainType: '0',
  fromStation: '北京南',
  fromDate: '2026-01-05',
  fromTime: '07:00',
  arriveStation: '上海虹桥',
  arriveDate: '2026-01-05',
  arriveTime: '11:30',
  costTime: 270,
  seatList: [aTrainSeat()],
}))

/** A traveller as a journey and its items carry him. */
export const aJourneyPassenger = builder<JourneyPassenger>(() => ({
  psgParId: 10_001,
  psgName: '张伟',
  hostName: '张伟',
  isTempPsg: '0',
  mobile: '13800010001',
  certType: '1',
  certNo: '110105199003070211',
}))

/**
 * The flight of `aFlight` under a journey's field names, with date and time joined by `moment`
 * instead of standing in two fields.
 */
export const aSegment = builder<AirSegment>(() => ({
  segmentId: 1,
  marketAirline: 'MU',
  marketFltNo: '5101',
  airlineShortName: '东航',
  takeoffTime: moment('2026-01-05', '08:00'),
  arriveTime: moment('2026-01-05', '10:15'),
  takeoffStn: 'PEK',
  arriveStn: 'SHA',
  takeoffCity: 'BJS',
  arriveCity: 'SHA',
  takeoffCityName: '北京',
  arriveCityName: '上海',
  takeoffAirprotName: '首都国际机场',
  arriveAirportName: '虹桥国际机场',
  cabinType: 'Y',
}))

/**
 * The amounts repeat those of `aFare`. `jourType` and the segments don't follow from each other,
 * so a test with a return flight has to give both.
 */
export const aFlightItem = builder<AirItem>(() => ({
  airItemNo: 1,
  airItemState: '1',
  jourType: 'OW',
  totalPrice: 900,
  airportTax: 50,
  fuelTax: 20,
  segmentVOList: [aSegment()],
  passengerVOList: [aJourneyPassenger()],
}))

export const aTrainItem = builder<TrainItem>(() => ({
  trainItemID: 1,
  trainItemStatus: '1',
  trainCode: 'G1',
  fromStation: '北京南',
  arriveStation: '上海虹桥',
  fromTime: moment('2026-01-05', '07:00'),
  arriveTime: moment('2026-01-05', '11:30'),
  price: 550,
  passengerVOList: [aJourneyPassenger()],
}))

/**
 * Nights and amount are not worked out from the dates. The plain values agree, as January 5 to 7
 * is 2 nights and 2 x 400 for one room is 800, so a test that moves a date should give the others
 * too.
 */
export const aHotelItem = builder<HotelItem>(() => ({
  hotelItemId: 1,
  hotelItemState: '1',
  hotelName: '上海江畔酒店',
  checkinDate: moment('2026-01-05', '00:00'),
  checkoutDate: moment('2026-01-07', '00:00'),
  livingNights: 2,
  roomType: '大床房',
  roomCount: 1,
  amount: 800,
  paymentMethod: 'T',
  passengerVOList: [{ ...aJourneyPassenger(), name: '张伟', isCheckInPerson: '1' }],
}))

/** A domestic business journey that needs no approval, without items: `aJourney({ airItemVOList: [aFlightItem()] })`. */
export const aJourney = builder<JourneyVO>(() => ({
  journeyNo: 7,
  di: 'd',
  privateBookingType: '1',
  needApv: '0',
  passengerVOList: [aJourneyPassenger()],
}))
