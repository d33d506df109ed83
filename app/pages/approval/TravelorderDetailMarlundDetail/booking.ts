/** From a form of the Marlund edition to the search of one product. */
import { router, stillOnPage, stopWithAlert, useFlightStore, usePsgStore, useTrainStore } from '@/core'
import type { BookingParams } from '@/core/records/booking'
import type { FlightParams } from '@/core/records/flight'
import type { HotelParams } from '@/core/records/hotel'
import type { BookingPassenger } from '@/core/records/passenger'
import type { Id } from '@/core/records/person'
import type { TrainParams } from '@/core/records/train'
import { isRestrictedUser } from '@/core/stores/login'
import {
  formatDateYmd,
  hotelCityName,
  nextDay,
  stationCityFlag,
  tablesReady,
  toFlightCode,
  toHotelCode,
} from '@/data'
import type { MarlundForm, MarlundTraveller } from '@/services/marlund'
import {
  leaveJourney,
  loadTravellers,
  oneWayParams,
  oneWaySearch,
  personIds,
  products,
  returnToBooking,
  tellBusiness,
  type Product,
} from '@/services/rules/approval/products'
import { hotelCityOf, takePlannedStay } from '@/services/rules/hotel/stay'
import { supplementAmountOf } from './parts'
import { chooseComparisonStation, sidesOf, type PickStation } from './stations'

/** The day of the trip, or today when that is past. */
function bookingDate({ travelTime }: MarlundForm) {
  const today = formatDateYmd(Date.now())!
  const day = formatDateYmd(travelTime) ?? today
  return day < today ? today : day
}

const linkOf = ({ approvalFormNo }: MarlundForm): BookingParams => ({
  marlundApprovalFormNo: approvalFormNo,
  isFromMarlundApvOrder: true,
})

/** The flight list compares the fares of a form without an air part with the trains between these stations. */
async function chooseTrainsToCompare(form: MarlundForm, pick: PickStation) {
  const stations: TrainParams = { depStation: form.departureCityName, arriveStation: form.arrivalCityName }
  Object.assign(useTrainStore().trainParams, stations)
  await chooseComparisonStation(form, pick, '您好，请在查询机票前，选择比价的火车站点信息。')
}

async function prepareMarlundFlightBooking(form: MarlundForm, pick: PickStation, parIds: Id[]) {
  const hasMarlundAirBook = Boolean(form.airBook)
  if (!hasMarlundAirBook) await chooseTrainsToCompare(form, pick)
  const unserved = sidesOf(form).find(({ code }) => !stationCityFlag(code))
  if (unserved) await stopWithAlert(`${unserved.name} 暂无机场，请选择火车方式出行。`)

  const cityOf = (code?: string, name = '') => ({
    cityCode: toFlightCode(code),
    name: code === 'YIM' ? '义乌' : name,
    enName: form.enName,
  })
  const trip = {
    from: cityOf(form.departureCityCode, form.departureCityName),
    to: cityOf(form.arrivalCityCode, form.arrivalCityName),
    date: bookingDate(form),
  }
  const link: FlightParams = { ...linkOf(form), hasMarlundAirBook }
  const marlundSupplementAmount = hasMarlundAirBook ? undefined : supplementAmountOf(form)
  const flight = useFlightStore()
  Object.assign(flight.flightParams, oneWayParams(trip), link, { marlundSupplementAmount })
  flight.updateQueryFlightParamsTemp({ ...oneWaySearch(trip), ...link, parIds })
}

async function prepareMarlundTrainBooking(form: MarlundForm, pick: PickStation) {
  const { trainParams } = useTrainStore()
  const sides = sidesOf(form)
  trainParams.privateBook = '1'
  for (const { field, name } of sides) trainParams[field] = name
  await chooseComparisonStation(form, pick)
  for (const { field, code } of sides) if (code === 'ACX') trainParams[field] = '兴义'
  const trip: TrainParams = { depDate: bookingDate(form), marlundSupplementAmount: supplementAmountOf(form) }
  Object.assign(trainParams, trip, linkOf(form), { isDraft: false })
}

async function prepareMarlundHotelBooking(form: MarlundForm) {
  await stillOnPage(tablesReady)
  const { hotelDepartureCityCode, hotelArriveCityCode: code, hotelBook } = form
  const checkIn = bookingDate(form)
  const stay: HotelParams = {
    privateBook: '1',
    showCostCenter: false,
    showPrivateBook: false,
    checkIn,
    checkOut: isRestrictedUser() ? checkIn : nextDay(checkIn, 3),
    cityInfo: hotelCityOf(code === 'JHA' ? '金华' : hotelCityName(code), code),
    marlundControlCitys: [hotelDepartureCityCode, code].map(toHotelCode),
    marlundControlRoomNights: Number(hotelBook?.roomNights ?? 0),
    marlundHotelPrice: Number(hotelBook?.hotelPrice ?? 0),
  }
  takePlannedStay({ ...stay, ...linkOf(form) })
}

const preparations = {
  flight: prepareMarlundFlightBooking,
  train: prepareMarlundTrainBooking,
  hotel: prepareMarlundHotelBooking,
}

const takesPart: Record<Product, (traveller: MarlundTraveller, form: MarlundForm) => unknown> = {
  flight: ({ airCanBook }, { airBook }) => !airBook || airCanBook,
  train: ({ trainCanBook }) => trainCanBook,
  hotel: ({ hotelJourneyNo }) => !hotelJourneyNo,
}

/** All are charged to the first cost centre among them. The form stands in place of their policies and rules. */
function unifyTravellerCostCentre(travellers: BookingPassenger[]): BookingPassenger[] {
  const payer = travellers.find(({ costCenter }) => costCenter)
  const charged = payer && { costCenter: payer.costCenter, costCenterType: payer.costCenterType }
  return travellers.map((traveller) => ({
    ...traveller,
    ...charged,
    departmentId: null,
    travelProxy: null,
    apvrule: null,
  }))
}

export async function bookFromMarlundForm(
  form: MarlundForm,
  product: Product,
  pick: PickStation,
  journeyType?: string,
) {
  const { bookingPage, searchPage } = products[product]
  if (journeyType === bookingPage) {
    const choice = { marlundApprovalFormNo: form.approvalFormNo, isFromMarlundTravelOrder: false }
    return returnToBooking(product, choice, 'TravelorderListMarlundList')
  }

  const parIds = personIds(
    (form.passengerList ?? []).filter((traveller) => takesPart[product](traveller, form)),
  )
  if (!parIds.length) await stopWithAlert('该审批单已没有可预订的出差人员')
  await preparations[product](form, pick, parIds)
  const [travellers] = await Promise.all([loadTravellers(parIds), tellBusiness(product)])
  leaveJourney(product)
  usePsgStore().COMMIT_SELECT_PSG(unifyTravellerCostCentre(travellers))
  await router.push({ name: searchPage })
}
