import { at } from '../clock'
import { company } from '../company'
import { firstJourneyNo } from '../order/journeys'
import type { World } from '../world'

type City = [code: string, name: string]

interface Trip {
  reason: string
  /** Beijing, unless it says otherwise. */
  from?: City
  to: City
  /** From today. */
  day: number
  /** "0" cancelled, "1" ready to use, "2" used, "3" finished. */
  status?: string
  isLocked?: boolean
  /** Flights may only be compared with the train. */
  withoutAir?: boolean
  /** What each traveller may add to the company's price, and what is left of that. */
  supplement?: [number, number]
  journeyNos?: number[]
}

const beijing: City = ['BJS', '北京']
const shanghai: City = ['SHA', '上海']

/** Their numbers count from ML2601001. */
const trips: Trip[] = [
  { reason: '客户拜访', to: shanghai, day: 7 },
  { reason: '项目验收', to: shanghai, day: 9, withoutAir: true, supplement: [300, 120] },
  // The city has several stations.
  { reason: '区域会议', from: ['SWA', '汕头'], to: ['CAN', '广州'], day: 10 },
  // The city has no airport.
  { reason: '工厂巡检', to: ['CUZ', '滁州'], day: 12 },
  { reason: '会议培训', to: ['CTU', '成都'], day: 14, isLocked: true },
  { reason: '市场活动', to: shanghai, day: 8, status: '2', journeyNos: [firstJourneyNo + 2] },
  { reason: '年度盘点', to: ['HGH', '杭州'], day: -20, status: '3' },
  { reason: '展会布展', to: ['SZX', '深圳'], day: -25, status: '0' },
]

/** The approval forms of the Marlund edition. The second traveller may not fly. */
export const marlundForms = ({ people }: World) =>
  trips.map(({ from = beijing, to, day, supplement, journeyNos = [], ...trip }, index) => {
    const travellers = [people[0], people[7]]
    return {
      approvalFormNo: `ML${2_601_001 + index}`,
      approvalStatus: trip.status ?? '1',
      approvalLockStatus: trip.isLocked ? '1' : null,
      emergency: index ? null : '1',
      corp: company.corpName,
      createDate: at(Math.min(day, 0) - index - 1, '09:30'),
      travelType: '国内出差',
      travelName: travellers.map(({ parChnName }) => parChnName).join('、'),
      travelReason: trip.reason,
      travelTime: at(day),
      remark: index ? null : '请优先选择协议酒店',
      departureCityCode: from[0],
      departureCityName: from[1],
      arrivalCityCode: to[0],
      arrivalCityName: to[1],
      departureCityNameIsATrainStation: true,
      arrivalCityNameIsATrainStation: true,
      hotelDepartureCityCode: from[0],
      hotelArriveCityCode: to[0],
      bookAuth: true,
      airBook: trip.withoutAir
        ? null
        : { canBook: true, cabinType: '经济舱<br>8折及以下', airJourneyNo: journeyNos },
      trainBook: { canBook: true, highestSeat: '高铁<b>二等座</b>、硬卧', trainJourneyNo: [] },
      hotelBook: { hotelPrice: 500, roomNights: 3, hotelJourneyNo: journeyNos },
      passengerList: travellers.map(({ parId, parChnName }, place) => ({
        parId,
        passengerName: parChnName,
        airCanBook: place === 0,
        trainCanBook: true,
        hotelJourneyNo: journeyNos[0],
        supplementAmount: supplement?.[0],
        availableSuppAmount: supplement?.[1],
      })),
    }
  })
