import { reactive } from 'vue'
import { useOnce } from '@/core'
import type { TrainItem, TrainLeg } from '@/core/records/journey'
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

/** The same for a booked item. A direct train's stops are asked for once; each leg of a transfer has a train of its own. */
export function useItemStops(item: () => TrainItem) {
  const { stopList, showStops } = useStopList()

  async function openStops(train: TrainLeg) {
    const isKnown = stopList.trainTime.length && !item().trainSegmentVOList?.length
    if (isKnown) stopList.show = true
    else await showStops(train, item().channel)
  }

  return { stopList, openStops }
}
