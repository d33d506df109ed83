/** A journey's train items as their blocks show them. */
import type { TrainItem, TrainLeg, TrainTicket } from '@/core/records/journey'
import { isGrabOrder } from '@/core/records/train'
import { certTypeName, formatClock, maskMiddle, maskName, weekdayName } from '@/data'
import { durationBetween, trainOrderStatusText, trainTransferText } from '@/services/codes/order'
import { trainSeatTypeName } from '@/services/codes/train'
import { transferLegsOf } from '@/services/rules/train/legs'
import { ticketsOfEachPassenger } from '../../train/tickets'
import { policyOf, timeText, type Fact, type Mark } from './common'

const endOf = (moment: number | undefined, station: string | undefined, sign: string) => ({
  day: `${timeText(moment, 'M月D日')} ${weekdayName(moment) ?? ''}`,
  time: formatClock(moment),
  station,
  /** Whether the train begins or ends here, or passes through. */
  sign,
})

/**
 * Serves both a whole train and one leg of a transfer. The two are told apart by identity, not by
 * a flag.
 */
function ticketOf(leg: TrainLeg, item: TrainItem, { hooksApproval }: Mark) {
  const { fromTime = 0, arriveTime = 0, fromStation, arriveStation } = leg
  // True only when the caller passes the item itself as the leg. Handing in a copy of the item
  // would blank the signs at both stations.
  const isDirect = leg === item
  // A direct train shows "始" or "终" where the station is the train's own terminus and "过"
  // elsewhere; a transfer leg shows nothing.
  const sign = (isTerminus: boolean, text: string) => (isDirect ? (isTerminus ? text : '过') : '')
  const from = endOf(fromTime, fromStation, sign(item.startStation === fromStation, '始'))
  const to = endOf(arriveTime, arriveStation, sign(item.endStation === arriveStation, '终'))
  // `daysLater` compares the printed days, so equal days give "" and others "+2" for a
  // `costDayNum` of 2, or "+1" when it is missing or 0. Missing times were defaulted to 0, which
  // leaves `spendTime` empty and `isShowStop` false. In approval, stops are hidden for direct
  // trains only.
  return {
    leg,
    from,
    to,
    daysLater: from.day === to.day ? '' : `+${item.costDayNum || 1}`,
    spendTime: fromTime && arriveTime ? durationBetween(arriveTime, fromTime) : '',
    isShowStop: fromTime > Date.now() && !(hooksApproval && isDirect),
  }
}

export type TicketView = ReturnType<typeof ticketOf>

/** "二等座 · 05车厢 · 12F" */
function seatText(ticket: TrainTicket, item: TrainItem, transferLegs?: TrainLeg[]) {
  const { trainSequenceNo = 1, trainSeatType, trainBox, trainSeatNo = '' } = ticket
  // `trainSequenceNo` counts from 1, so a ticket with 2 reads `transferLegs[1]`. On a transfer the
  // leg's seat type is used and the ticket's own is ignored; on a direct train the ticket's comes
  // first, then the item's.
  const seatType = transferLegs ? transferLegs[trainSequenceNo - 1]?.seatType : trainSeatType || item.seatType
  return trainSeatTypeName(seatType) + (trainBox ? ` · ${trainBox}车厢 · ${trainSeatNo}` : '')
}

function grabFacts({
  grabTrainNOVOList = [],
  grabSeatType,
  grabCloseTime,
  grabAcceptNoSeat,
}: TrainItem): Fact[] {
  // Each alternative train becomes one line, such as "G1，08:00-12:00，北京-上海".
  const trains = grabTrainNOVOList.map(({ trainCode, fromTime, arriveTime, fromStation, arriveStation }) =>
    [
      trainCode,
      [fromTime, arriveTime].map(formatClock).join('-'),
      [fromStation, arriveStation].join('-'),
    ].join('，'),
  )
  // Missing or empty texts become false here. The last entry differs: anything but "1", even a
  // missing flag, reads "不接受无座".
  return [
    ['备选车次', trains.join('\n')],
    ['备选坐席', grabSeatType || false],
    ['抢票截止时间', grabCloseTime || false],
    ['', grabAcceptNoSeat === '1' ? '接受无座' : '不接受无座'],
  ]
}

/**
 * Tests for a letter anywhere in the code: "1A" gives "1A靠窗", "1C" gives "1C过道", and "1B" stays as
 * it is.
 */
function seatPlace(code: string) {
  if (/[AF]/.test(code)) return `${code}靠窗`
  return /[CD]/.test(code) ? `${code}过道` : code
}

/**
 * Three outcomes: a missing or empty flag gives false, "1" gives "是", and any other value, such as
 * "0", gives "否".
 */
export const yesOrNo = (flag?: string) => Boolean(flag) && (flag === '1' ? '是' : '否')

const seatFacts = ({ chooseSeats, isMust, grabAcceptNoSeat }: TrainItem): Fact[] => [
  ['选座信息', chooseSeats?.split(',').map(seatPlace).join('，') || false],
  ['严格执行选座', yesOrNo(isMust)],
  ['是否接受无座', yesOrNo(grabAcceptNoSeat)],
]

/**
 * The item is spread first, so the computed fields win over fields of the same name. `grab` and
 * `seat` exclude each other: a grab order shows its alternatives, and any other order shows seat
 * wishes if it has them.
 */
export function trainInfoOf(item: TrainItem, mark: Mark) {
  const transferLegs = transferLegsOf(item)
  const isGrabbing = isGrabOrder(item)
  return {
    ...item,
    statusText: trainOrderStatusText(item.orderStatus),
    transfer: transferLegs && trainTransferText(transferLegs),
    trainTicket: (transferLegs ?? [item]).map((leg) => ticketOf(leg, item, mark)),
    passenger: ticketsOfEachPassenger(item.passengerVOList).map((tickets) => {
      // The person's details come from the first ticket of the group, so a group must hold at
      // least one. The other tickets add only their seat texts.
      const [{ isTempPsg, psgName, certType, mobile }] = tickets
      return {
        isTempPsg,
        psgName: mark.hooksApproval ? maskName(psgName) : psgName,
        certName: certTypeName(certType),
        mobile: maskMiddle(mobile, 3, 2),
        passengerTrain: tickets.map((ticket) => seatText(ticket, item, transferLegs)),
      }
    }),
    grab: isGrabbing ? grabFacts(item) : undefined,
    seat: !isGrabbing && (item.chooseSeats || item.grabAcceptNoSeat) ? seatFacts(item) : undefined,
    policy: policyOf(item),
  }
}

export type TrainInfo = ReturnType<typeof trainInfoOf>
