import { at, dateText, timeText } from '../clock'
import { company } from '../company'
import { firstJourneyNo } from '../order/journeys'
import type { World } from '../world'

const moment = (milliseconds: number) => `${dateText(milliseconds)} ${timeText(milliseconds)}:00`

interface Trip {
  /** Places among the company's people; the first has applied. */
  people: number[]
  purpose: string
  cities: string[]
  /** The first and the last day, from today. */
  days: [number, number]
  outsideNo?: string
  /** The most that the trip may cost. */
  limit?: number
  /** Each item is booked by itself: who takes the flights, the train and the hotel. */
  byItem?: { air: number[][]; train: number[]; hotel: number[] }
  state?: string
  /** What has been booked under the form. */
  journeyNos?: number[]
  /** The journey during which the form is approved; nothing is booked from such a form. */
  during?: number
}

const trips: Trip[] = [
  {
    people: [0],
    purpose: '客户拜访',
    cities: ['上海'],
    days: [7, 12],
    outsideNo: 'W-2601018',
    limit: 20_000,
    journeyNos: [firstJourneyNo, firstJourneyNo + 2],
  },
  {
    people: [0, 7, 24],
    purpose: '华东三地数据中心项目实施、验收及客户培训（含两次现场评审）',
    cities: ['上海', '杭州', '南京', '苏州', '无锡'],
    days: [3, 24],
    byItem: { air: [[0], [7, 24]], train: [], hotel: [0, 7, 24] },
  },
  { people: [0], purpose: '会议培训', cities: ['广州'], days: [14, 16], limit: 500 },
  { people: [0], purpose: '市场活动', cities: ['成都'], days: [20, 22], state: '2' },
  { people: [7], purpose: '市场活动', cities: ['上海'], days: [8, 9], outsideNo: 'W-2601022' },
  { people: [0], purpose: '临时支援', cities: ['上海'], days: [8, 10], during: firstJourneyNo + 2 },
]

function itemsOf(world: World, { people, cities, days: [first, last], byItem }: Trip, itemId: number) {
  const namesOf = (places = people) => places.map((place) => world.people[place].parChnName).join(',')
  return {
    approvalAirItemVOList: cities.slice(0, 2).map((city, place) => ({
      airItemId: itemId + place,
      ticketDeparture: '北京',
      ticketArrival: city,
      ticketStartTime: dateText(at(first)),
      ticketEndTime: dateText(at(last)),
      highestCabin: 'Y',
      discount: 8,
      unitPrice: 2000,
      pasengerNames: namesOf(byItem?.air[place]),
    })),
    approvalTrainItemVOList: [
      {
        trainItemId: itemId + 4,
        trainDeparture: '北京',
        trainArrival: cities[0],
        trainStartTime: dateText(at(first)),
        trainNumber: '0',
        seatType: '3',
        pasengerNames: namesOf(byItem?.train),
      },
    ],
    approvalHotelVOList: [
      {
        hotelId: itemId + 7,
        hotelDeparture: cities[0],
        hotelStartTime: dateText(at(first)),
        hotelLeaveStartTime: dateText(at(last)),
        unitPrice: 500,
        pasengerNames: namesOf(byItem?.hotel),
      },
    ],
  }
}

/** The approval forms of the company; those in state "3" have passed and are open to bookings. */
export const approvalForms = (world: World) =>
  trips.map((trip, index) => {
    const travellers = trip.people.map((place) => world.people[place])
    const approvalBasicInfoId = 50_301 + index
    return {
      approvalBasicInfoId,
      applyApprovalFormNo: `SP${approvalBasicInfoId}`,
      externalApprovalNumber: trip.outsideNo ?? '',
      approvalMechanism: trip.during ? '2' : '1',
      journeyNo: trip.during,
      approvalMode: trip.byItem ? '1' : '0',
      approvalState: trip.state ?? '3',
      approvalUrgency: index ? '0' : '1',
      // The first form lets a hotel booking have other rooms and guests.
      updateHotelPassengerFlag: index ? '0' : '1',
      approvalInfoVO: { travelPurpose: trip.purpose, costCenterInfo: travellers[0].costCenter },
      arriveCities: trip.cities.join('/'),
      totalamounntofapproval: trip.limit ?? null,
      createDate: at(-index - 1, '10:20'),
      journeyStartTime: moment(at(trip.days[0], '08:00')),
      journeyEndTime: moment(at(trip.days[1], '20:00')),
      journeyShowList: trip.journeyNos?.map((journeyNo) => ({
        journeyNo,
        journeyState: world.journeys.find((journey) => journey.journeyNo === journeyNo)?.jourState,
      })),
      corpCode: company.corpCode,
      approvalPassengerVOList: travellers.map(({ parId, parChnName, costCenter }) => ({
        parId,
        passengerName: parChnName,
        costCenter,
      })),
      ...itemsOf(world, trip, approvalBasicInfoId * 10),
    }
  })
