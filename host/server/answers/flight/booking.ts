/*
 * Books flights and answers what is asked on the way there: insurance, delivery, baggage rules,
 * costs above policy and repeated bookings. Orders do not carry the fares themselves but places in
 * the session's search results; legsOf turns an order into such places and foundFare resolves
 * them, for the cost above policy as well as for the booking. The search therefore has to come
 * first, in the same session. Booking then turns fares into items and puts them on a new or
 * existing journey.
 */
import type { CombinedFlightOrder, FlightOrder } from '../../../../app/services/orders'
import { dateText } from '../../world/clock'
import { bookedFare, createJourney, findJourney } from '../../world/order/journeys'
import { outsideAddress } from '../../outside'
import type { Person } from '../../world/people'
import { Refusal } from '../../refusal'
import { personsOf } from '../../world/order/travellers'
import type { World } from '../../world/world'
import type { Answers, Session } from '../answer'
import { enjoyFlyingProducts } from './cabin'
import { foundFare } from './flight'

/** "0" for any booking, "1" business, "2" private; then name, price, most copies, seller and what it covers. */
const insurances = [
  ['0', '航空意外险', 30, 5, 'Brevant保险', '飞行意外身故、伤残最高赔付200万元。'],
  ['0', '航班延误险', 20, 1, '北辰保险', '航班延误3小时以上赔付300元，取消赔付200元。'],
  [
    '0',
    '商旅出行综合保障计划（含境内紧急救援、行李丢失及公共交通意外）',
    58,
    3,
    'Brevant经纪',
    '意外身故、伤残最高赔付100万元；意外医疗最高5万元；行李丢失或损坏最高2000元；含7×24小时境内紧急救援。保障期自起飞当日零时起7天。',
  ],
  ['1', '公务退改无忧险', 25.5, 1, 'Brevant销售', '因公务变更退票或改期，赔付手续费的80%。'],
  ['2', '家庭出行险', 18, 2, '北辰保险', '同行家人每人最高赔付50万元。'],
] as const

/**
 * The index counts within the filtered kind, so kind 0 gets infoId 8100, 8101 and 8102, kind 1
 * gets 8110 and kind 2 gets 8120. More than ten of one kind would run into the ids of the next.
 * The configId is shared by a whole kind.
 */
const insuranceConfig = (privateBookingType: string, origin: string) => ({
  privateBookingType,
  userTips: '1',
  insureInfoVOList: insurances
    .filter(([kind]) => kind === privateBookingType)
    .map(([kind, name, salePrice, insureMaxNum, insureCorp, content], index) => ({
      infoId: 8100 + Number(kind) * 10 + index,
      configId: 8200 + Number(kind),
      name,
      salePrice,
      insureMaxNum,
      insureCorp,
      content,
      platformLineOrNot: '1',
      insuranceUrl: outsideAddress(origin, name),
    })),
})

/** A fare that breaks the policy lies a fifth above it. */
function excess(session: Session, ...place: Leg) {
  const { hasContraryPolicy, price } = foundFare(session, ...place)
  // A price of 1203 gives 1203 / 5 = 240.6, rounded to 241; a fare within the policy gives 0.
  return hasContraryPolicy === '1' ? Math.round(Number(price) / 5) : 0
}

const sum = (amounts: number[]) => amounts.reduce((total, amount) => total + amount, 0)

/**
 * A tuple, so that it can be spread straight into foundFare after the session. The first number
 * picks the search, the others the group and the fare within it.
 */
type Leg = [leg: number, groupIndex?: number | null, index?: number | null]

/** The places of the ordered fares; two one-ways make a round trip. */
const legsOf = (order: FlightOrder & { sequenceOd?: number }): Leg[] =>
  order.flightType === 'RT'
    ? [
        [0, order.rtDepSolutionGroupIndex, order.rtDepSolutionIndex],
        [1, order.rtRtnSolutionGroupIndex, order.rtRtnSolutionIndex],
      ]
    : [[order.sequenceOd ?? 0, order.owSolutionGroupIndex, order.owSolutionIndex]]

function itemsOf(order: FlightOrder, travellers: Person[], world: World, session: Session) {
  return legsOf(order).map(([leg, ...place]) => {
    const fare = foundFare(session, leg, ...place)
    // Every traveller needs a seat in the same fare: 2 left for 3 travellers is refused. Fares
    // with specialCabinTag 1 skip this test.
    if (fare.specialCabinTag !== '1' && Number(fare.avSeats) < travellers.length) {
      throw new Refusal('BIZ_JOUR_CREATE_CHECKPRICEANDCABIN_FAIL', '舱位余座不足')
    }
    // Leg 0 takes the outward product and any other leg the return one. The value is matched
    // against productNo, such as "YX2"; without a match the item has no enjoyFlyingPrice.
    const productNo = leg ? order.enjoyFlyingReturnProductIndex : order.enjoyFlyingProductIndex
    // The fare is copied with its additions, so the one kept in the session's search stays
    // unchanged.
    const item = bookedFare(world, travellers, {
      ...fare,
      fareRightVO: fare.flightVOForAppList[0].fareLegalRightVO,
      enjoyFlyingPrice: enjoyFlyingProducts(fare).find((product) => product.productNo === productNo),
    })
    return {
      ...item,
      jourType: order.flightType,
      oi: leg ? 'i' : 'o',
      contrReason: order.contrReason,
      policyPrice: order.policyPrice,
      segmentVOList: item.segmentVOList.map((segment) => {
        // Insurance is keyed by both station codes run together, so PEK to SHA is found under
        // "PEKSHA". A segment without an entry stays as it is.
        const insurance = order.segmentInsureListMap[`${segment.takeoffStn}${segment.arriveStn}`]
        return insurance ? { ...segment, segmentInsureVO: {}, segmentInsureVOList: insurance } : segment
      }),
    }
  })
}

const travellersOf = ({ psgparVOList }: FlightOrder) =>
  psgparVOList.map(({ parId, chnsName, hostName, mobileNumber, email, certMap }) => {
    // Only the first certificate in the map is used; with an empty map, type and number are
    // undefined.
    const { certType, certNo } = Object.values(certMap).at(0) ?? {}
    return { psgParId: parId, psgName: chnsName, hostName, mobile: mobileNumber, email, certType, certNo }
  })

/** One order for each leg; they become one journey, or items of the journey that they name. */
function book(orders: FlightOrder[], world: World, session: Required<Session>) {
  // The first order speaks for all: travellers, approval rule, journey number and contact details
  // are read from it alone.
  const [order] = orders
  const travellers = personsOf(world, session.user, travellersOf(order), order.apvRuleId)
  // All legs are resolved and their seats tested before a journey is touched, so a refusal on the
  // second leg does not leave the first one booked.
  const flights = orders.flatMap((one) => itemsOf(one, travellers, world, session))
  if (order.journeyNo) {
    const journey = findJourney(world, order.journeyNo)
    // Flights are appended to those already there. The journey keeps its own contact and cost
    // details, as this branch returns before they are set.
    journey.airItemVOList = [...(journey.airItemVOList ?? []), ...flights]
    return String(order.journeyNo)
  }
  const journey = createJourney(world, {
    booker: session.user,
    travellers,
    items: { airItemVOList: flights },
    private: session.bookingType === '2',
  })
  const { contactName, contactEmail, contactMobileNo } = order
  // These details are no part of what createJourney takes, so they are laid over the finished
  // journey.
  Object.assign(journey, {
    contactName,
    contactEmail,
    contactTel: contactMobileNo,
    contactMobile: contactMobileNo,
    orderType: String(order.orderType),
    deliveryFee: order.deliveryFee,
    journeyExtensionVO: order.journeyExtensionVO,
    relatedApprovalNO: order.relatedApprovalNO,
    costCenterInfo: order.costCenterInfo,
  })
  return String(journey.journeyNo)
}

/**
 * One flight about to be booked. parID is a comma-separated list of traveller ids, and the lists
 * in tempBookInfo hold certificate numbers.
 */
interface RepeatQuestion {
  parID: string
  tempBookInfo: Record<string, string[]>
  takeOff: string
  arrivecity: string
  takeOffTime: string
}

/** The live flights of that day between these cities that one of the travellers has already. */
function repeatsOf({ parID, tempBookInfo, takeOff, arrivecity, takeOffTime }: RepeatQuestion, world: World) {
  const ids = parID.split(',')
  // Only the numbers matter for the comparison, so the keys of the map are dropped.
  const numbers = Object.values(tempBookInfo).flat()
  return world.journeys.flatMap(({ journeyNo, jourState, airItemVOList = [] }) =>
    (jourState === '0' ? [] : (airItemVOList as ReturnType<typeof bookedFare>[])).flatMap((item) => {
      // Departure city and day come from the first segment, the arrival city from the last, so a
      // connection A–B–C counts as A to C. For a round trip in one fare the last segment would end
      // at A again, hence the first one serves for both.
      const [first] = item.segmentVOList
      // A round trip in one fare comes home.
      const last = item.flightSegType === 'RT' ? first : item.segmentVOList.at(-1)!
      const isSame =
        first.takeoffCity === takeOff &&
        last.arriveCity === arrivecity &&
        dateText(first.takeoffTime) === takeOffTime
      // Either match is enough: a traveller without a matching id is still recognised by
      // certificate number.
      const known = item.passengerVOList.filter(
        ({ psgParId, certNo }) => ids.includes(String(psgParId)) || numbers.includes(certNo),
      )
      if (!isSame || !known.length) return []
      // One entry for each matching item, naming all its known travellers together, so two flights
      // on one journey can give two entries.
      return [
        {
          parID: known.map(({ psgParId }) => psgParId).join(','),
          parName: known.map(({ psgName }) => psgName).join(','),
          takeOff: first.takeoffCityName,
          arrivecity: last.arriveCityName,
          takeOffTime,
          journeyNo,
          repeatType: jourState === '6' ? '1' : '0',
        },
      ]
    }),
  )
}

export const booking: Answers = {
  // Returns the three kinds in the order 0, 1, 2, each with its own configuration.
  queryInsureDetail: (_fields, _world, { origin }) =>
    ['0', '1', '2'].map((kind) => insuranceConfig(kind, origin)),
  queryDeliveryFee: () => ({ price: 15 }),

  queryBaggageRules: (airlines: string[], _world, { origin }) =>
    [...new Set(airlines)].map((code) => {
      const baggageRules = `《${code}航空客票使用条件与行李规定》`
      return { baggageRules, baggageRuleUrl: outsideAddress(origin, baggageRules) }
    }),

  // The two lists run in parallel and the position is the leg: groups [4, 7] with indexes [0, 2]
  // mean fare 0 of group 4 on leg 0 and fare 2 of group 7 on leg 1.
  flightPolicyPrice: (fields: { solutionGroupIndex: number[]; solutionIndex: number[] }, _world, session) =>
    sum(
      fields.solutionGroupIndex.map((group, leg) => excess(session, leg, group, fields.solutionIndex[leg])),
    ),
  // Here each entry names its leg itself, so the order of the list does not matter.
  multiPolicyPrice: (
    legs: { sequenceOd: number; groupIndex: number; solutionIndex: number }[],
    _world,
    session,
  ) => sum(legs.map((leg) => excess(session, leg.sequenceOd, leg.groupIndex, leg.solutionIndex))),

  validateOnlinePayment: () => '1',
  // The answers for all flights are joined into one flat list, which is empty if nothing is
  // repeated.
  journeyRepeatValid: (flights: RepeatQuestion[], world) =>
    flights.flatMap((flight) => repeatsOf(flight, world)),

  /** What lies above the policy is the traveller's own. */
  suppAmountForCreateJourney: (order: FlightOrder | CombinedFlightOrder, _world, session) => {
    // A combined order is told by its multiOd key and brings a list of orders; a plain one is
    // wrapped so that both take the same path. A round trip adds up both of its legs.
    const orders = 'multiOd' in order ? order.airParamList : [order]
    return { usedSuppAmount: sum(orders.flatMap(legsOf).map((leg) => excess(session, ...leg))) }
  },
  // Both ways of ordering go through book, the plain order as a list of one, and return the
  // journey number as text.
  createJourney: (order: FlightOrder, world, session) => book([order], world, session),
  createCombinationJourney: ({ airParamList }: CombinedFlightOrder, world, session) =>
    book(airParamList, world, session),
}
