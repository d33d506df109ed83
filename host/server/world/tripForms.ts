/*
 * Turns one fixed table of trips into two kinds of record: approval forms, one for each trip, and
 * travel orders for the first four. Both look up travellers by their place in the world's people
 * and count dates from today, so a call builds new records and nothing here keeps changes made to
 * them. Identifiers come from a trip's position in the table, which ties its order to what other
 * files refer to.
 */
import { at, dateText, timeText } from './clock'
import { company } from './company'
import type { World } from './world'

const moment = (milliseconds: number) => `${dateText(milliseconds)} ${timeText(milliseconds)}:00`

interface Trip {
  /** Places among the company's people; the first has applied. */
  people: number[]
  purpose: string
  /**
   * Needs at least one. The first is where the train, the hotel and the travel order go; the first
   * two get a flight each; a form lists them all, joined by "/".
   */
  cities: string[]
  /** The first and the last day, from today. */
  days: [number, number]
  outsideNo?: string
  /** The most that the trip may cost. */
  limit?: number
  /** Each item is booked by itself. */
  byItem?: boolean
  /**
   * Left out, it counts as "3". Travel orders ignore it and take their status from a list of their
   * own.
   */
  state?: string
}

/**
 * Append new trips at the end: one put further up shifts the numbers of those below, and the
 * shell's entries name form 50302 and order 70201.
 */
const trips: Trip[] = [
  {
    people: [0],
    purpose: '客户拜访',
    cities: ['上海'],
    days: [7, 12],
    outsideNo: 'W-2601018',
    limit: 20_000,
  },
  {
    people: [0, 7, 24],
    purpose: '华东三地数据中心项目实施、验收及客户培训（含两次现场评审）',
    cities: ['上海', '杭州', '南京', '苏州', '无锡'],
    days: [3, 24],
    byItem: true,
  },
  { people: [0], purpose: '会议培训', cities: ['广州'], days: [14, 16], limit: 500 },
  { people: [0], purpose: '市场活动', cities: ['成都'], days: [20, 22], state: '2' },
  { people: [7], purpose: '市场活动', cities: ['上海'], days: [8, 9], outsideNo: 'W-2601022' },
]

/** The approval forms of the company; those in state "3" have passed and are open to bookings. */
export const approvalForms = ({ people }: World) =>
  trips.map(
    ({ people: places, purpose, cities, days: [first, last], byItem, state = '3', ...trip }, index) => {
      // The table goes up to place 24, so the company needs at least 25 people; a missing one
      // makes the next line throw.
      const travellers = places.map((place) => people[place])
      const pasengerNames = travellers.map(({ parChnName }) => parChnName).join(',')
      const approvalBasicInfoId = 50_301 + index
      // Leaves one digit for the items of a form: 50302 gives flights 503020 and 503021, train
      // 503024 and hotel 503027. Ten or more would run into the next form's numbers.
      const itemId = approvalBasicInfoId * 10
      return {
        approvalBasicInfoId,
        applyApprovalFormNo: `SP${approvalBasicInfoId}`,
        externalApprovalNumber: trip.outsideNo ?? '',
        approvalMechanism: '1',
        approvalMode: byItem ? '1' : '0',
        approvalState: state,
        approvalUrgency: index ? '0' : '1',
        approvalInfoVO: { travelPurpose: purpose, costCenterInfo: travellers[0].costCenter },
        arriveCities: cities.join('/'),
        totalamounntofapproval: trip.limit,
        createDate: at(-index - 1, '10:20'),
        journeyStartTime: moment(at(first, '08:00')),
        journeyEndTime: moment(at(last, '20:00')),
        corpCode: company.corpCode,
        approvalPassengerVOList: travellers.map(({ parId, parChnName, costCenter }) => ({
          parId,
          passengerName: parChnName,
          costCenter,
        })),
        approvalAirItemVOList: cities.slice(0, 2).map((city, place) => ({
          airItemId: itemId + place,
          ticketDeparture: '北京',
          ticketArrival: city,
          ticketStartTime: dateText(at(first)),
          ticketEndTime: dateText(at(last)),
          highestCabin: 'Y',
          discount: 8,
          unitPrice: 2000,
          pasengerNames,
        })),
        approvalTrainItemVOList: [
          {
            trainItemId: itemId + 4,
            trainDeparture: '北京',
            trainArrival: cities[0],
            trainNumber: '0',
            seatType: '3',
            pasengerNames,
          },
        ],
        approvalHotelVOList: [
          { hotelId: itemId + 7, hotelDeparture: cities[0], unitPrice: 500, pasengerNames },
        ],
      }
    },
  )

/** One travel order in each state: "0" saved, "1" in approval, "2" rejected, "3" ready to use. */
export const travelOrders = ({ people }: World) =>
  ['3', '0', '1', '2'].map((status, index) => {
    // Pairs by position, so the table must hold at least four trips; the fifth has no order.
    const { purpose, cities, days, people: places } = trips[index]
    const travellers = places.map((place) => people[place])
    const slipId = 70_201 + index
    // The items carry the days as texts, the order itself the plain values of the same days.
    const [takeoffTimeS, takeoffTimeE] = days.map((day) => dateText(at(day)))
    // The flight and the train item share this one array, as spreading copies only the outer
    // record.
    const bizTripSlipPsgVOs = travellers.map(({ parId, parChnName }) => ({ parId, name: parChnName }))
    const way = {
      takeoffCity: 'PEK',
      takeoffCityName: '北京',
      arriveCity: 'SHA',
      arriveCityName: cities[0],
      takeoffTimeS,
      takeoffTimeE,
      bizTripSlipPsgVOs,
    }
    // The first traveller stands for the whole group: name of the applicant, approval rule, travel
    // policy and cost centre are his.
    return {
      slipId,
      status,
      bookerId: 501,
      matter: purpose,
      createDate: at(-index - 1, '10:20'),
      applyName: travellers[0].parChnName,
      parNames: travellers.map(({ parChnName }) => parChnName).join(','),
      takeoffCity: way.takeoffCityName,
      arriveCity: way.arriveCityName,
      takeoffTime: at(days[0]),
      returnTime: at(days[1]),
      apvruleId: travellers[0].apvrule.apvRuleId,
      travelpolicyId: travellers[0].travelProxy.travelPolicyId,
      costcenter: travellers[0].costCenter,
      costcenterType: travellers[0].costCenterType,
      costcenterId: travellers[0].departmentId,
      bizTripSlipAirVOs: [{ ...way, airId: slipId * 10 }],
      bizTripSlipTrainVOs: [{ ...way, trainId: slipId * 10 + 1 }],
      bizTripSlipHotelVOs: [],
    }
  })
