import type { Train, Trains } from '@/core/records/train'
import { trainTypeOption } from '@/services/codes/train'
import { arrangeRows, column, hourColumn, type RowOption } from '@/widgets/common/filterBar/columns'
import type { FilterSortState } from '@/widgets/common/filterBar/state'
import { breaksPolicy, departureOf } from '../shared/trains'

export type TrainFilterState = FilterSortState<RowOption<Train>>

export const keepsPolicy = ({ seatList = [] }: Train) => seatList.some((seat) => !breaksPolicy(seat))

const stationColumn = (text: string, field: 'fromStation' | 'arriveStation', names: string[] = []) =>
  column<Train>(
    text,
    names.map((name) => ({ text: name, keeps: (train) => train[field] === name })),
  )

export const trainFilterColumns = ({ trainTypeList = [], fromStationList, arriveStationList }: Trains) => [
  column<Train>('差旅政策', [{ text: '符合政策', keeps: keepsPolicy }]),
  column<Train>(
    '车次类型',
    trainTypeList
      .flatMap((code) => trainTypeOption(code) || [])
      .map(({ label, value }) => ({ text: label, value, keeps: ({ trainType }) => trainType === value })),
  ),
  hourColumn<Train>('出发时段', ({ fromTime = '' }) => fromTime),
  hourColumn<Train>('到达时段', ({ arriveTime = '' }) => arriveTime),
  stationColumn('出发车站', 'fromStation', fromStationList),
  stationColumn('到达车站', 'arriveStation', arriveStationList),
]

export const arrangeTrains = (trains: Train[], state: TrainFilterState) =>
  arrangeRows(trains, state, { departure: departureOf, price: ({ lowPriceSeat = 0 }) => lowPriceSeat })
