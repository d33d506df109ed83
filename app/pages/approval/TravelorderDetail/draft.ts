/** From the plans on the page to the order that is saved. */
import { useLoginStore } from '@/core'
import type { WithNulls } from '@/core/records/nulls'
import type { BookingPassenger } from '@/core/records/passenger'
import type { TravelPlan, TravelType } from '@/core/records/travelPlan'
import { firstFault, shanghai } from '@/data'
import type { LoadedTravelOrder } from '@/services/bizTripSlip'
import type { TravelOrderDraft } from '@/services/journey'
import { paymentMethods, planTitle } from '@/services/rules/approval/travelOrders'

function planFault({ travelType, psg, date, travelPlace: { start, end }, payment }: TravelPlan) {
  const isHotel = travelType === '酒店'
  return firstFault([
    [!psg.length, '请添加出差人员'],
    [!date.start || !date.end, '请选择日期'],
    [date.end < date.start, '结束日期不晚于开始日期'],
    [!start || !end, '请选择城市'],
    [!isHotel && start?.name === end?.name, '出发城市和到达城市不能相同'],
    [isHotel && !payment, '请选择支付方式'],
    [!travelType, '请选择出差类型'],
    [travelType === '火车' && psg.length > 5, '火车单元最多只能添加五名出差人员'],
    [travelType === '飞机' && psg.length > 9, '飞机单元最多只能添加九名出差人员'],
  ])
}

/** What the user has to mend before the order can be saved. */
export function checkTravel(matter: string | null, plans: TravelPlan[]) {
  if (!matter) return '请填写出差目标'
  const index = plans.findIndex(planFault)
  return index < 0 ? undefined : `${planTitle(index, plans.length)}：${planFault(plans[index])}`
}

const itemOf = ({ psg }: TravelPlan) => ({
  di: 'd',
  bizTripSlipPsgVOs: psg.map(({ parId, parChnName }) => ({ parId, name: parChnName })),
})

const tripOf = (plan: TravelPlan) => ({
  ...itemOf(plan),
  takeoffCity: plan.travelPlace.start?.cityCode,
  arriveCity: plan.travelPlace.end?.cityCode,
  takeoffTimeS: plan.date.start,
  takeoffTimeE: plan.date.end,
})

const stayOf = (plan: TravelPlan) => ({
  ...itemOf(plan),
  hotelCity: plan.travelPlace.start?.cityCode,
  checkinDateS: plan.date.start,
  checkoutDateE: plan.date.end,
  paymentMethod: paymentMethods[plan.payment],
})

/**
 * Rule, policy and cost centre are those of the first traveller. One who was loaded with the order has none, so the
 * order's own stay, and so they do in a rejected order.
 */
function termsOf(first: BookingPassenger, saved: LoadedTravelOrder) {
  const { apvruleId, travelpolicyId, costcenter, costcenterType, costcenterId } = saved
  if (saved.status === '2')
    return { status: '2', apvruleId, travelpolicyId, costcenter, costcenterType, costcenterId }
  return {
    status: '0',
    apvruleId: first.apvrule?.apvRuleId || apvruleId || null,
    travelpolicyId: first.travelProxy?.travelPolicyId || travelpolicyId || null,
    costcenter: first.costCenter || costcenter,
    costcenterType: first.costCenterType === undefined ? costcenterType : first.costCenterType,
    costcenterId: first.departmentId === undefined ? costcenterId : first.departmentId,
  }
}

/** Items carry no ids: each save sends all plans, and the server takes them in place of the old ones. */
export function setTravelSaveParams(
  matter: string,
  plans: TravelPlan[],
  saved: LoadedTravelOrder = {},
): WithNulls<TravelOrderDraft> {
  const { agentId, userId, corpCode, parInfo } = useLoginStore().userVO
  const midnights = plans.flatMap(({ date }) => [date.start, date.end]).map((day) => shanghai(day).valueOf())
  const ofType = (type: TravelType) => plans.filter(({ travelType }) => travelType === type)
  return {
    agentId,
    userId,
    corpCode,
    takeoffCity: plans.map(({ travelPlace }) => travelPlace.start?.name).join(','),
    arriveCity: plans.map(({ travelPlace }) => travelPlace.end?.name).join(','),
    takeoffTime: Math.min(...midnights),
    returnTime: Math.max(...midnights),
    matter,
    approvalUrgency: '1',
    parNames: plans.flatMap(({ psg }) => psg.map(({ parChnName }) => parChnName)).join(','),
    applyName: parInfo?.parChnName,
    applyEe: parInfo?.employeeNo,
    contactTel: parInfo?.contactMobile,
    bizTripSlipAirVOs: ofType('飞机').map(tripOf),
    bizTripSlipHotelVOs: ofType('酒店').map(stayOf),
    bizTripSlipTrainVOs: ofType('火车').map(tripOf),
    ...termsOf(plans[0].psg[0], saved),
  }
}
