/** A travel policy in words. A field that is empty or the number 0 isn't set. */
import type { TravelPolicy } from '@/core/records/person'

export interface PolicyLine {
  label: string
  text: string
}

const cabinNames: Record<string, string | undefined> = {
  Y: '经济舱',
  F: '头等舱',
  C: '公务舱',
  W: '超级经济舱',
}

/** A policy has seat codes of its own. */
const seatNames: Record<number, string | undefined> = {
  0: '商务座',
  1: '特等座',
  2: '一等座(优选一等座)',
  3: '二等座',
  4: '高级软卧',
  5: '软卧(一等卧)',
  6: '硬卧(二等卧)',
  7: '软座',
  8: '硬座',
  9: '无座',
  10: '其他',
  99: '不可乘坐卧铺',
}

/** Here 0 is a rule, and only a number is one. */
function lowestPriceText({ lowestPrice, timePartHour }: TravelPolicy) {
  // Without hours the sentence stays and merely lacks the number.
  const hours = timePartHour ?? ''
  // A Map compares keys without converting them, so the text '1' finds nothing, while an object
  // would treat it like the number 1.
  const texts = new Map<unknown, string>([
    [0, '全天最低价'],
    [1, `以期望时间上下${hours}小时为基准最低价`],
    [3, `以所选航班上下${hours}小时为基准最低价`],
    [4, '本次航班最低价'],
  ])
  return texts.get(lowestPrice)
}

/**
 * A discount counts only beside a lowest price rule, and only from above 0 to below 10. With 8 and
 * 5 the text says 8.5, with 7 and no detail it says 7. An empty or unreadable discount fails the
 * comparisons.
 */
function discountText(policy: TravelPolicy) {
  const whole = Number(policy.discount)
  const tenths = Number(policy.discountDetail)
  const applies = lowestPriceText(policy) && whole > 0 && whole < 10
  return applies ? `折扣不高于${tenths > 0 ? `${whole}.${tenths}` : whole}折` : ''
}

function cabinText({ highestCabin, lowestPriceLimit, ageLimit }: TravelPolicy) {
  if (!highestCabin) return ''
  // `join` writes undefined as nothing, so an unknown cabin code leaves just the additions.
  return [
    cabinNames[highestCabin],
    lowestPriceLimit === '1' ? ' 最低价' : '',
    ageLimit === '1' ? ' （年满50周岁，且飞行时间超过4小时，可乘坐公务舱）' : '',
  ].join('')
}

/**
 * The order here is the order on the page. `textOf` may give any empty value, such as 0 or
 * undefined, for a rule that isn't set; `flightLines` drops those.
 */
const flightRules: { label: string; textOf: (policy: TravelPolicy) => unknown; domesticOnly?: true }[] = [
  { label: '最低价政策', textOf: lowestPriceText },
  { label: '折扣价政策', textOf: discountText, domesticOnly: true },
  { label: '最高舱位限制政策', textOf: cabinText },
  {
    label: '最短飞行时间政策',
    textOf: ({ flightTime }) => flightTime && `最短飞行时间${flightTime}分钟`,
    domesticOnly: true,
  },
  {
    label: '最短飞行距离政策',
    textOf: ({ flightDistance }) => flightDistance && `最短飞行距离${flightDistance}公里`,
    domesticOnly: true,
  },
  {
    label: '最晚提前预订时间政策',
    textOf: ({ forwardOrderTime }) => forwardOrderTime && `最晚提前${forwardOrderTime}小时`,
  },
]

/**
 * For an international policy the domestic rules are removed before their texts are made. `{
 * flightTime: 60 }` gives one line at home and none abroad.
 */
export const flightLines = (policy: TravelPolicy, { international = false } = {}): PolicyLine[] =>
  flightRules
    .filter(({ domesticOnly }) => !(international && domesticOnly))
    .map(({ label, textOf }) => ({ label, text: String(textOf(policy) || '') }))
    .filter(({ text }) => text)

const hotelCaps = [
  ['一线城市', 'hotelBigCity'],
  ['二线城市', 'secondTierCity'],
  ['三线城市', 'thirdTierCity'],
  ['四线城市', 'fourthTierCity'],
  ['五线城市', 'fifthTierCity'],
  ['其他城市', 'hotelSmallCity'],
] as const

/**
 * A cap of 0 is left out, and 500 reads ￥500/间夜.
 */
export const hotelLines = (policy: TravelPolicy): PolicyLine[] =>
  hotelCaps
    .filter(([, field]) => policy[field])
    .map(([label, field]) => ({ label, text: `￥${policy[field]}/间夜` }))

/**
 * The fields are literal types through `as const`, which lets them index a policy.
 */
const seatLimits = [
  ['高铁/动车/城铁政策', 'seatTypeHighspeet'],
  ['最高卧铺限制', 'seatTypeSleeper'],
  ['普车/其他车次', 'seatTypeCommon'],
] as const

/**
 * The filter looks at the raw value: the number 0 is unset, but the text '0' passes and becomes
 * seat 0, 商务座. A code without a name keeps its line with an empty text.
 */
export const trainLines = (policy: TravelPolicy): PolicyLine[] =>
  seatLimits
    .filter(([, field]) => policy[field])
    .map(([label, field]) => ({ label, text: seatNames[Number(policy[field])] ?? '' }))
