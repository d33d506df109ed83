/** Whether a stay that is paid at the hotel has to be guaranteed. */
import { isPlanPaidAtHotel, type GuaranteeRule, type HotelParams } from '@/core/records/hotel'
import { shanghai } from '@/data'
import { arrivalClock } from './arrival'
import { hotelQuery, type HotelQuery } from './params'

/**
 * Reads "1800" and 3 alike. A missing value gives NaN, for which each comparison below is false.
 */
const whole = (value: unknown) => Number.parseInt(String(value), 10)

/**
 * Of 5 and 2 days the 2 counts. No entries give 0, which a stay of any length reaches.
 */
const fewestDays = (entries: GuaranteeRule['stays']) =>
  entries?.length ? Math.min(...entries.map(({ day }) => whole(day))) : 0

type Method = (rule: GuaranteeRule, query: HotelQuery, arrival?: string) => boolean

const methods: Record<string, Method | undefined> = {
  Arrival({ arrivals }, { hotelRatePlanVO }, arrival) {
    // The first entry alone sets the time, as a number like 1800; no entry gives 0. An arrival at
    // "次日 01:00" counts as 2500 and so comes after a hold time of 1800.
    const hold = arrivals?.length ? whole(arrivals[0].holdTime) : 0
    // This supplier still holds the room at that very time.
    return hotelRatePlanVO?.vendorCode === 'YLONG'
      ? arrivalClock(arrival) > hold
      : arrivalClock(arrival) >= hold
  },
  Stay: ({ stays }, { checkNights }) => checkNights >= fewestDays(stays),
  // The counts of all entries add up: 2 and 1 ask for three rooms.
  Room: ({ rooms }, { roomCount }) =>
    roomCount >= (rooms ?? []).reduce((sum, { count }) => sum + Number(count ?? 0), 0),
  Advance: ({ advances }, { checkIn }) => shanghai().diff(shanghai(checkIn), 'day') <= fewestDays(advances),
  Always: () => true,
}

/**
 * One method that holds is enough: "Other,Always" is met through Always, since a name outside the
 * table is passed over.
 */
function guaranteeRuleHolds(query: HotelQuery, arrival?: string) {
  const rule = query.hotelRatePlanVO?.policies2?.guaranteeRule
  return rule?.method?.split(',').some((name) => methods[name]?.(rule, query, arrival)) ?? false
}

export function needsHotelGuarantee(query = hotelQuery()) {
  const plan = query.hotelRatePlanVO
  if (!plan || !isPlanPaidAtHotel(plan)) return false
  const { guaranteeAuth } = plan
  if (guaranteeAuth !== 'MAYBE_GUARANTEE') return guaranteeAuth === 'IS_GUARANTEE'
  // Separate orders have a time each, and a single late one makes the whole booking need the
  // guarantee. An order without a time is judged as arriving at 18:00.
  const orders = query.separate ? (query.checkInInfo_separate ?? []) : [query.checkInInfo_integrate]
  return orders.some((slots) => guaranteeRuleHolds(query, slots?.expectTime))
}

export const isInternationalGuarantee = ({ hotelRatePlanVO }: HotelParams) =>
  hotelRatePlanVO?.guaranteeMode === 'I18N'

/** The card that was entered, unless it is a domestic one for an international guarantee, or the other way round. */
export function guaranteeCard(params: HotelParams) {
  const card = params.guaranteeInfo
  return Boolean(card?.isInternational) === isInternationalGuarantee(params) ? card : undefined
}
