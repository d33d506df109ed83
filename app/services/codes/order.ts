import { isGovernmentFare } from '@/core/records/flight'
import { JourType, type JourneyVO } from '@/core/records/journey'
import { durationText } from '@/data'
import { protocolLabel } from '../rules/flight/protocolLabels'
import { carServiceTypes } from './car'
import { codeText } from './codeText'

const jourStates = codeText(
  {
    '0': '已取消',
    '1': '计划中',
    '2': '审批中',
    '3': '已通过',
    '4': '已拒绝',
    '5': '待订妥',
    '6': '已订妥',
    '7': '待审批',
    '8': '转线下',
    '9': '订单退回',
    c: '取消中',
    a: '已废除',
  },
  '',
)

export const jourStateText = (journey?: { jourState?: string } | null) =>
  jourStates(journey?.jourState) || '计划中'

/** The classic detail reads the letters in either case, and has no word for a state that it doesn't know. */
export function classicStateText({ jourState = '' }: { jourState?: string }) {
  const state = jourState.toLowerCase()
  return state === 'e' ? '已改签' : jourStates(state)
}

export const payStatusText = codeText(
  {
    n: '非在线支付',
    f: '支付异常',
    c: '支付成功、等待收款',
    b: '退款失败',
    '0': '待支付',
    '1': '支付成功',
    '2': '待补款',
    '3': '补款成功',
    '4': '支付取消',
    '5': '退款中',
    '6': '退款成功',
    '7': '补款取消',
    '8': '支付未知',
    '9': '线下支付成功（转账给TC）',
  },
  '',
)

/** The same with what is still owed, behind the page's own `label`. */
export function payStatusWithOwed({ airItemPayStatus: status, jourRepayVO }: JourneyVO, label: string) {
  const amount = jourRepayVO?.repayAmount
  return payStatusText(status) + (status === '2' && amount !== undefined ? `(${label}${amount})` : '')
}

export const apvStateText = codeText({ '0': '审批中', '1': '审批通过' }, '审批拒绝')

const trainOrderStates = codeText(
  {
    '0': '订单未提交',
    '1': '订单已提交',
    '2': '出票成功',
    '3': '出票失败',
    '4': '申请退票中',
    '5': '退票成功',
    '6': '退票失败',
    '7': '部分退票成功',
    '8': '订单提交失败',
    r: '取消抢票中',
    c: '取消抢票成功',
  },
  '未知',
)

/** The only table whose letters come in either case. */
export const trainOrderStatusText = (code?: string) => trainOrderStates(code?.toLowerCase())

export const hotelBookStatusText = codeText(
  {
    CON: '已确认',
    RES: '申请中',
    MOD: '已修改',
    CAN: '已取消',
    HAC: '已拒绝',
    TST: '测试',
    XXX: '客户取消',
    RCM: '房间确认',
    TRY: '申请待支付',
    SUM: '提交中',
    FAI: '提交失败',
    SCHEDULED: '预订中',
    FAILURE: '预订失败',
    NEW: '缓存单',
  },
  '',
)

/** Service types of rental cars, and in digits the order types of the map provider's ride-hailing. */
export const carOrderTypeText = codeText(
  { ...carServiceTypes, '1': '实时单', '2': '预约单', '3': '接机', '4': '送机' },
  '其他',
)

/** What the texts below read of a journey's flight item. */
interface AirItem {
  /** "OW" one way, "RT" round trip, "RT1" round trip held in one item. */
  jourType?: string
  segmentVOList?: AirSegment[]
  accountCode?: string
  issueBy?: string | number
  daddReduceFeeTKTId?: string | number
  enjoyFlyingAirInfoList?: unknown
  agentFareLegalRightVO?: unknown
  cabinCodeName?: string
}

interface AirSegment {
  fliggy?: unknown
  protocolType?: string
  takeoffAirprotName?: string
  arriveAirportName?: string
  takeoffTerminal?: string
  arriveTerminal?: string
}

export interface ProtocolTag {
  /** The fare agreement's label and its style key. */
  protocolVO: ReturnType<typeof protocolLabel>
  isPrivatePrice: boolean
  enjoyFlight: boolean
  fareRight: boolean
  cabinCodeName?: string
}

function protocolOf(item: AirItem) {
  const { accountCode, issueBy, segmentVOList } = item
  const segment = segmentVOList?.[0]
  return protocolLabel([
    ['fliggy', segment?.fliggy],
    ['government', isGovernmentFare(item)],
    ['protocol', Number.parseInt(`${issueBy}`, 10) === 12],
    ['fare', accountCode && segment?.protocolType === '0'],
  ])
}

export function airItemProtocolTag(item?: AirItem | null): Partial<ProtocolTag> {
  if (!item) return {}
  return {
    protocolVO: protocolOf(item),
    isPrivatePrice: Boolean(item.daddReduceFeeTKTId),
    enjoyFlight: item.enjoyFlyingAirInfoList != null,
    fareRight: Boolean(item.agentFareLegalRightVO),
    cabinCodeName: item.cabinCodeName,
  }
}

/** "北京首都T3 → 上海虹桥T2". The direction, "o" for outbound, counts for a round trip held in one item. */
export function airRouteText(
  item: Pick<AirItem, 'jourType' | 'segmentVOList'>,
  withTerminals?: boolean,
  direction?: string,
) {
  let first = item.segmentVOList?.[0]
  let last = item.segmentVOList?.at(-1)
  if (!first || !last) return ''
  if (item.jourType === JourType.roundTripInOne) {
    if (direction === 'o') last = first
    else first = last
  }
  const place = (airport?: string | null, terminal?: string | null) =>
    (airport ?? '').replace(/国际机场|机场/g, '') + ((withTerminals && terminal) || '')
  const from = place(first.takeoffAirprotName, first.takeoffTerminal)
  const to = place(last.arriveAirportName, last.arriveTerminal)
  return `${from} → ${to}`
}

/** The time between two moments in milliseconds, as "1时20分". */
export const durationBetween = (later: number, earlier: number) =>
  durationText((later - earlier) / 60_000) ?? ''

interface TrainLeg {
  fromStation?: string
  arriveStation?: string
  fromTime?: number
  arriveTime?: number
}

export function trainTransferText([first, second]: TrainLeg[]) {
  if (!first || !second) return ''
  const station = first.arriveStation === second.fromStation ? '同' : '异'
  return `${station}站换乘 换乘时间 ${durationBetween(second.fromTime ?? NaN, first.arriveTime ?? NaN)}`
}
