/** Narrowing the rates of a hotel, and asking for one again before it is booked. */
import { isPlanPaidAtHotel, type RoomRate } from '@/core/records/hotel'
import { getSingleHotel } from '@/services/hotel'
import { buildHotelDetailRequest, ratePlanMarks, type RoomEntry } from '@/services/rules/hotel/rates'

const withBreakfast = ['MEAL_ONE', 'MEAL_TWO', 'MEAL_EXIST']

/** The chips, and the plans that each lets through. */
export const rateFilters = {
  协议: (plan: RoomRate) => plan.specAuth === '1',
  现付: isPlanPaidAtHotel,
  预付: (plan: RoomRate) => plan.paymentmethod === 'S',
  含早: (plan: RoomRate) => withBreakfast.includes(plan.roomRates?.[0]?.meal ?? ''),
  免费取消: (plan: RoomRate) => plan.policies2?.cancelRule?.cancelable?.toLowerCase() === 'true',
}

export type Chip = keyof typeof rateFilters

const payments: Chip[] = ['现付', '预付']

/** Both ways of paying together narrow nothing. An entry that keeps no plan is dropped. */
export function filterRooms<Entry extends RoomEntry>(entries: Entry[], chips: Chip[]) {
  const takesBoth = payments.every((chip) => chips.includes(chip))
  const narrowing = takesBoth ? chips.filter((chip) => !payments.includes(chip)) : chips
  const passes = (plan: RoomRate) => narrowing.every((chip) => rateFilters[chip](plan))
  return entries
    .map((entry) => ({ ...entry, keptPlans: entry.sortedRatePlans.filter(passes) }))
    .filter(({ keptPlans }) => keptPlans.length)
}

/** The plan as its supplier offers it now, judged anew. */
export async function freshRatePlan(plan: RoomRate): Promise<RoomRate> {
  const request = {
    ...buildHotelDetailRequest(),
    vendorList: undefined,
    vendor: plan.vendorCode,
    roomTypeCode: plan.roomTypeCode,
    ratePlanCode: plan.rateplancode,
  }
  const { roomtypeinfos } = await getSingleHotel(request)
  const vendors = roomtypeinfos?.[0]?.vendorInfos ?? []
  const vendor =
    vendors.length > 1 ? vendors.find(({ vendorCode }) => vendorCode === plan.vendorCode) : vendors[0]
  const fresh = vendor?.singleRatePlans?.[0]
  const merged = {
    ...plan,
    ...fresh,
    // The supplier's code stands beside its plans; within one it may be null.
    vendorCode: fresh?.vendorCode ?? plan.vendorCode,
    // An answer that says nothing of the policy acquits no plan.
    rateLimited: fresh?.rateLimited ?? plan.rateLimited,
    isConformed: fresh?.isConformed ?? plan.isConformed,
  }
  return { ...merged, ratePlanForm: ratePlanMarks(merged) }
}
