/*
 * Builds two records for the footprint page, one full and one nearly empty. The full one derives
 * its flights from the server's city list, adds train trips, and takes its totals from both
 * together, so the sums agree with the lists. Both are made once, when the module loads.
 */
import type { FootprintRecord } from '../../side/html/myFoot_new/footprint'
import { cities, distance } from '../server/world/flight/airports'
import { day } from '../server/world/clock'

/**
 * The first city is home and left out of the destinations, so no flight leads back to its start.
 */
const [home, ...destinations] = cities
const airlines = ['中国国航', '东方航空', '南方航空']
const useDays = 1286

const ticketInfos = destinations.map((city, index) => ({
  marketAirLine: airlines[index % airlines.length],
  fromCity: home.name,
  arriveCity: city.name,
  costTime: 45 + Math.round(distance(home, city) / 12),
}))

const trainInfos = ['天津', '济南', '南京', '沈阳', '太原', '郑州'].map((arriveCity, index) => ({
  fromCity: home.name,
  arriveCity,
  costTime: 35 + 41 * index,
}))

const trips = [...ticketInfos, ...trainInfos]

/** Every list is longer than the page shows at first. */
export const longFootprint: FootprintRecord = {
  footPrintsTripVoList: destinations.map(({ code }) => ({
    deptCityCode: home.code,
    returnCityVO: { cityCode: code },
  })),
  imgUrl: 'null',
  useDays,
  createTime: Date.now() - useDays * day,
  airLines: airlines,
  ticketInfos,
  trainInfos,
  hotelInfos: destinations.slice(0, 7).map(({ name }, index) => ({
    arriveCity: name,
    hotelName: `${name}云栖酒店`,
    livingNights: 1 + (index % 3),
  })),
  journeyTime: trips.reduce((sum, { costTime }) => sum + costTime, 0),
  cityNo: trips.length,
  citys: trips.map(({ arriveCity }) => arriveCity),
  parChnName: '张伟',
  percentage: '86%',
  isShowDeptPer: '1',
  percentageForDept: '72%',
}

/**
 * Missing values are words such as 'null', not real nulls, and several fields are absent
 * altogether.
 */
export const emptyFootprint: FootprintRecord = {
  imgUrl: 'null',
  useDays: 'null',
  airLines: 'undifined',
  ticketInfos: [],
  parChnName: '王浩',
  isShowDeptPer: 'null',
}
