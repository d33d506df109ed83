/*
 * Maps the entry type that a shell names to the page that begins its flow. `routeType` looks the
 * type up, passes its argument on and opens the result; a result of undefined opens nothing. The
 * entries are functions, so stores are read and arguments parsed at the time of the call and not
 * when the module loads. Records go through `readRecord` first, and the approval order also leaves
 * its form in a store for the page.
 */
import type { RouteLocationRaw } from 'vue-router'
import type { ApprovalForm } from '@/core/records/booking'
import { choosesFlightFirst } from '@/core/stores/login'
import { useApvOrderStore } from '@/core/stores/booking'
import { readRecord } from './readRecord'
import { withParams } from './routeParams'

interface CarFromFlight {
  /**
   * Unless this is true, the other fields are ignored and the plain car list opens.
   */
  isFromFlight?: boolean
  selectedCarType?: string | number
  airLineCode?: string
  /** So spelled by the shell. */
  segementId?: string
  takeoffDate?: string
}

interface ApvOrderArgument {
  /**
   * Decides whether anything opens at all; its value isn't passed on.
   */
  fromPage?: string
  hideBookButton?: boolean
  journeyType?: string
  apvOrderDetail?: ApprovalForm
}

const choosePsg = (type: string, routeName: string) => ({ path: '/choosePsg', query: { type, routeName } })

/** The pages that the shell opens by the type of the entry. Some take a text, some a record. */
export const flows: Record<string, (argument?: string) => RouteLocationRaw | undefined> = {
  FLIGHT: () => (choosesFlightFirst() ? '/flight/query' : choosePsg('flight', 'FlightQuery')),
  TRAIN: () => ({ name: 'TrainQuery' }),
  ALERTTRAIN: () => ({ name: 'TrainQuery', query: { changeJourney: 'true' } }),
  CAR: openCars,
  HOTEL: () => ({ name: 'HotelQuery' }),
  ORDER: () => ({ path: '/order/list', query: { journeyType: '0' } }),
  // Vue Router leaves out a query key whose value is undefined, so an entry without a number opens
  // the page without one.
  BOOKFINISH: (journeyNo) => ({ name: 'BookFinishNew', query: { journeyNo } }),
  'COACH-CHOOSE-PSG': () => choosePsg('coach', 'CoachQuery'),
  'HOTEL-CHOOSE-PSG': () => choosePsg('hotel', 'HotelQuery'),
  'TRAIN-CHOOSE-PSG': () => choosePsg('train', 'TrainQuery'),
  'CAR-CHOOSE-PSG': () => choosePsg('car', 'RentCarList'),
  TRAVEL: (journeyType) => ({ name: 'TravelorderList', query: { journeyType } }),
  'TRAVEL-DETAIL': (slipId) => ({
    name: 'TravelorderDetail',
    query: { slipId, travelState: '3', journeyType: 'FlightBook' },
  }),
  'FLY-REMIND': () => '/flyRemind',
  'INTER-BOOK-MODIFY-PSG': () => '/common/book/modifyIntlPsg',
  'ORDER-DETAIL': (argument) => {
    const { journeyNo, orderByOthers } = readRecord<{ journeyNo: string; orderByOthers?: string }>(argument)
    // The journey number travels as `id`: journey 88 booked by others gives
    // `{"id":"88","orderByOthers":"1"}`.
    return withParams('OrderDetail-s', { id: journeyNo, orderByOthers })
  },
  'EDIT-PERSON-INFO': () => ({ name: 'editAppPerInfo' }),
  APPROVAL: () => ({ name: 'ApprovalList', query: { type: 'apv', status: '0' } }),
  'APV-ORDER-LIST': () => ({ name: 'ApvOrderList' }),
  'APV-ORDER-DETAIL': openApvOrder,
  'SMS-REMINDER': () => '/smsReminder',
  CHANGE: () => '/change-s/list',
  REFUND: () => '/refund/list',
}

function openCars(argument?: string) {
  const flight = readRecord<CarFromFlight>(argument || {})
  if (!flight.isFromFlight) return { name: 'RentCarList' }
  const { airLineCode, segementId: segmentId, takeoffDate } = flight
  // Both `1` and `'1'` give `JJ`. Any other value gives `SJ`, a missing one too, since
  // `Number(undefined)` is NaN.
  const selectedCarType = Number(flight.selectedCarType) === 1 ? 'JJ' : 'SJ'
  return {
    name: 'RentCarList',
    query: { isFromFlight: 'true', selectedCarType, airLineCode, segmentId, takeoffDate },
  }
}

function openApvOrder(argument?: string) {
  const {
    fromPage,
    hideBookButton,
    journeyType,
    apvOrderDetail = {},
  } = readRecord<ApvOrderArgument>(argument || {})
  // Returns before the store is touched, so the form held there stays.
  if (!fromPage) return
  // Without a form in the argument an empty record replaces the one in the store, even if no page
  // opens below.
  useApvOrderStore().COMMIT_APVORDER_ITEM(apvOrderDetail)
  // `hideBookButton` wins over `journeyType`, which is then left out of the address. With neither
  // of them there is no query and so no page.
  const query = hideBookButton ? { hideBookButton: 'true' } : journeyType && { journeyType }
  return query ? { name: 'ApvOrderDetail', query: { fromPage: 'FlightBook', ...query } } : undefined
}
