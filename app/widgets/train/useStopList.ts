import { reactive } from 'vue'
import { useOnce } from '@/core'
import { shanghai } from '@/data'
import { passingStations, type TrainStop } from '@/services/train'
import type { Ride } from './stops'

/** A train of a search has its day in `fromDate`; a booked one has milliseconds in `fromTime`. */
type StoppingTrain = Ride & { trainCode?: string; fromDate?: string; fromTime?: string | number }

/**
 * Asks for a train's stops and shows them in `<TrainStopListPopup v-bind="stopList" />`. After a failure the popup
 * stays shut.
 */
export function useStopList() {
  const stopList = reactive({
    show: false,
    title: '',
    trainVO: {} as Ride,
    trainTime: [] as TrainStop[],
    'onUpdate:show': (show: boolean): void => void (stopList.show = show),
  })

  const { run: showStops } = useOnce(async (train: StoppingTrain, channel?: string) => {
    const { trainCode = '', fromDate, fromTime } = train
    const answer = await passingStations({
      channel,
      fromDate: shanghai(fromDate ?? fromTime).format('YYYYMMDD'),
      trainCode,
    })
    stopList.trainTime = answer?.trainStationInfoList ?? []
    stopList.trainVO = train
    stopList.title = `${trainCode}时刻表`
    stopList.show = true
  })

  return { stopList, showStops }
}
