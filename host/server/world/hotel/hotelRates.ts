/*
 * Turns a fixed table of rooms and rates into the priced plans of a given hotel and stay. A rate
 * holds only what differs from the defaults; plansOf runs each rate of a room through planOf,
 * which prices the nights, checks them against the policy's cap and fills in the cancellation and
 * guarantee texts, and then adds the codes. Hotels under the company's own contracts take a
 * separate path, ownRoomsOf, with three offers and one price each. Both paths add to the hotel's
 * lowest price and share the wording for a broken cap.
 */
import type { EnterpriseRoom, GuaranteeRule, RatePlan } from '../../../../app/core/records/hotel'
import type { KnownHotel } from './hotels'

/**
 * What a rate leaves out is filled in by planOf: no meal, no cancellation, nine rooms left and no
 * guarantee.
 */
interface Rate {
  name: string
  vendor: keyof typeof vendors
  /** Yuan above the hotel's lowest price. */
  extra: number
  /** "T" at the hotel, "S" prepaid. */
  pays: 'T' | 'S'
  meal?: string
  cancelable?: keyof typeof cancelTexts
  /** Few rooms, or none. */
  left?: number
  guarantee?: GuaranteeRule
  /** What has changed when the rate is asked for alone. */
  later?: Partial<Pick<Rate, 'extra' | 'left'>>
  /**
   * Spread last into the plan, so these win over what planOf has worked out, such as specAuth and
   * guaranteeAuth.
   */
  fields?: RatePlan
}

export const vendors = { ELONG: '供应商甲', YLONG: '供应商乙', GTA: '境外供应商' }

/**
 * The keys are also the codes that a plan carries in its cancelRule, so renaming one changes the
 * output as well as the lookup.
 */
const cancelTexts = {
  true: '入住当天18:00前可免费取消。',
  limit: '入住前一天12:00前可免费取消，之后收取首晚房费。',
  false: '订单确认后不可取消或变更。',
}

const always = { method: 'Always', description: '预订此房型须以信用卡担保首晚房费。' }

/** Every hotel of the aggregator has these rooms; the first two are one group. */
export const rooms: { name: string; bed: string; desc: string; group?: number; rates: Rate[] }[] = [
  {
    name: '高级大床房',
    bed: '大床',
    desc: '28㎡ 有窗 3-8层',
    group: 1,
    rates: [
      { name: '标准价', vendor: 'ELONG', extra: 0, pays: 'T', cancelable: 'true' },
      {
        name: '协议价',
        vendor: 'ELONG',
        // It heads its room, which is priced "from" its first rate.
        extra: 0,
        pays: 'T',
        meal: 'MEAL_ONE',
        cancelable: 'true',
        fields: { specAuth: '1' },
      },
      { name: '预付特惠', vendor: 'ELONG', extra: 10, pays: 'S', left: 3, fields: { invoiceMode: 'H' } },
    ],
  },
  {
    name: '高级大床房(内景)',
    bed: '大床',
    desc: '26㎡ 内窗',
    group: 1,
    rates: [
      { name: '限时抢购', vendor: 'YLONG', extra: 30, pays: 'S', meal: 'MEAL_ONE', later: { extra: 260 } },
      { name: '尾房', vendor: 'YLONG', extra: 35, pays: 'S', left: 1, later: { left: 0 } },
      { name: '早鸟价', vendor: 'YLONG', extra: 40, pays: 'S', left: 0 },
    ],
  },
  {
    name: '商务双床房',
    bed: '双床',
    desc: '32㎡ 有窗 5-12层',
    group: 2,
    rates: [
      {
        name: '担保价',
        vendor: 'ELONG',
        extra: 50,
        pays: 'T',
        meal: 'MEAL_TWO',
        cancelable: 'limit',
        guarantee: always,
        fields: { guaranteeAuth: 'IS_GUARANTEE' },
      },
      {
        name: '晚到担保',
        vendor: 'YLONG',
        extra: 55,
        pays: 'T',
        cancelable: 'true',
        guarantee: {
          method: 'Arrival',
          arrivals: [{ holdTime: '1800' }],
          description: '18:00之后到店须担保。',
        },
      },
      {
        name: '多间担保',
        vendor: 'ELONG',
        extra: 60,
        pays: 'T',
        cancelable: 'limit',
        guarantee: { method: 'Room', rooms: [{ count: 2 }], description: '预订2间及以上须担保。' },
      },
      {
        name: '连住担保',
        vendor: 'ELONG',
        extra: 65,
        pays: 'T',
        cancelable: 'limit',
        guarantee: { method: 'Stay', stays: [{ day: 3 }], description: '连住3晚及以上须担保。' },
      },
      {
        name: '临近担保',
        vendor: 'ELONG',
        extra: 70,
        pays: 'T',
        cancelable: 'limit',
        guarantee: { method: 'Advance', advances: [{ day: 0 }], description: '此房型须提前担保。' },
      },
      {
        name: '国际卡担保',
        vendor: 'ELONG',
        extra: 75,
        pays: 'T',
        guarantee: always,
        fields: { guaranteeAuth: 'IS_GUARANTEE', guaranteeMode: 'I18N' },
      },
    ],
  },
  {
    name: '行政套房',
    bed: '特大床',
    desc: '56㎡ 含行政酒廊',
    rates: [
      {
        name: '行政礼遇',
        vendor: 'ELONG',
        extra: 320,
        pays: 'S',
        meal: 'MEAL_TWO',
        cancelable: 'limit',
        fields: { specAuth: 'Y', specType: '2S', hasServiceFee: '1', serviceFee: 10, maxGuestNum: 3 },
      },
      {
        name: '即订即保',
        vendor: 'YLONG',
        extra: 340,
        pays: 'S',
        meal: 'MEAL_EXIST',
        fields: { forceGuarantee: 'Y' },
      },
      { name: '内宾专享', vendor: 'GTA', extra: 360, pays: 'S' },
    ],
  },
]

/**
 * Found by identity, so the room must be the very object from the list; a copy would give "R0".
 * The code follows the position, and inserting a room renumbers those after it.
 */
export const roomCode = (room: (typeof rooms)[number]) => `R${rooms.indexOf(room) + 1}`

export interface Stay {
  /**
   * At least 1, because the average price is divided by it.
   */
  nights: number
  /** The policy's cap for a night. */
  cap?: number
  /** The rate is asked for alone, as just before it is booked. */
  isFresh?: boolean
}

const breach = (cap: number) => `超出差旅标准每晚${cap}元`

/** Every second night costs twenty yuan more. */
function planOf(hotel: KnownHotel, offered: Rate, { nights, cap, isFresh }: Stay) {
  // With isFresh, the later values replace the first ones: "限时抢购" goes from 30 to 260 yuan extra,
  // and "尾房" from one room left to none.
  const { name, vendor, extra, pays, guarantee, ...rate } = { ...offered, ...(isFresh && offered.later) }
  // Defaults apply only to undefined, so a left of 0 stays 0 and marks the nights as not
  // available.
  const { meal = 'MEAL_ABSENCE', cancelable = 'false', left = 9 } = rate
  // A hotel at 340 with 50 extra costs 390, 410 and 390 for three nights, on average 396.67.
  const prices = Array.from({ length: nights }, (_, night) => hotel.price + extra + (night % 2) * 20)
  const average = prices.reduce((sum, price) => sum + price, 0) / nights
  // The average counts, not the single night, and its fraction is dropped: 350.67 keeps within a
  // cap of 350. Without a cap nothing is over, but a cap of 0 is a cap.
  const isOver = cap !== undefined && Math.trunc(average) > cap
  return {
    vendor,
    plan: {
      rateplanname: name,
      paymentmethod: pays,
      averageprice: average.toFixed(2),
      rateLimited: cap ?? null,
      isConformed: isOver ? '0' : '1',
      reasons: isOver ? prices.map(() => ({ chineseResson: breach(cap) })) : null,
      specAuth: '0',
      guaranteeAuth: guarantee ? 'MAYBE_GUARANTEE' : 'NO_GUARANTEE',
      roomRates: prices.map((price) => ({
        price,
        meal,
        availNumber: left,
        roomStatus: left ? 'STATUS_AVAIL' : 'STATUS_NOAVAIL',
      })),
      policies2: {
        cancelRule: { cancelable, description: cancelTexts[cancelable] },
        guaranteeRule: guarantee ? { ...guarantee, guaranteeType: 'FIRST_NIGHT' } : null,
      },
      cancelPolicies: [{ longDesc: cancelTexts[cancelable] }],
      bookPolices: [{ longDesc: '14:00后入住，12:00前退房，入住时请出示有效证件。' }],
      guaranteePolicies: guarantee ? [{ longDesc: guarantee.description }] : [],
      ...rate.fields,
    },
  }
}

/** The plans of one room, each with its supplier. */
export const plansOf = (hotel: KnownHotel, room: (typeof rooms)[number], stay: Stay, copies = 1) =>
  Array.from({ length: copies }, () => room.rates)
    .flat()
    .map((rate, index) => {
      const { vendor, plan } = planOf(hotel, rate, stay)
      // Numbered before the filter below, so a plan has the same code whether or not the hotel
      // takes prepayment. Two copies of a room with three rates run from P1 to P6, with P4
      // repeating P1 under a new code.
      return { vendor, plan: { ...plan, roomTypeCode: roomCode(room), rateplancode: `P${index + 1}` } }
    })
    .filter(({ plan }) => hotel.takesPrepayment || plan.paymentmethod === 'T')

/**
 * The cap is checked against each room's single price, with no nights or average involved. A hotel
 * at 300 offers 300, 340 and 680; a cap of 350 marks only the last.
 */
export function ownRoomsOf(hotel: KnownHotel, cap?: number) {
  const offers = [
    { name: '标准间', bedType: '双床', extra: 0, meal: 'MEAL_TWO', paymentType: '0' },
    { name: '大床房', bedType: '大床', extra: 40, meal: 'MEAL_ONE', paymentType: '1' },
    { name: '套房', bedType: '大床', extra: 380, meal: 'MEAL_TWO', paymentType: '1' },
  ]
  // Taking extra out here keeps it from being spread into the result.
  return offers.map(({ extra, ...room }, index) => {
    const price = hotel.price + extra
    const isOver = cap !== undefined && price > cap
    return {
      ...room,
      roomtypeId: index + 1,
      price,
      paymentmethod: room.paymentType === '1' ? 'S' : 'T',
      guaranteeAuth: 'NO_GUARANTEE',
      enterpriseRoomTypePO: { paymentType: room.paymentType },
      contrpolicy: isOver ? '1' : '0',
      contraryPolicy: isOver ? breach(cap) : null,
      hasAgentServiceFee: '1',
      agentServiceFee: 5,
    } satisfies EnterpriseRoom
  })
}
