/** How a travel order or an approval form hands a booking to the flow of a product. */
import {
  queryParForAppByParIds,
  router,
  stopWithAlert,
  useClientStore,
  useFlightStore,
  useHotelStore,
  useJourneyStore,
  useOnce,
  useTrainStore,
} from '@/core'
import type { BookingParams } from '@/core/records/booking'
import type { FlightParams } from '@/core/records/flight'
import type { Id } from '@/core/records/person'
import type { PlanCity } from '@/core/records/travelPlan'
import { updatePrivateBooking } from '@/services/privateBooking'

export type Product = keyof typeof products

/** A booking page that asks for an order or a form gives its name as `journeyType`. */
export const products = {
  flight: {
    queryPage: 'FlightQuery',
    /** Where a booking begins whose cities and date are known. */
    searchPage: 'FlightList',
    bookingPage: 'FlightBook',
    record: (): BookingParams => useFlightStore().flightParams,
    emptyRecord: () => useFlightStore().COMMIT_FLIGHT_PARAMS({}),
  },
  train: {
    queryPage: 'TrainQuery',
    searchPage: 'TrainList',
    bookingPage: 'TrainBook',
    record: (): BookingParams => useTrainStore().trainParams,
    emptyRecord: () => useTrainStore().COMMIT_TRAIN_PARAMS({}),
  },
  hotel: {
    queryPage: 'HotelQuery',
    searchPage: 'HotelQuery',
    bookingPage: 'HotelBook',
    record: (): BookingParams => useHotelStore().hotelParams,
    emptyRecord: () => useHotelStore().COMMIT_HOTEL_PARAMS({}),
  },
}

/** The lists of flights and trains open past their query pages, which else tell the server the kind. */
export async function tellBusiness(product: Product) {
  if (product !== 'hotel') await updatePrivateBooking('1')
}

/** What starts here is a journey of its own: one that is still held belongs to an addition or a change that was given up. */
export function leaveJourney(product: Product) {
  useJourneyStore().COMMIT_JOURNEY_VO(null)
  delete products[product].record().addJourney
  delete useTrainStore().trainParams.changeJourney
}

/** These shells have flight pages of their own. */
export const shellBooksFlights = () =>
  ['VelmoraApp4iOS', 'VelmoraApp4Android'].includes(useClientStore().clientName)

export interface OneWay {
  from: PlanCity
  to: PlanCity
  date: string
}

/** What the flight list searches by. The kind of an earlier search must not stay behind. */
export const oneWayParams = ({ from, to, date }: OneWay): FlightParams => ({
  queryFlightType: '1',
  fakeRT: false,
  internalMuiti: false,
  firstQueryFilght: false,
  hasUncheckedTravellers: false,
  isDraft: false,
  privateBook: '1',
  depDate: date,
  depCityInfo: { code: from.cityCode, name: from.name },
  arriveCityInfo: { code: to.cityCode, name: to.name },
})

const cityText = ({ name, cityCode, enName = '' }: PlanCity) => [name, cityCode, enName, name].join('||')

/** The same trip as the flight store's pending search. */
export const oneWaySearch = ({ from, to, date }: OneWay) => ({
  flightType: 1,
  showRTFlight: false,
  departureDate: date,
  departureCity: cityText(from),
  arrivalCity: cityText(to),
  international: false,
  isAddFlight: false,
})

export const personIds = (travellers: { parId?: Id | null }[]) =>
  travellers.flatMap(({ parId }) => parId || [])

/** The persons as a booking carries them. Without any the user is told and the flow ends. */
export async function loadTravellers(parIds: Id[]) {
  const travellers = await queryParForAppByParIds({ parIds })
  if (!travellers.length) await stopWithAlert('未查询到出差人员信息，请稍后重试')
  return travellers
}

/** The milliseconds that the shell's page, or a step back, may take to cover the button. */
const coverTime = 600

/** Neither of them says when it is done; a second tap meanwhile would hand over again, or step back twice as far. */
export const useHandOver = <A extends unknown[]>(action: (...args: A) => Promise<unknown>) =>
  useOnce(async (...args: A) => {
    await action(...args)
    await new Promise((resolve) => setTimeout(resolve, coverTime))
  }).run

/** Gives the booking page what it asked for and steps back to it, past the list if the user came through that. */
export function returnToBooking(product: Product, choice: BookingParams, listPage: string) {
  Object.assign(products[product].record(), choice)
  const { back } = router.options.history.state
  const cameThroughList = typeof back === 'string' && router.resolve(back).name === listPage
  router.go(cameThroughList ? -2 : -1)
}
