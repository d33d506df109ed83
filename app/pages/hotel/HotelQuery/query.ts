import {
  journeyPassengers,
  router,
  stillOnPage,
  stopWithAlert,
  useHotelStore,
  useJourneyStore,
  useLoginStore,
  usePsgStore,
} from '@/core'
import { isBusinessBooking } from '@/core/records/booking'
import { firstFault, formatDateYmd, tablesReady } from '@/data'
import { costCenterRuleMismatchTip } from '@/services/codes/passenger'
import { updatePrivateBooking } from '@/services/privateBooking'
import { isConsistentCostCenter } from '@/services/rules/booking/consistency'
import {
  defaultHotelPrivateBook,
  isHotelCostCenterOpen,
  isHotelPrivateSwitchOpen,
} from '@/services/rules/booking/permissions'
import { hotelQuery, type HotelQuery } from '@/services/rules/hotel/params'
import { defaultPrice, noPriceStar } from '@/services/rules/hotel/priceStar'
import { loadRateLimit, nightsFault, stayOf } from '@/services/rules/hotel/stay'
import { checkChosenNotApprovers, keepsApproversApart } from '@/services/rules/travellers/travellers'
import { approvedHotel, defaultCheckIn, defaultCheckOut, defaultHotelCity, joinedKind } from './defaults'
import { isLocating, locate, stopLocating } from './locate'

/**
 * Stores a fresh record for this visit and gives it. It takes over what the user or an approval form chose before, but
 * nothing that later pages added.
 */
export async function startQuery() {
  const { journeyVO } = useJourneyStore()
  const travellers = usePsgStore()
  if (journeyVO) travellers.COMMIT_SELECT_PSG(await journeyPassengers())
  if (approvedHotel()) await stillOnPage(tablesReady)

  const store = useHotelStore()
  const last = store.hotelParams
  const city = last.cityInfo ?? defaultHotelCity()
  const checkIn = formatDateYmd(last.checkIn) ?? defaultCheckIn()
  const price = defaultPrice()
  store.COMMIT_HOTEL_PARAMS({
    AMapLocation: null,
    cityInfo: city ?? {},
    ...stayOf(checkIn, formatDateYmd(last.checkOut) ?? defaultCheckOut(checkIn)),
    keywords: last.keywords ?? null,
    priceStar: last.priceStar ?? (price ? { price } : noPriceStar()),
    roomCount: Math.min(last.roomCount || 1, travellers.selectPsg.length || 1),
    travelOrderId: last.travelOrderId || undefined,
    travelOrderItemId: last.travelOrderItemId || undefined,
    isfromTravelOrderToBook: Boolean(last.isfromTravelOrderToBook),
    marlundApprovalFormNo: last.marlundApprovalFormNo || undefined,
    marlundControlCitys: last.marlundControlCitys ?? [],
    marlundControlRoomNights: last.marlundControlRoomNights || 0,
    marlundHotelPrice: last.marlundHotelPrice || 0,
    isFromMarlundApvOrder: Boolean(last.isFromMarlundApvOrder || last.marlundApprovalFormNo),
    privateBook: joinedKind() || last.privateBook || defaultHotelPrivateBook(),
    // An approval form that begins its booking has switched both off.
    showPrivateBook: last.showPrivateBook !== false && isHotelPrivateSwitchOpen(),
    showCostCenter: last.showCostCenter !== false && isHotelCostCenterOpen(),
    addJourney: Boolean(journeyVO),
    isDraft: true,
    hotelType: useLoginStore().userVO.corpConfigVO?.sohotoStartupFlag === '1' ? '1' : '3',
  })
  const query = hotelQuery()
  if (city && (!city.address || isLocating(city))) void locate(query)
  return query
}

/** Tells the user what to mend before the search can start, and ends the flow. */
async function validateHotelQuery(query: HotelQuery) {
  const { sohotoStartupFlag, enterpriseFlag } = useLoginStore().userVO.corpConfigVO ?? {}
  const fault =
    firstFault([
      [
        isBusinessBooking(query) && !isConsistentCostCenter(usePsgStore().selectPsg),
        costCenterRuleMismatchTip,
      ],
      [!query.cityInfo.address || !query.cityInfo.cityName, '请选择入住城市'],
      [query.checkIn === query.checkOut, '请选择离店日期'],
      [
        sohotoStartupFlag !== '1' && enterpriseFlag !== '1',
        '您未启用SOHOTO酒店和企业自有酒店，请在Velmora中台公司配置里进行设置',
      ],
    ]) ?? nightsFault(query, query.checkNights)
  if (fault) await stopWithAlert(fault)
}

export async function submitHotelQuery(query: HotelQuery) {
  await validateHotelQuery(query)
  stopLocating(query)
  if (keepsApproversApart(query)) {
    await checkChosenNotApprovers()
  }
  await updatePrivateBooking(query.privateBook!)
  await loadRateLimit(query)
  query.isDraft = false
  await router.push({ name: 'HotelList' })
}
