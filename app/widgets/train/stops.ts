import type { TrainStop } from '@/services/train'

/** Where the traveller gets on and off. */
export interface Ride {
  fromStation?: string
  arriveStation?: string
}

/** The rows of a timetable. A train that misses the boarding station has no ridden part. */
export function stopRows(stops: TrainStop[], { fromStation, arriveStation }: Ride) {
  const first = stops.findIndex(({ name }) => name === fromStation)
  const arrival = stops.findIndex(({ name }, index) => index >= first && name === arriveStation)
  const last = arrival < 0 ? stops.length - 1 : arrival

  return stops.map(({ stationno = '', name, arrtime, starttime, interval }, index) => {
    const isRidden = first >= 0 && first <= index && index <= last
    const mark = isRidden && { [last]: '到', [first]: '出' }[index]
    return {
      order: mark || String(stationno).padStart(2, '0'),
      name,
      arrives: stationno === '1' ? '始发站' : arrtime,
      leaves: Number(stationno) === stops.length ? '终点站' : starttime,
      stays: Number(interval) ? `${interval}分钟` : '---',
      isRidden,
      isEnd: Boolean(mark),
    }
  })
}

/** The rows as the classic order pages have them: every station with its number and its times, the ride's two ends marked. */
export const classicStopRows = (stops: TrainStop[], { fromStation, arriveStation }: Ride) =>
  stops.map(({ stationno = '', name, arrtime, starttime, interval }) => ({
    order: String(stationno).padStart(2, '0'),
    name,
    arrives: arrtime,
    leaves: starttime,
    stays: Number.isNaN(Number.parseInt(`${interval}`, 10)) ? '---' : `${interval}分`,
    isRidden: true,
    isEnd: name === fromStation || name === arriveStation,
  }))
