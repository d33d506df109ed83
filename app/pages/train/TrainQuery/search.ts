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
import type { TrainParams } from '@/core/records/train'
import { isRestrictedUser } from '@/core/records/user'
import { firstFault, formatDateYmd, rounded } from '@/data'
import { costCenterRuleMismatchTip } from '@/services/codes/passenger'
import { isConsistentCostCenter } from '@/services/rules/booking/consistency'
import {
  defaultTrainPrivateBook,
  isTrainCostCenterOpen,
  isTrainPrivateSwitchOpen,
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
  const trip = suggestedTrip(changeJourney)
  const showPrivateBook = isTrainPrivateSwitchOpen()
  return {
    isDraft: true,
    depDate: last.depDate || trip.depDate,
    checkGT: Boolean(last.checkGT),
    depStation: last.depStation || trip.depStation,
    arriveStation: last.arriveStation || trip.arriveStation,
    privateBook: (showPrivateBook && last.privateBook) || defaultTrainPrivateBook(),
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
function suggestedTrip(changeJourney: boolean) {
  const { fromSSO, SSOConfigInfo, defAddChs } = useLoginStore().userVO
  const formTrains = useApvOrderStore().apvorder?.approvalTrainItemVOList
  const approved = formTrains?.length === 1 ? formTrains[0] : undefined
  const flight = useJourneyStore().journeyVO?.airItemVOList?.at(-1)?.segmentVOList?.at(-1)
  const ticket = changeJourney ? useRefundStore().alertJourneyVO.trainItemVO : undefined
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
