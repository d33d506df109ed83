/** What a flight item says of its rules, tickets and extras. Rules are markup for an alert. */
import { i18n } from '@/core/i18n'
import {
  isInternational,
  type AirItem,
  type AirPassenger,
  type AirSegment,
  type AirTrip,
} from '@/core/records/journey'
import { sumInCents, twoDecimals } from '@/data'
import { codeText } from '@/services/codes/codeText'
import { timeText, type Fact } from '@/services/rules/order/detail/common'
import { citiesOf } from '@/services/rules/order/detail/flights'
import { priceFact } from '../money'

const { t } = i18n.global

export function tripRules({ ei, segmentVOList = [] }: AirTrip, di?: string) {
  // Segments without an allowance leave no blank line behind.
  const allowances = segmentVOList.map(({ baggage }) => (baggage ? `${baggage}<br />` : '')).join('')
  return `退改规定<br />${ei ?? ''}` + (isInternational({ di }) ? `<br />行李额规则<br />${allowances}` : '')
}

export function itemRules({ segmentVOList: segments = [], lccPnr }: AirItem, di?: string) {
  // An international segment without a rule borrows that of the first segment, which exists
  // because this runs only while mapping over `segments`. On a domestic item with `lccPnr` only
  // the first "#" is replaced: "A#B#C" gives "A - B#C".
  function ruleOf({ ei }: AirSegment) {
    if (isInternational({ di })) return ei || segments[0].ei
    return lccPnr ? ei?.replace('#', ' - ') : ei
  }
  // `||` lets an empty text, not just a missing one, fall back to the translated default.
  const blocks = segments.map(
    (segment) =>
      `${citiesOf(segment)}<br />退改规定:${ruleOf(segment) || t('tipEndorseRefund')}<br/>` +
      `行李规定:${segment.baggage || t('baggageAllowanceDefault')}<br/><br/>`,
  )
  return blocks.join('')
}

export function ticketDeadline({ lccPnr, tktl = 0 }: AirItem) {
  // Checked first, so `tktl` is ignored once the item has `lccPnr`.
  if (lccPnr) return '30分钟'
  // Values of 0 and 1, and a missing `tktl`, count as unknown rather than being formatted as a
  // time.
  return tktl > 1 ? timeText(tktl, 'YYYY年MM月DD日 HH:mm') : '未知'
}

export function priceFacts(item: AirItem) {
  // Each fact gets the unmultiplied amount together with this count, which is 0 when the passenger
  // list is missing.
  const count = item.passengerVOList?.length ?? 0
  return [
    priceFact('票价', item.totalPrice, count),
    priceFact('税费', item.totalTax, count),
    priceFact('含税价', sumInCents(item.totalPrice, item.totalTax), count),
    priceFact('管理费', sumInCents(item.serviceFee, item.agentServiceFee), count),
  ]
}

export function ticketFacts(
  { ticketNumber, relateInsureVOList = [], gpCheckNum }: AirPassenger,
  item: AirItem,
): Fact[] {
  // An empty array adds nothing in `flatMap`, so policies without a number leave no stray
  // semicolons.
  const policies = relateInsureVOList.flatMap(({ insureNumber }) => insureNumber || [])
  // A missing ticket number gives false, while an item with `lccPnr` gives an empty text for a
  // number that exists. Keep the two apart when changing this.
  return [
    ['票号', Boolean(ticketNumber) && (item.lccPnr ? '' : ticketNumber)],
    ['保单号', relateInsureVOList.length > 0 && policies.join(';')],
    ['查验单号', gpCheckNum || false],
  ]
}

const ticketState = codeText(
  {
    0: '可退改',
    1: '申请退票中',
    2: '已退票',
    3: '申请取消退票中',
    4: '申请改签中',
    5: '申请取消改签中',
    6: '已改签',
    7: '已改签',
  },
  '',
)

/**
 * One passenger may carry several states: "2,6" reads "已退票,已改签". Empty texts are filtered out so
 * that no lone commas remain.
 */
export const refundChangeState = ({ bcAppStatus = '' }: AirPassenger) =>
  bcAppStatus.split(',').map(ticketState).filter(Boolean).join(',')

/** A refund or a change has been settled. */
export const hasHandlingFees = ({ bcAppStatus = '' }: AirPassenger) => /[267]/.test(bcAppStatus)

type HandlingFees = Record<string, { dealBRealPrice?: number; totalChangeFee?: number } | undefined>

/** The facts of each ticket that the answer knows; it keeps its number among all of the passenger's. */
export function handlingFeeFacts({ ticketNumber = '', tktIdSign = '' }: AirPassenger, fees: HandlingFees) {
  // Ticket numbers are split at commas if there is one, else at semicolons; the ids in `tktIdSign`
  // are split at commas only.
  const numbers = ticketNumber.split(ticketNumber.includes(',') ? ',' : ';')
  // Only undefined hides the amount; a fee of 0 is still shown.
  const money = (amount?: number) => amount !== undefined && `¥ ${twoDecimals(amount)}`
  // Ids and numbers are matched by position, so both lists must keep their order. With ids "a,b,c"
  // and fees for a and c, the blocks are headed 票号1 and 票号3.
  return tktIdSign.split(',').flatMap((id, place): Fact[][] => {
    const fee = fees[id]
    if (!fee || !numbers[place]) return []
    return [
      [
        [`票号${place + 1}：`, numbers[place]],
        ['改签：', money(fee.totalChangeFee)],
        ['退款：', money(fee.dealBRealPrice)],
      ],
    ]
  })
}

export function insurancesOf({ segmentVOList = [], passengerVOList = [] }: AirItem) {
  // `segmentInsureVO` decides whether a segment is listed, `segmentInsureVOList` what is listed
  // for it. With the first alone, the entry has empty terms and no policies.
  return segmentVOList
    .filter(({ segmentInsureVO }) => segmentInsureVO)
    .map((segment) => {
      const policies = segment.segmentInsureVOList ?? []
      // `insureMaxNum` counts per person: 2 each for 3 passengers reads "x 6份(2份/人)".
      return {
        cities: citiesOf(segment, ' - '),
        terms: policies.map(({ name = '', content = '' }) => `${name}<br />${content}<br />`).join(''),
        policies: policies.map(({ name, salePrice, insureMaxNum: each = 0 }) => ({
          name,
          price: `￥${twoDecimals(salePrice)} x ${each * passengerVOList.length}份(${each}份/人)`,
        })),
      }
    })
}
