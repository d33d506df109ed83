/** The items of the sample orders, with the details that only an order's own page shows. */
import { at } from '../clock'
import type { Item } from '../order/journeyRecord'
import { flightItem, hotelItem, trainItem } from '../order/journeys'
import type { Person } from '../people'
import type { World } from '../world'

/**
 * The order matters, since `flightItem` receives these tuples as they are.
 */
type Airport = [code: string, city: string, airport: string, terminal: string]

/**
 * `satisfies` checks the entries but keeps their exact keys. `Hop` builds its airport type from
 * those keys, so a hop with an airport not listed here fails to compile.
 */
const airports = {
  PEK: ['PEK', '北京', '首都国际机场', 'T3'],
  SHA: ['SHA', '上海', '虹桥国际机场', 'T2'],
  PVG: ['PVG', '上海', '浦东国际机场', 'T1'],
  CAN: ['CAN', '广州', '白云国际机场', 'T2'],
  XIY: ['XIY', '西安', '咸阳国际机场', 'T3'],
  URC: ['URC', '乌鲁木齐', '天山国际机场', 'T4'],
  SIN: ['SIN', '新加坡', '樟宜机场', 'T1'],
  SYD: ['SYD', '悉尼', '金斯福德·史密斯机场', 'T1'],
} satisfies Record<string, Airport>

/**
 * The keys are the first two characters of a flight number. `Hop` allows just these prefixes, so a
 * new airline has to be added here first.
 */
const airlines = {
  CA: ['国航', '中国国际航空', '95583'],
  MU: ['东航', '中国东方航空', '95530'],
  CZ: ['南航', '中国南方航空', '95539'],
}

/** Flight number, airports, the day from today, and the two times. */
export type Hop = [
  flight: `${keyof typeof airlines}${number}`,
  from: keyof typeof airports,
  to: keyof typeof airports,
  day: number,
  leaves: string,
  arrives: string,
]

/** All the flights in one item; `details` adds to each segment. */
export function flights(
  world: World,
  travellers: Person[],
  hops: Hop[],
  price: number,
  details: (hop: Hop, place: number) => Item = () => ({}),
) {
  // `flightItem` makes an item with its own segment for each hop. The segments are all kept, but
  // of the items just the first survives.
  const items = hops.map((hop, place) => {
    const [flight, from, to, day, leaves, arrives] = hop
    // 'CA1315' gives 'CA', and with it the short name, the full name and the remark of 国航.
    const [airline, airlineFullName, airlineRemark] = airlines[flight.slice(0, 2) as keyof typeof airlines]
    const leg = { flight, airline, from: airports[from], to: airports[to], day, leaves, arrives }
    const item = flightItem(world, travellers, leg, price)
    const [segment] = item.segmentVOList
    // Where the segment has no city of its own, the airport code from the hop stands in.
    const cities = { takeoffCity: segment.takeoffCity ?? from, arriveCity: segment.arriveCity ?? to }
    // `details` is spread last, so a caller can replace a value such as the terminal as well as
    // add new ones.
    return {
      item,
      segment: { ...segment, ...cities, airlineFullName, airlineRemark, ...details(hop, place) },
    }
  })
  // Number, price and passengers come from the first hop, so the price counts once for the whole
  // trip. An empty list of hops would throw here.
  return { ...items[0].item, segmentVOList: items.map(({ segment }) => segment) }
}

/** The item's number and the traveller's place make a ticket's number its own. */
export const ticketed = <Flight extends { airItemNo: number; passengerVOList: object[] }>(item: Flight) => ({
  ...item,
  passengerVOList: item.passengerVOList.map((one, i) => ({
    ...one,
    ticketNumber: `999-2104${item.airItemNo}${i}`,
  })),
})

const insurance = {
  name: '航空意外险',
  salePrice: 30,
  insureMaxNum: 1,
  insureCorp: '安行财产保险',
  content: '航空意外身故及伤残保额300万元，意外医疗保额2万元。',
}

/**
 * `flights` copies the top level of this into a segment, but the nested insurance and rules remain
 * the same objects in all samples. Changing them in one order would change them in the others.
 */
export const insuredWithRules = {
  segmentInsureVO: insurance,
  segmentInsureVOList: [insurance],
  ei: '不得签转，退改收费',
  baggage: '免费托运行李20KG',
  airFareRule: {
    refundAndReissueFormat: [
      '经济舱（V）退改规则',
      '退票：起飞前7天5%，起飞前48小时15%，起飞前4小时30%，此后40%',
      '改期：起飞前7天免费，起飞前48小时10%，起飞前4小时20%，此后30%',
    ],
    baggage: {
      checkIn: {
        pieces: 1,
        weight: 20,
        weightUnit: 'kg',
        length: 100,
        width: 60,
        height: 40,
        sizeUnit: 'cm',
      },
      hand: { pieces: 1, weight: 8, weightUnit: 'kg' },
    },
  },
}

/** Each list of hops is one leg of the trip. */
export function multiLegAbroad(world: World, travellers: Person[], legs: Hop[][]) {
  const allowance = (kg: number, threeSum: number) => ({
    piecesWeightLimit: { allowedPieces: 1 },
    sizeLimit: { kg, threeSum },
  })
  // The baggage is keyed by flight number, so the rules are built per hop: for CA975 the entry is
  // `baggageInfo.CA975`.
  const rules = ([flight]: Hop) => ({
    airFareRule: {
      minStay: '无限制',
      maxStay: '12个月',
      cancelAndRefund: '起飞前：800元\n起飞后：不得退票',
      change: '起飞前：500元\n起飞后：1000元',
      baggageInfo: { [flight]: { checkIn: allowance(23, 158), hand: allowance(8, 115) } },
    },
  })
  // The price is 0 because just the segments of each leg are used; the trip's price is given once,
  // below.
  const listODAirItemVO = legs.map((hops) => {
    const { segmentVOList } = flights(world, travellers, hops, 0, rules)
    const [first] = segmentVOList
    // The leg cannot be empty at this point, since `flights` would already have thrown.
    const last = segmentVOList.at(-1)!
    // The duration is in minutes, from the first take-off to the last arrival, so waiting between
    // flights is included. `transferInfo` lists where the later flights of the leg take off, and
    // is null for a direct one.
    return {
      segmentVOList,
      takeoffStn: first.takeoffStn,
      arriveStn: last.arriveStn,
      departureCityName: first.takeoffCityName,
      arrivalCityName: last.arriveCityName,
      departureDate: first.takeoffTime,
      odFlyTime: (last.arriveTime - first.takeoffTime) / 60_000,
      transferInfo: hops.length > 1 ? segmentVOList.slice(1).map(({ takeoffCity }) => takeoffCity) : null,
    }
  })
  // The item is built once more from the first leg, now with the real price. Its segments are then
  // replaced by those of all legs in travel order, so the flat list and the legs share the same
  // segment objects.
  return {
    ...flights(world, travellers, legs[0], 9860),
    jourType: 'MD',
    listODAirItemVO,
    segmentVOList: listODAirItemVO.flatMap(({ segmentVOList }) => segmentVOList),
  }
}

/**
 * The fields after `trainItem` mark the ride as ticketed; `grabbedTrain` starts from this and
 * takes them back.
 */
export const train = (world: World, travellers: Person[], day: number): Item => ({
  ...trainItem(
    world,
    travellers,
    { train: 'G15', from: '北京南', to: '上海虹桥', day, leaves: '11:00', arrives: '15:33' },
    553,
  ),
  orderStatus: '2',
  outTicketBillNO: `E4721${world.nextNumber()}`,
})

export function transferTrain(world: World, travellers: Person[], day: number): Item {
  // `as const` keeps each entry a pair of ride and price. Without it the two would merge into one
  // mixed type, and the destructuring below would not compile.
  const rides = [
    [{ train: 'G79', from: '北京西', to: '广州南', day, leaves: '10:00', arrives: '17:38' }, 862],
    [{ train: 'G99', from: '广州南', to: '香港西九龙', day, leaves: '18:30', arrives: '19:29' }, 215],
  ] as const
  const legs = rides.map(([ride, price], i): Item => ({
    ...trainItem(world, travellers, ride, price),
    sequenceNo: i + 1,
  }))
  // The outer item departs as the first ride and arrives as the second. Its price is 862 + 215 =
  // 1077, written out again here, so it must follow a change to the rides. Each traveller has one
  // ticket per ride, told apart by `trainSequenceNo`: two travellers have four tickets.
  return {
    ...legs[0],
    arriveStation: legs[1].arriveStation,
    arriveTime: legs[1].arriveTime,
    price: 862 + 215,
    orderStatus: '2',
    outTicketBillNO: 'E260117304',
    chooseSeats: '1A,1C',
    isMust: '0',
    trainTransfer: '1',
    trainSegmentVOList: legs,
    passengerVOList: legs.flatMap(({ passengerVOList, sequenceNo }) =>
      (passengerVOList as Item[]).map((ticket) => ({ ...ticket, trainSequenceNo: sequenceNo })),
    ),
  }
}

export function grabbedTrain(world: World, travellers: Person[], day: number): Item {
  const item = train(world, travellers, day)
  // The alternative train further down runs between the same stations as the wanted one.
  const { fromStation, arriveStation } = item
  // While the ticket is being grabbed there is no bill number, coach, seat or ticket price, so
  // what `train` filled in is cleared again.
  return {
    ...item,
    orderStatus: '1',
    outTicketBillNO: null,
    channel: '2',
    grabTicketFlag: '1',
    grabTicketFee: 20,
    grabSeatType: '一等座',
    grabCloseTime: '发车前2小时',
    grabAcceptNoSeat: '0',
    grabTrainNOVOList: [
      {
        trainCode: 'G17',
        fromStation,
        arriveStation,
        fromTime: at(day, '13:00'),
        arriveTime: at(day, '17:35'),
      },
    ],
    passengerVOList: (item.passengerVOList as Item[]).map((ticket) => ({
      ...ticket,
      trainBox: null,
      trainSeatNo: null,
      trainPrice: null,
    })),
  }
}

/** A room for every two guests. */
export function hotel(world: World, guests: Person[], day: number): Item {
  const stay = { name: '珠江新城云庭酒店', address: '广州市天河区花城大道88号', city: 'CAN', day, nights: 2 }
  const item = hotelItem(world, guests, stay, 438)
  // With three guests there are `ceil(3 / 2)` = 2 rooms. Guests at even places check in, so the
  // first and the third do, one for each room.
  return {
    ...item,
    hotelBookNo: `H${world.nextNumber()}26`,
    hotelTel: '020-55550188,020-55550189',
    hotelAmenities: 'WF-TC-JS-ZC',
    roomCount: Math.ceil(guests.length / 2),
    serviceFee: 8,
    cancelHotelPolicy: '入住当天18:00前可免费取消',
    passengerVOList: (item.passengerVOList as Item[]).map((guest, i) => ({
      ...guest,
      isCheckInPerson: i % 2 ? '0' : '1',
    })),
  }
}
