/** What a train item says of its seats, its prices and a ticket that is being grabbed. */
import type { TrainItem, TrainLeg } from '@/core/records/journey'
import { isFullChannel, isGrabOrder, isLegwork } from '@/core/records/train'
import type { UserVO } from '@/core/records/user'
import { isRestrictedUser } from '@/core/stores/login'
import { formatClock, sumInCents, twoDecimals } from '@/data'
import { codeText } from '@/services/codes/codeText'
import { trainSeatTypeName } from '@/services/codes/train'
import type { Fact } from '@/services/rules/order/detail/common'
import { yesOrNo } from '@/services/rules/order/detail/trains'
import { legsOf } from '@/services/rules/train/legs'
import { groupTrainTicketsByPassenger } from '@/services/rules/train/tickets'
import { priceFact } from '../money'

/** By seat type: the seats on either side of the aisle. */
const seatLetters: Record<string, string[] | undefined> = {
  0: ['AC', 'F'],
  1: ['AC', 'F'],
  2: ['AC', 'DF'],
  3: ['ABC', 'DF'],
}

/** Rows of two sides of seats; none where no seats were chosen. */
export function seatRows({ seatType = '', chooseSeats, grabTicketFlag, passengerVOList = [] }: TrainItem) {
  // Types outside the table have no drawing and end in an empty list.
  const sides = seatLetters[seatType]
  if (!sides || !chooseSeats || grabTicketFlag !== '0') return []
  // One row for a single passenger, two for more, never a third. With seats ABC and DF, "1A,2F"
  // marks A in row 1 and F in row 2, since each seat is looked up as row number plus letter.
  return (passengerVOList.length > 1 ? [1, 2] : [1]).map((row) =>
    sides.map((side) =>
      [...side].map((letter) => ({ letter, isChosen: chooseSeats.includes(`${row}${letter}`) })),
    ),
  )
}

/**
 * Code, times and stations are set apart by the given separator, while the two times and the two
 * stations are joined by a hyphen.
 */
const trainLine = (train: TrainLeg, between: string) =>
  [
    train.trainCode,
    [train.fromTime, train.arriveTime].map(formatClock).join('-'),
    [train.fromStation, train.arriveStation].join('-'),
  ].join(between)

const trainKind = codeText({ 0: '高铁/动车/城际', 1: '普通列车' }, '其他')

function grabFacts(item: TrainItem): Fact[] {
  const { grabFirstTrainNOVO: first, grabTrainNOVOList: trains, grabTrainSeatVOList: seats } = item
  // The first wish is worth showing only if another train was got. In states 0, 1 and 3 it stays
  // out even when the codes differ; a missing state doesn't hold it back.
  const gotAnother =
    first && !['0', '1', '3'].includes(item.orderStatus ?? '') && first.trainCode !== item.trainCode
  const seatLines = seats?.map(
    ({ trainType, seatType, seatTypePrice }) =>
      `（${trainKind(trainType)}）${trainSeatTypeName(seatType)}, ${twoDecimals(seatTypePrice)}元`,
  )
  // Missing lists give undefined values, not empty texts. The closing time depends on the seat
  // list: without wished seats it is left out, and with them an unknown time shows as empty.
  return [
    ['首选车次：', gotAnother && trainLine(first, ',')],
    ['备选车次：', trains?.map((train) => trainLine(train, ', ')).join('\n')],
    ['备选坐席：', seatLines?.join('\n')],
    ['抢票截止时间：', seats && (item.grabCloseTime ?? '')],
  ]
}

/**
 * The standing-ticket wish is tied to the grab flag '0', not to isGrabOrder, which decides about
 * the facts before it.
 */
export const wishFacts = (item: TrainItem): Fact[] => [
  ...(isGrabOrder(item) ? grabFacts(item) : []),
  ['是否接受无座：', item.grabTicketFlag === '0' && yesOrNo(item.grabAcceptNoSeat)],
  ['严格执行优选座规则：', yesOrNo(item.isMust)],
]

/** The facts of each leg. */
export function legPrices(item: TrainItem, user: UserVO): Fact[][] {
  const { passengerVOList: tickets = [], orderStatus } = item
  // Counts passengers, not tickets: one person with a ticket for each of two legs gives 1.
  const count = groupTrainTicketsByPassenger(tickets).length
  const seesAll = !isRestrictedUser(user)
  // The sum over the tickets of all legs, so each leg repeats the same total: 12 and 20 give
  // ￥32.00 on both.
  const issued = twoDecimals(...tickets.map(({ trainPrice }) => trainPrice))
  // Amounts may be false where a condition doesn't hold; those add nothing. A sum of zero leaves
  // the whole line out.
  const fee = (label: string, ...amounts: unknown[]) => {
    // Despite the name, the sum is in the unit of the amounts: a fee of 5 is shown as ￥5.00.
    const sum = sumInCents(...amounts)
    return sum ? [priceFact(label, sum, count)] : []
  }
  // The heading has an empty text if there are several legs and false for a single one, which
  // needs no number.
  return legsOf(item).map((leg, place, legs) => [
    [`行程${place + 1}:`, legs.length > 1 && ''],
    priceFact('成人票', leg.price, count),
    ...fee(
      '管理费',
      leg.hasAgentServiceFee === '1' && leg.agentServiceFee,
      leg.hasServiceFee === '1' && leg.serviceFee,
    ),
    ...fee('抢票费', leg.grabTicketFee),
    ...fee('技术服务费', seesAll && isFullChannel(item) && leg.sameWayServiceFee),
    ...fee('优购预订', seesAll && isLegwork(item) && leg.trainPurchaseFee),
    ['出票价格：', seesAll && orderStatus === '2' && `￥${issued}`],
  ])
}

/**
 * Any type other than '0', a missing one included, gets the second plan's title. The text has line
 * break tags in it and so needs a place that renders HTML.
 */
export const insuranceTerms = ({ insureType }: TrainItem) =>
  (insureType === '0' ? '太平出行无忧尊享计划一' : '太平出行无忧尊享计划二') +
  '<BR/>(一) 被保险人乘坐客运列车期间遭受意外伤害事故，并自事故发生之日起180日内因该事故身故或伤残的，' +
  '按保险金额给付保险金；身故前已给付伤残保险金的，从身故保险金中扣除。' +
  '<br/>(二) 被保险人因上述事故，自事故发生之日起180日内在保险人指定的医院（急救可就近）治疗所支出的合理医疗费用，' +
  '扣除50元免赔额后按90%给付。'
