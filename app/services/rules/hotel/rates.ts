/** The rooms of a hotel with their rates, as the hotel page lists them. */
import { isPrivateBooking } from '@/core/records/booking'
import {
  isPlanPaidAtHotel,
  type EnterpriseRoom,
  type RatePlan,
  type RatePlanForm,
  type RoomRate,
  type RoomType,
} from '@/core/records/hotel'
import type { WithNulls } from '@/core/records/nulls'
import { pick } from '@/core/records/pick'
import { useHotelStore, usePsgStore } from '@/core/stores/booking'
import { isExemptUser, useLoginStore } from '@/core/stores/login'
import { arraySort, unique } from '@/data/values'
import { codeText } from '@/services/codes/codeText'
import { serverFileUrl } from '@/services/files'
import type { EnterpriseHotelDetail, HotelDetail } from '@/services/hotel'
import { isAggregator } from './params'

/**
 * The store is looked up at each call and not when the module loads, as Pinia must be active by
 * then.
 */
const hotelParams = () => useHotelStore().hotelParams

/**
 * The search request carries this choice as 'Y' or 'N', while the request for one hotel takes '1'
 * or '0'.
 */
const specAuthFlags = { Y: '1', N: '0' } as const

/** The fields for `getSingleHotel`, or without a `vendorList` for `queryEnterpriseHotelDetail`. */
export function buildHotelDetailRequest() {
  const { checkIn, checkOut, marlundApprovalFormNo, ...chosen } = hotelParams()
  // The search and the hotel may both be undefined in the record. The empty defaults let the reads
  // below give undefined instead of throwing.
  const { multiHotelReqParams: search = {}, singleHotelVO: hotel = {} } = chosen
  const { corpId, corpConfigVO } = useLoginStore().userVO
  // Both sources get these fields. Without an approval form number the spread adds nothing, so the
  // travellers' numbers are left out too; a traveller without a parId is skipped.
  const stay = {
    travelPolicyId: search.travelPolicyId,
    checkInDate: checkIn,
    checkOutDate: checkOut,
    ...(marlundApprovalFormNo && {
      marlundApprovalFormNo,
      selectPsgParIdList: usePsgStore().selectPsg.flatMap(({ parId }) => parId ?? []),
    }),
  }
  // The own hotels' search was saved with field names of its own, so city and company are read
  // from cityCodeEq and corpCodeMsIg.
  if (!isAggregator()) {
    return {
      ...stay,
      cityCode: search.cityCodeEq,
      hotelId: hotel.hotelCode || hotel.hotelId,
      corpCode: search.corpCodeMsIg,
    }
  }
  return {
    ...stay,
    ...pick(search, [
      'hotelInterfaceType',
      'roomNum',
      'companyId',
      'serviceCode',
      'rateLimited',
      'clientSource',
      'isDefinedChannel',
      'payment',
      'cityCode',
    ]),
    specAuthFirst: search.specAuthFirst && specAuthFlags[search.specAuthFirst],
    forceGuarantee: corpConfigVO?.forceGuarantee,
    corpId,
    hotelCode: hotel.hotelCode || hotel.hotelId,
    vendorList: (hotel.vendorMessagesVO ?? []).flatMap(({ vendorCode }) => vendorCode ?? []),
    serialNo: hotel.serialNo,
  }
}

export interface RoomEntry {
  /** The room that gives the entry its picture and name. */
  minPriceRoom: RoomType & EnterpriseRoom
  /**
   * Has at least one plan in the entries built here, which the ordering of entries relies on when
   * it reads the first.
   */
  sortedRatePlans: RoomRate[]
}

/** Whether the user searched for such a price. 0 to 0 stands for any. */
function priceFilter() {
  // The aggregator's search saves its range as minRate and maxRate, the own hotels' as minPriceEq
  // and maxPriceEq. The fallback uses ?? because 0 is a real value that || would skip.
  const { minRate, maxRate, minPriceEq, maxPriceEq } = hotelParams().multiHotelReqParams ?? {}
  const min = minRate ?? minPriceEq ?? 0
  const max = maxRate ?? maxPriceEq ?? 0
  // Both ends are included. An undefined price becomes NaN and fails any range other than 0 to 0:
  // for 200 to 800, "500" passes and a room without a price doesn't.
  return (price?: string | number | null) =>
    (min === 0 && max === 0) || (Number(price) >= min && Number(price) <= max)
}

/** The company's own prices first, then the lowest. */
const byRank = (a: RoomRate, b: RoomRate) =>
  Number(b.specAuth === '1') - Number(a.specAuth === '1') || Number(a.averageprice) - Number(b.averageprice)

/** The rooms of an aggregator's hotel. Rooms of one group share an entry. */
export function groupRatePlansByRoomType({
  roomtypeinfos,
  singleRoomTypeGroups,
}: WithNulls<HotelDetail>): RoomEntry[] {
  // The range is read from the store once, so all rooms of the hotel are held to the same one.
  const isWanted = priceFilter()
  const rooms = (roomtypeinfos ?? []).map((room) => ({
    room,
    plans: plansOf(room).filter(({ averageprice }) => isWanted(averageprice)),
  }))
  const groupIds = unique((singleRoomTypeGroups ?? []).map(({ groupId }) => groupId))
  const groups = groupIds.map((id) => rooms.filter(({ room }) => room.roomtypegroupid === id))
  // A room with no group, or with one that the reply doesn't list, would be lost if it weren't
  // collected here. It gets an entry to itself.
  const others = rooms.filter(({ room }) => !groupIds.includes(room.roomtypegroupid))
  // Rooms without a wanted plan go first, then the groups left empty. Only after that is group[0]
  // sure to exist and to have a rate on offer, and the last sort can read each entry's first plan.
  // With a group of 500, 300 and 1000 and a single room at 250, the single room comes first, then
  // 300, 500, 1000.
  return [...groups, ...others.map((other) => [other])]
    .map((group) => group.filter(({ plans }) => plans.length))
    .filter((group) => group.length)
    .map((group) => ({
      minPriceRoom: group[0].room,
      sortedRatePlans: group.flatMap(({ plans }) => plans).sort(byRank),
    }))
    .sort((a, b) => byRank(a.sortedRatePlans[0], b.sortedRatePlans[0]))
}

/** The marks of one plan of the aggregator. */
export const ratePlanMarks = (plan: RatePlan): RatePlanForm => ({ ...commonMarks(plan), ...planMarks(plan) })

/**
 * Once rooms of a group are merged, a plan can't be traced back to its room, so each takes along
 * its vendor, room code and room details. The marks need the vendor code as well, which the plan
 * gets from the vendor around it.
 */
const plansOf = (room: RoomType): RoomRate[] =>
  (room.vendorInfos ?? []).flatMap(({ vendorCode, vendorName, singleRatePlans }) =>
    (singleRatePlans ?? []).map((plan) => ({
      ...plan,
      vendorCode,
      vendorName,
      roomtypecode: room.roomtypecode,
      roomTypeInfo: pick(room, ['bedtype', 'desc', 'internet', 'internetcode', 'imageList', 'paymentmethod']),
      ratePlanForm: ratePlanMarks({ ...plan, vendorCode }),
    })),
  )

/** The rooms of one of the company's own hotels; all of them when none has the wanted price. */
export function filterRoomTypesByRate(hotel: WithNulls<EnterpriseHotelDetail>): RoomEntry[] {
  const roomTypes = hotel.roomTypes ?? []
  const isWanted = priceFilter()
  const wanted = roomTypes.filter(({ price }) => isWanted(price))
  // The fallback sorts a copy, which keeps the order of the caller's list out of reach. With rooms
  // at 900, 150 and 500 and a range of 600 to 800, the result is 150, 500, 900.
  return arraySort(wanted.length ? wanted : [...roomTypes], 'price').map((room) => {
    // A room of an own hotel is its own single rate, so one object serves as both room and plan.
    // It gets bedtype in the spelling that the aggregator's rooms use.
    const rate = {
      ...room,
      bedtype: room.bedType,
      ratePlanForm: { ...commonMarks(room), ...ownHotelMarks(room) },
    }
    return { minPriceRoom: rate, sortedRatePlans: [rate] }
  })
}

/**
 * The keys are in lower case because commonMarks lowers the server's value first: "TRUE" gives
 * 免费取消.
 */
const cancelRule = codeText({ true: '免费取消', false: '不可取消', limit: '限时取消' }, '')

export const breakfastText = codeText(
  { MEAL_ONE: '单早', MEAL_TWO: '双早', MEAL_ABSENCE: '无早', MEAL_EXIST: '有早' },
  '',
)

/**
 * These marks read the same fields for both sources. specAuth counts as an agreement price with
 * either '1' or 'Y', while byRank moves just '1' to the front. On a private trip the marks for
 * policy and agreement stay off, whatever the rate says.
 */
function commonMarks(rate: RatePlan & EnterpriseRoom) {
  const { paymentmethod, vendorCode, guaranteeAuth, specAuth } = rate
  const isPrivate = isPrivateBooking(hotelParams())
  return {
    cancelRule: cancelRule(rate.policies2?.cancelRule?.cancelable?.toLowerCase()),
    isShowTravelPolicy: !isPrivate && !isExemptUser(),
    isShowForceGuarantee: rate.forceGuarantee?.toLowerCase() === 'y',
    invoiceState: rate.invoiceMode === 'H' && paymentmethod === 'S' && vendorCode === 'ELONG',
    isShowGuarantee:
      isPlanPaidAtHotel(rate) && !['NO_GUARANTEE', 'MAYBE_GUARANTEE'].includes(guaranteeAuth ?? ''),
    isShowProtocolPrice: !isPrivate && ['1', 'Y'].includes(specAuth ?? ''),
    customProtocolIcon: rate.hotelLogApp ? serverFileUrl(rate.hotelLogApp) : '',
    isTMC: rate.specType === '2S',
    isShowCountryLimit: ['GTA', 'HQW'].includes(vendorCode ?? ''),
  }
}

/**
 * Availability and breakfast come from the first night alone. A plan without nights counts as
 * bookable, with no breakfast text and no number of rooms left.
 */
function planMarks({ averageprice, rateLimited, isConformed, ...plan }: RatePlan) {
  const night = plan.roomRates?.[0]
  const left = Number(night?.availNumber)
  // The limit is tested as "not below the price" so that a missing price, which becomes NaN, still
  // conforms. A missing limit counts as infinite. With a limit of 300, a price of 300.60 is cut to
  // 300 and conforms, and 301 doesn't. An isConformed of '0' or 'N' overrules the price.
  return {
    breakfast: breakfastText(night?.meal),
    conformPolicy:
      !((rateLimited ?? Infinity) < Math.trunc(Number(averageprice))) &&
      !['0', 'N'].includes(isConformed ?? ''),
    isAdvancePay: plan.paymentmethod === 'S',
    isCanBook: night?.roomStatus !== 'STATUS_NOAVAIL',
    availNumberStr: left > 0 && left <= 5 ? left : ('' as const),
  }
}

/**
 * contrpolicy runs the other way from isConformed: '1' or 'Y' marks a breach, and a missing value
 * conforms. Rooms left are never shown.
 */
const ownHotelMarks = (room: EnterpriseRoom) => ({
  breakfast: breakfastText(room.meal),
  conformPolicy: !['1', 'Y'].includes(room.contrpolicy ?? ''),
  isAdvancePay: room.paymentType === '1',
  isCanBook: true,
  availNumberStr: '' as const,
})
