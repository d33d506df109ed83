/** What several pages ask about the trains of a search. */
import { useJourneyStore, useTrainStore } from '@/core'
import type { ChosenSeats, ChosenTrain, Train, TrainSeat, TrainTransfer } from '@/core/records/train'
import { shanghai, weekdayName } from '@/data'

export const standingSeatType = '9'

/** For a page whose needs have made sure of the train, or of the seats too. It keeps the record when the stores are emptied. */
export const chosenTrain = () => useTrainStore().trainParams as ChosenTrain
export const chosenSeats = () => useTrainStore().trainParams as ChosenSeats

/** The model of the trains that the extended journey has already. */
export function journeyTicketModel() {
  const [first] = useJourneyStore().journeyVO?.trainItemVOList ?? []
  return useTrainStore().trainParams.addJourney && first ? first.ticketModel || '1' : undefined
}

export const departureOf = ({ fromDate, fromTime }: Train) => shanghai(`${fromDate} ${fromTime}`).valueOf()

export const lastDayOnSale = () => shanghai().add(2, 'month').format('YYYY-MM-DD')

export const ticketsLeft = ({ leftNumber }: TrainSeat) => Number(leftNumber) || 0

export const breaksPolicy = ({ contrpolicy }: TrainSeat) => contrpolicy === '1'

/** "01月06日 周二" */
export const dayText = (day?: string) =>
  day ? `${shanghai(day).format('MM月DD日')} ${weekdayName(day)}` : ''

export const routeText = ({ fromStation = '', arriveStation = '' }: Train | TrainTransfer) =>
  `${fromStation} - ${arriveStation}`

export const legOf = ({ trainVOList }: TrainTransfer, sequence: number): Train =>
  trainVOList?.find((leg) => Number(leg.sequence) === sequence) ?? {}

export const transferKind = ({ transferStation }: TrainTransfer) =>
  transferStation && !transferStation.includes('-') ? '同站换乘' : '异站换乘'
