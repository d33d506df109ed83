/*
 * Tells whether it is outside the night hours of train sales, and gives the same stops for every
 * train code starting with G, or false for other codes.
 */
import { trainSales } from '../world/trainSales'
import type { Answers } from './answer'

/**
 * In order of travel, as stationno is the place here plus one; dashes fill the times that the end
 * stations lack.
 */
const stops: [name: string, arrives: string, leaves: string, minutes: string][] = [
  ['北京南', '----', '10:00', '--'],
  ['济南西', '11:22', '11:24', '2'],
  ['南京南', '13:20', '13:22', '2'],
  ['苏州北', '14:12', '14:14', '2'],
  ['上海虹桥', '14:35', '14:35', '--'],
]

export const train: Answers = {
  trainValidateTime: (_fields, world) => !trainSales(world).isNight,

  /** Nothing is known of trains other than G. */
  passingStations: ({ trainCode }: { trainCode: string }) =>
    trainCode.startsWith('G') && {
      trainStationInfoList: stops.map(([name, arrtime, starttime, interval], index) => ({
        stationno: String(index + 1),
        name,
        arrtime,
        starttime,
        interval,
      })),
    },
}
