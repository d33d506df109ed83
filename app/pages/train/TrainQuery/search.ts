import {
  changeTrainPassengers,
  journeyPassengers,
  useApvOrderStore,
  useJourneyStore,
  useLoginStore,
  usePsgStore,
  useRefundStore,
  useTrainStore,
} from '@/core'
import { isBusinessBooking, isPrivate } from '@/core/records/booking'
import type { TrainItem } from '@/core/records/journey'
import type { TrainParams } from '@/core/records/train'
import { isRestrictedUser } from '@/core/stores/login'
import { firstFault, formatDateYmd, rounded } from '@/data'
import { costCenterRuleMismatchTip } from '@/services/codes/passenger'
import { isConsistentCostCenter } from '@/services/rules/booking/consistency'
import {
  defaultTrainPrivateBook,
  isTrainCostCenterOpen,
  isTrainPrivateSwitchOpen,
  startKind,
} from '@/services/rules/booking/permissions'
import { readRecentPairs } from '@/services/rules/booking/recentPairs'
import { sameStationsTip } from '../shared/stations'

/** The working record as this page edits it. */
export type Search = TrainParams &
  Required<Pick<TrainParams, 'depStation' | 'arriveStation' | 'depDate' | 'privateBook'>>

export const historyKey = 'trainItemHistory'

/** A fresh record for this visit. It takes over what the user chose for the last search, but nothing that later pages added. */
export async function startSearch(changeJourney: boolean): Promise<Search> {
  // A journey that is still held belongs to an addition that was given up.
  if (changeJourney) useJourneyStore().COMMIT_JOURNEY_VO(null)
  const addJourney = Boolean(useJourneyStore().journeyVO)
  if (addJourney) usePsgStore().COMMIT_SELECT_PSG(await journeyPassengers())
  if (changeJourney) usePsgStore().COMMIT_SELECT_PSG(await changeTrainPassengers())

  const last = useTrainStore().trainParams
  const ticket = changeJourney ? useRefundStore().alertJourneyVO.trainItemVO : undefined
  const trip = suggestedTrip(ticket)
  // A changed ticket stays what it was. Business is "1", or "0" as in a change of flights.
  const ticketKind = ticket?.privateBookingType && (isPrivate(ticket) ? '2' : '1')
  const showPrivateBook = !ticketKind && isTrainPrivateSwitchOpen()
  return {
    isDraft: true,
    depDate: last.depDate || trip.depDate,
    checkGT: Boolean(last.checkGT),
    depStation: last.depStation || trip.depStation,
    arriveStation: last.arriveStation || trip.arriveStation,
    privateBook: ticketKind || startKind(last, showPrivateBook, defaultTrainPrivateBook()),
    showPrivateBook,
    showCostCenter: !changeJourney && isTrainCostCenterOpen(),
    addJourney,
    changeJourney,
    ...(changeJourney && restrictedAllowance()),
    trainItemHistory: await readRecentPairs(historyKey),
  }
}

/** A form may name several places, and then settles none. */
const onePlace = (places?: string | null) => (places?.includes(',') ? undefined : places)

/** From the approval form's only train, the journey's last flight, the old ticket, the sign-on, the user. */
function suggestedTrip(ticket?: TrainItem) {
  const { fromSSO, SSOConfigInfo, defAddChs } = useLoginStore().userVO
  // A form that is still held is for another trip than the ticket's.
  const formTrains = ticket ? undefined : useApvOrderStore().apvorder?.approvalTrainItemVOList
  const approved = formTrains?.length === 1 ? formTrains[0] : undefined
  const flight = useJourneyStore().journeyVO?.airItemVOList?.at(-1)?.segmentVOList?.at(-1)
  const signOn = SSOConfigInfo?.otherApvNo && !isPrivate(SSOConfigInfo) ? SSOConfigInfo : {}

  const today = formatDateYmd(Date.now())!
  const day = formatDateYmd(
    approved
      ? approved.trainStartTime || approved.trainEndTime || approved.journeyStartDate
      : flight?.arriveTime || ticket?.fromTime || (fromSSO ? signOn.fromDate : undefined),
  )
  return {
    depDate: day && day > today ? day : today,
    depStation:
      onePlace(approved?.trainDeparture || approved?.departure) ||
      flight?.arriveCityName ||
      ticket?.fromStation ||
      signOn.fromCityName ||
      defAddChs ||
      '北京',
    arriveStation:
      onePlace(approved?.trainArrival || approved?.destination) ||
      ticket?.arriveStation ||
      signOn.arriveCityName ||
      '',
  }
}

function restrictedAllowance(): TrainParams {
  const { availableSuppAmount, usedSuppAmount } = useRefundStore().alertTrainItemVO.suppAmountValid ?? {}
  const availableAmount = Number(availableSuppAmount)
  if (!isRestrictedUser() || !(availableAmount > 0)) return {}
  const minAmount = rounded(availableAmount + Number(usedSuppAmount ?? 0))
  return { marlundSupplementAmount: { minAmount, availableAmount } }
}

export const searchFault = (search: Search) =>
  firstFault([
    [
      isBusinessBooking(search) && !isConsistentCostCenter(usePsgStore().selectPsg),
      costCenterRuleMismatchTip,
    ],
    [!search.arriveStation, '请选择到达地'],
    // An empty arrival was swapped here.
    [!search.depStation, '请选择出发地'],
    [search.depStation === search.arriveStation, sameStationsTip],
  ])
