/*
 * Answers requests for coach travel: stations, timetable, details of one departure, and booking.
 * Departures are not kept in the session; the details and the booking find theirs again from date,
 * stations and schedule code. A booking always makes a new journey with a single coach item for
 * the whole party.
 */
import type { CoachOrder } from '../../../app/services/coach'
import { Refusal } from '../refusal'
import { arrivalsFrom, coachRegions, coachRules, coachStation, schedulesOf } from '../world/coachLines'
import { createJourney } from '../world/order/journeys'
import { personsOf } from '../world/order/travellers'
import type { Answers } from './answer'

interface Way {
  depDate: string
  depStationCode?: string
  arrStationCode?: string
}

/**
 * The code is sought only among the departures of that day and route, so the caller has to send
 * the same date and stations as in the search.
 */
function findSchedule({ depDate, depStationCode, arrStationCode }: Way, code: string) {
  const schedule = schedulesOf(depDate, depStationCode, arrStationCode).find(
    ({ scheduleCode }) => scheduleCode === code,
  )
  if (!schedule) throw new Refusal('BIZ_COACH_SCHEDULE_GONE', '该班次已停售，请重新查询')
  return schedule
}

export const coach: Answers = {
  // The two maps have different keys: startStations goes by region code, endStations by the code
  // of the departure station, giving where one can travel from there.
  queryCoachStation: () => ({
    regions: coachRegions.map(({ code, name }) => ({ code, name })),
    startStations: Object.fromEntries(coachRegions.map(({ code, stations }) => [code, stations])),
    endStations: Object.fromEntries(
      coachRegions.flatMap(({ stations }) => stations.map(({ code }) => [code, arrivalsFrom(code)])),
    ),
  }),

  queryCoachSchedule: ({ depDate, depStationCode, arrStationCode }: Way) => ({
    depDate,
    scheduleList: schedulesOf(depDate, depStationCode, arrStationCode),
  }),

  queryCoachScheduleDetail(fields: Way & { scheduleCode: string }) {
    // Throws if the departure is gone, so the details below always belong to an existing one.
    const { depTime, vehicleType, fullPrice } = findSchedule(fields, fields.scheduleCode)
    return {
      depTime,
      vehicleType,
      fullPrice,
      seatType: vehicleType === 'LSC' ? '卧铺' : '普通座',
      serviceFee: 3,
      managementFee: 5,
      coachProvinceVO: coachRules(fields.depStationCode),
    }
  },

  createCoachItem(order: CoachOrder, world, { user }) {
    const { departDate, startStationCode, reachStationCode, contactsName, contactsPhone } = order
    // The order names these fields differently; this brings them into the shape that findSchedule
    // takes.
    const way = { depDate: departDate, depStationCode: startStationCode, arrStationCode: reachStationCode }
    // Tested before the journey is created. With 3 seats left, a party of 3 passes and one of 4 is
    // refused.
    if (findSchedule(way, order.scheduleCode).remainSeats < order.psgVOList.length) {
      throw new Refusal('BIZ_COACH_SOLD_OUT', '该班次余票不足，请选择其他班次')
    }
    const journey = createJourney(world, {
      booker: user,
      travellers: personsOf(world, user, order.psgVOList),
      items: {},
      private: order.privateBookingType === '2',
    })
    // The item is attached after creation because it repeats the journey's number. A station code
    // that is not found leaves its name undefined.
    journey.coachItemVOList = [
      {
        coachItemId: world.nextNumber(),
        resID: world.nextNumber(),
        journeyNo: journey.journeyNo,
        startStationName: coachStation(startStationCode)?.name,
        reachStationName: coachStation(reachStationCode)?.name,
        seatType: order.seatType,
        ticketType: order.ticketType,
        createTime: Date.now(),
      },
    ]
    Object.assign(journey, {
      airItemPayStatus: 'n',
      contactName: contactsName,
      contactTel: contactsPhone,
      contactMobile: contactsPhone,
    })
    return String(journey.journeyNo)
  },
}
