import { stopWithAlert, useLoginStore } from '@/core'
import type { ApvRule } from '@/core/records/person'
import type { TravelPlan } from '@/core/records/travelPlan'
import { travelApvPass, travelApvReject, type LoadedTravelOrder } from '@/services/bizTripSlip'
import { travelQueryBySlipId } from '@/services/journey'
import { choosesFirstLevel, namesAllLevels } from '@/services/rules/approval/levels'
import { loadTravelHistory, loadTravelRule, plansOf } from '@/services/rules/approval/travelOrders'
import type { Fact } from '@/services/rules/order/detail/common'
import { approversAbove, askReason, whole, type ChooseApprover, type Decision } from '../deciding/decisions'

export async function loadForApproval(slipId: string) {
  const order = await travelQueryBySlipId(slipId)
  return { order, rule: await loadTravelRule(order), history: await loadTravelHistory(order) }
}

export type Loaded = Awaited<ReturnType<typeof loadForApproval>>

/**
 * The address still says "待审批" where the page was left during the decision. The order's status may run ahead of the
 * user's own step, which names him only by name.
 */
export function isPastUser({ order, history }: Loaded) {
  const name = useLoginStore().userVO.parInfo?.parChnName
  const ownSteps = history.filter(({ apverName }) => apverName === name)
  if (ownSteps.length) return ownSteps.every(({ apvState }) => apvState !== '1')
  return ['0', '2', '3'].includes(order.status ?? '')
}

const fromTo = (from?: string, to?: string) => `${from ?? ''}\u00A0至\u00A0${to ?? ''}`

export function planFacts({
  travelType,
  date,
  psg,
  travelPlace: { start, end },
  payment,
}: TravelPlan): Fact[] {
  const isStay = travelType === '酒店'
  return [
    ['出差类型', travelType],
    ['出差日期', fromTo(date.start, date.end)],
    ['出差人员', psg.map(({ parChnName }) => parChnName).join('、') || false],
    ['出差地点', isStay ? start?.name : fromTo(start?.name, end?.name)],
    ['支付方式', isStay && payment],
  ]
}

/** The state, the level and the contents that a pass agrees to, as a text to compare. The server's lists have no fixed order. */
function agreedTo(order: LoadedTravelOrder) {
  const plans = plansOf(order).map(({ psg, ...plan }) => [
    planFacts({ ...plan, psg: [] }),
    psg.map(({ parChnName }) => parChnName).sort(),
  ])
  return JSON.stringify([
    [order.status, whole(order.apvLevel), order.matter, order.costcenter],
    plans.map((plan) => JSON.stringify(plan)).sort(),
  ])
}

/** Nobody at the last level, and where the applicant has named the approvers of all levels. */
function nextApprover(
  { apvLevel, highestApvLevel }: LoadedTravelOrder,
  rule: ApvRule,
  choose: ChooseApprover,
) {
  if (whole(apvLevel) === whole(highestApvLevel) || namesAllLevels(rule)) return undefined
  return choose(choosesFirstLevel(rule) ? approversAbove(apvLevel, rule.apverVOList ?? []) : [])
}

/**
 * Asks for the reason, and for the next approver where there is a choice, and sends the decision. An order that the
 * applicant has changed since it was shown isn't passed but loaded anew.
 */
export async function decideTravelOrder(
  decision: Decision,
  { order, rule }: Loaded,
  choose: ChooseApprover,
  load: () => Promise<unknown>,
) {
  const reason = await askReason(decision)
  const request = {
    apvComm: reason || undefined,
    curApvParId: useLoginStore().userVO.parId,
    slipId: order.slipId,
  }
  if (decision === '拒绝') return travelApvReject(request)
  if (agreedTo(await travelQueryBySlipId(order.slipId!)) !== agreedTo(order)) {
    await load()
    await stopWithAlert('出差单内容已变更，请核对后重新审批')
  }
  const next = await nextApprover(order, rule, choose)
  return travelApvPass({ ...request, nextApvParId: next?.apverParId })
}
