/** What a traveller should know before his flights. */
import { JourState } from '@/core/records/journey'
import { timeText } from '@/services/rules/order/detail/common'
import { segmentsOf, type FlightInfo } from '@/services/rules/order/detail/flights'

export type NoticeTab = 'policy' | 'antifraud'

export const closingTip = '温馨提示：以上信息供您参考，更多详细信息，请您登录航司官网查看，以官方信息为准。'

/** Until the last flight has landed. */
export const isAhead = (items: FlightInfo[]) =>
  Math.max(...segmentsOf(items).map(({ arriveTime = NaN }) => arriveTime)) > Date.now()

/** When the tickets will be issued; nothing once that is settled. */
export function ticketingLine(items: FlightInfo[], jourState = '') {
  const deadlines = items.flatMap(({ tktl }) => tktl || [])
  if (!deadlines.length) return undefined
  const lastTktl = Math.max(...deadlines)
  const expected = `预计${timeText(lastTktl, 'M月D日 HH:mm')}前出票`
  if ([JourState.planned, JourState.inApproval, JourState.approved].includes(jourState))
    return `提交订单后，${expected}`
  if (jourState !== JourState.beingBooked) return undefined

  const takeoffs = items.flatMap(({ segmentVOList = [] }) =>
    segmentVOList.flatMap(({ takeoffTime }) => takeoffTime || []),
  )
  const isOverdue = lastTktl < Date.now() && takeoffs.length > 0 && Date.now() < Math.min(...takeoffs)
  return isOverdue ? '请和您的差旅服务商联系，确认出票结果' : `出票中，${expected}`
}

/** The first segment of each airline, which names its hotline. */
export const airlinesOf = (items: FlightInfo[]) =>
  segmentsOf(items).filter(
    (segment, place, all) =>
      all.findIndex(({ marketAirline }) => marketAirline === segment.marketAirline) === place,
  )
