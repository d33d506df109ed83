/** A saved travel order as its applicant and its approvers see it. */
import { queryApvRuleRefund } from '@/core'
import type { WithNulls } from '@/core/records/nulls'
import type { ApvRule } from '@/core/records/person'
import type { PlanCity, TravelPlan } from '@/core/records/travelPlan'
import { formatDateYmd, shanghai } from '@/data'
import {
  travelApvHistory,
  type LoadedTravelOrder,
  type TravelApvStep,
  type TravelOrderStay,
  type TravelOrderTrip,
} from '@/services/bizTripSlip'
import { codeText } from '@/services/codes/codeText'

type Trip = WithNulls<TravelOrderTrip>
type Stay = WithNulls<TravelOrderStay>
type Day = Trip['takeoffTimeS']

/** How a hotel plan is paid, and the server's code for it. */
export const paymentMethods: Record<string, string> = { 不限: '', 现付: 'T', 预付: 'S' }

const paymentOf = (code?: string | null) =>
  Object.keys(paymentMethods).find((payment) => paymentMethods[payment] === code) ?? '不限'

const cityOf = (cityCode?: string | null, name?: string | null): PlanCity => ({
  cityCode: cityCode ?? '',
  name: name ?? '',
})

const datesOf = (start: Day, end: Day) => ({
  start: formatDateYmd(start) ?? '',
  end: formatDateYmd(end) ?? '',
})

const travellersOf = ({ bizTripSlipPsgVOs }: Trip | Stay) =>
  (bizTripSlipPsgVOs ?? []).map(({ name, parId }) => ({ parChnName: name, parId }))

const tripPlan = (trip: Trip) => ({
  psg: travellersOf(trip),
  date: datesOf(trip.takeoffTimeS, trip.takeoffTimeE),
  travelPlace: {
    start: cityOf(trip.takeoffCity, trip.takeoffCityName),
    end: cityOf(trip.arriveCity, trip.arriveCityName),
  },
  payment: '',
})

function hotelPlan(stay: Stay): TravelPlan {
  const city = cityOf(stay.hotelCity, stay.hotelCityName)
  return {
    travelType: '酒店',
    hotelId: stay.hotelId ?? undefined,
    psg: travellersOf(stay),
    date: datesOf(stay.checkinDateS, stay.checkoutDateE),
    travelPlace: { start: city, end: city },
    payment: paymentOf(stay.paymentMethod),
  }
}

const flightPlan = (trip: Trip): TravelPlan => ({
  ...tripPlan(trip),
  travelType: '飞机',
  airId: trip.airId ?? undefined,
})

const trainPlan = (trip: Trip): TravelPlan => ({
  ...tripPlan(trip),
  travelType: '火车',
  trainId: trip.trainId ?? undefined,
})

/** Flights, hotels, trains. */
export const plansOf = (order: LoadedTravelOrder) => [
  ...(order.bizTripSlipAirVOs ?? []).map(flightPlan),
  ...(order.bizTripSlipHotelVOs ?? []).map(hotelPlan),
  ...(order.bizTripSlipTrainVOs ?? []).map(trainPlan),
]

/** A plan has a number only among several. */
export const planTitle = (index: number, count: number) => (count > 1 ? `出差计划${index + 1}` : '出差计划')

/** The order's approval rule with its approvers; an empty record when it has none. */
export async function loadTravelRule({ apvruleId }: LoadedTravelOrder): Promise<ApvRule> {
  if (!apvruleId) return {}
  const [rule = {}] = await queryApvRuleRefund({
    apvRuleIdEq: apvruleId,
    apverTypeEq: '4',
    caseCadeApver: true,
  })
  return rule
}

/** An order without a rule has no history. */
export const loadTravelHistory = async ({ apvruleId, slipId }: LoadedTravelOrder) =>
  apvruleId ? travelApvHistory({ slipIdEq: slipId, queryToApvFlag: true }) : []

export const travelStepStateText = codeText({ '1': '待审批', '2': '已通过', '3': '已拒绝' }, '')

/** A step that waits for its approver has no time yet. */
export const travelStepTime = ({ apvState, createTime }: TravelApvStep) =>
  apvState !== '1' && createTime ? shanghai(createTime).format('YYYY-MM-DD HH:mm') : ''
