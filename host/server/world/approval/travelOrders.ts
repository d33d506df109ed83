import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { Refusal } from '../../refusal'
import { at, dateText } from '../clock'
import { apvRules } from '../company'
import { subject, type World } from '../world'

interface Item {
  bizTripSlipPsgVOs: { parId: number; name: string }[]
}

interface Trip extends Item {
  takeoffCity: string
  arriveCity: string
  takeoffTimeS: string
  takeoffTimeE: string
}

interface Stay extends Item {
  hotelCity: string
  checkinDateS: string
  checkoutDateE: string
  paymentMethod: string
}

/** What the pages send to save an order. */
export interface TravelOrderDraft {
  userId: number
  status: string
  matter: string
  applyName: string
  /** The names of the plans' cities, joined by ",". */
  takeoffCity: string
  arriveCity: string
  takeoffTime: number
  returnTime: number
  apvruleId: number | null
  travelpolicyId: number | null
  costcenter?: string
  costcenterType?: string
  costcenterId?: number
  bizTripSlipAirVOs: Trip[]
  bizTripSlipTrainVOs: Trip[]
  bizTripSlipHotelVOs: Stay[]
}

interface Step {
  apvHisId: number
  apverLevel: string
  apverParId: number
  apverName: string
  /** "1" pending, "2" passed, "3" rejected. */
  apvState: string
  apvComm?: string
  createTime: number
}

/** Its `status`: "0" saved, "1" in approval, "2" rejected, "3" ready to use. */
export interface TravelOrder extends TravelOrderDraft {
  slipId: number
  createDate: number
  /** The level that decides now, and the last one. */
  apvLevel?: number
  highestApvLevel?: number
  /** The approvers that the applicant has chosen. */
  chosenApvers: number[]
  history: Step[]
}

const ruleOf = ({ apvruleId }: TravelOrder) =>
  apvRules.find(({ apvRuleId }) => apvRuleId === Number(apvruleId))

function checkStatus({ status }: TravelOrder, allowed: string[]) {
  if (!allowed.includes(status)) throw new Refusal('BIZ_SLIP_STATE_CHANGED', '出差单状态已变更，请刷新后重试')
}

/** The order waits for one approver of a level: the one who is named, else the rule's first. */
function waitFor(world: World, order: TravelOrder, level: number, named: number[]) {
  const approvers = ruleOf(order)!.apverVOList.filter(({ apverLevel }) => Number(apverLevel) === level)
  const approver = approvers.find(({ apverParId }) => named.includes(apverParId)) ?? approvers[0]
  order.apvLevel = level
  order.history.push({ ...approver, apvHisId: world.nextNumber(), apvState: '1', createTime: Date.now() })
}

/** An order whose rule has no approvers is ready at once. */
export function submitTravelOrder(world: World, order: TravelOrder, chosenApvers: number[] = []) {
  checkStatus(order, ['0', '2'])
  const levels = ruleOf(order)?.apverVOList.map(({ apverLevel }) => Number(apverLevel)) ?? []
  order.status = levels.length ? '1' : '3'
  if (!levels.length) return
  Object.assign(order, { chosenApvers, highestApvLevel: Math.max(...levels) })
  waitFor(world, order, 1, chosenApvers)
}

export function withdrawTravelOrder(order: TravelOrder) {
  checkStatus(order, ['1'])
  order.status = '0'
  order.history = order.history.filter(({ apvState }) => apvState !== '1')
}

export interface TravelDecision {
  curApvParId: number | string
  nextApvParId?: number | string
  apvComm?: string
}

/** Below the highest level a pass hands the order on. */
export function decideTravelOrder(
  world: World,
  order: TravelOrder,
  passed: boolean,
  decision: TravelDecision,
) {
  checkStatus(order, ['1'])
  const step = order.history.at(-1)!
  if (step.apverParId !== Number(decision.curApvParId)) {
    throw new Refusal('BIZ_SLIP_NOT_APPROVER', '您不是该出差单的当前审批人')
  }
  Object.assign(step, { apvState: passed ? '2' : '3', apvComm: decision.apvComm, createTime: Date.now() })
  if (!passed) order.status = '2'
  else if (order.apvLevel === order.highestApvLevel) order.status = '3'
  else {
    const named = decision.nextApvParId ? [Number(decision.nextApvParId)] : order.chosenApvers
    waitFor(world, order, order.apvLevel! + 1, named)
  }
}

export function updateTravelOrder(order: TravelOrder, draft: TravelOrderDraft) {
  checkStatus(order, ['0', '2'])
  Object.assign(order, draft, { slipId: order.slipId })
}

export const newTravelOrder = (
  slipId: number,
  draft: TravelOrderDraft,
  createDate = Date.now(),
): TravelOrder => ({
  ...draft,
  slipId,
  createDate,
  chosenApvers: [],
  history: [],
})

interface Sample {
  matter: string
  /** Places among the company's people; 张伟 has applied for all. */
  people: number[]
  to: [code: string, name: string]
  /** The first and the last day, from today. */
  days: [number, number]
  apvruleId: number
  /** How far it has come; a saved order has no fate yet. */
  fate?: 'sent' | 'passed' | 'rejected'
  /** Beside the flight there, it has a hotel and the train back. */
  isWhole?: boolean
}

/** Their ids count from 70201. */
const samples: Sample[] = [
  {
    matter: '客户拜访',
    people: [0],
    to: ['SHA', '上海'],
    days: [7, 12],
    apvruleId: 401,
    fate: 'passed',
    isWhole: true,
  },
  {
    matter: '华东数据中心项目实施、验收及客户培训',
    people: [0, 7, 21],
    to: ['HGH', '杭州'],
    days: [3, 24],
    apvruleId: 402,
    isWhole: true,
  },
  { matter: '会议培训', people: [0], to: ['CAN', '广州'], days: [14, 16], apvruleId: 401, fate: 'sent' },
  { matter: '市场活动', people: [0], to: ['CTU', '成都'], days: [20, 22], apvruleId: 401, fate: 'rejected' },
  { matter: '展会布展', people: [0], to: ['NKG', '南京'], days: [9, 10], apvruleId: 403 },
  {
    matter: '年度供应商评审',
    people: [0, 7],
    to: ['SZX', '深圳'],
    days: [10, 13],
    apvruleId: 402,
    fate: 'sent',
    isWhole: true,
  },
  { matter: '年终审计', people: [0, 18], to: ['SIA', '西安'], days: [25, 28], apvruleId: 404, fate: 'sent' },
]

function draftOf(
  { people, users }: World,
  { to: [code, name], days, isWhole, ...sample }: Sample,
): TravelOrderDraft {
  const [applicant] = people
  const [first, last] = days.map((day) => dateText(at(day)))
  const bizTripSlipPsgVOs = sample.people.map((place) => ({
    parId: people[place].parId,
    name: people[place].parChnName,
  }))
  const trip = (takeoffCity: string, arriveCity: string, takeoffTimeS: string) => ({
    takeoffCity,
    arriveCity,
    takeoffTimeS,
    takeoffTimeE: last,
    bizTripSlipPsgVOs,
  })
  const stay = {
    hotelCity: code,
    checkinDateS: first,
    checkoutDateE: last,
    paymentMethod: 'S',
    bizTripSlipPsgVOs,
  }
  return {
    userId: users[0].userId,
    status: '0',
    matter: sample.matter,
    applyName: applicant.parChnName,
    takeoffCity: isWhole ? `北京,${name},${name}` : '北京',
    arriveCity: isWhole ? `${name},${name},北京` : name,
    takeoffTime: at(days[0]),
    returnTime: at(days[1]),
    apvruleId: sample.apvruleId,
    travelpolicyId: applicant.travelProxy.travelPolicyId,
    costcenter: applicant.costCenter,
    costcenterType: applicant.costCenterType,
    costcenterId: applicant.departmentId,
    bizTripSlipAirVOs: [trip('BJS', code, first)],
    bizTripSlipHotelVOs: isWhole ? [stay] : [],
    bizTripSlipTrainVOs: isWhole ? [trip(code, 'BJS', last)] : [],
  }
}

/** The company's travel orders, the newest first. */
export const travelOrders = subject((world) =>
  samples.map((sample, index) => {
    const order = newTravelOrder(70_201 + index, draftOf(world, sample), at(-index - 1, '10:20'))
    if (sample.fate) submitTravelOrder(world, order)
    if (sample.fate === 'passed')
      decideTravelOrder(world, order, true, { curApvParId: 10_003, apvComm: '同意' })
    if (sample.fate === 'rejected')
      decideTravelOrder(world, order, false, { curApvParId: 10_003, apvComm: '预算不足，请缩短行程' })
    return order
  }),
)

export function findTravelOrder(world: World, id: number | string) {
  const order = travelOrders(world).find(({ slipId }) => slipId === Number(id))
  if (!order) throw new Refusal('BIZ_SLIP_NOT_FOUND', '出差单不存在')
  return order
}

/** The pages pick a plan's cities from the table of the hotels, in which Beijing is "PEK". */
const cityRows = subject(() =>
  readFileSync(join(import.meta.dirname, '../../../../app/data/tables/hotel-cities.txt'), 'utf8').split('\n'),
)

function cityName(world: World, code: string) {
  const cells = `|${code === 'BJS' ? 'PEK' : code}|`
  const row = cityRows(world).find((text) => text.includes(cells) && text.includes('|null|'))
  return row?.split('|')[0] ?? code
}

/** The order as the pages get it: its items have ids, and their cities names. */
export function travelOrderRecord(world: World, order: TravelOrder) {
  const itemId = (kind: number, place: number) => order.slipId * 100 + kind * 10 + place
  const named = (trip: Trip) => ({
    ...trip,
    takeoffCityName: cityName(world, trip.takeoffCity),
    arriveCityName: cityName(world, trip.arriveCity),
  })
  return {
    ...order,
    bizTripSlipAirVOs: order.bizTripSlipAirVOs.map((trip, place) => ({
      ...named(trip),
      airId: itemId(1, place),
    })),
    bizTripSlipTrainVOs: order.bizTripSlipTrainVOs.map((trip, place) => ({
      ...named(trip),
      trainId: itemId(2, place),
    })),
    bizTripSlipHotelVOs: order.bizTripSlipHotelVOs.map((stay, place) => ({
      ...stay,
      hotelCityName: cityName(world, stay.hotelCity),
      hotelId: itemId(3, place),
    })),
  }
}
