/** The form of a car service: its point rows, its checks, and the price query that it makes. */
import { stopAtFault, useLoginStore, usePsgStore } from '@/core'
import type { CarParams, CarPoint, CarQuery, CarType } from '@/core/records/car'
import { shanghai } from '@/data'
import { Dialog } from '@/lib'
import { costCenterRuleMismatchTip } from '@/services/codes/passenger'
import { isConsistentCostCenter } from '@/services/rules/booking/consistency'
import { carServices, type End } from '../shared/services'

const pointLabels = { departure: '上车地点', arrive: '下车地点' }

/**
 * A label differs only at the service's airport end: for SJ, arrive gives 到达机场 and departure keeps
 * 上车地点. Without an airport the comparison is with undefined, so both ends keep their own label.
 */
export const pointLabel = (type: CarType, end: End) =>
  carServices[type].airport === end ? '到达机场' : pointLabels[end]

/** The page on which the point of a row is chosen. */
export function pickerOf(form: CarParams, serviceType: CarType, end: End) {
  const { airport } = carServices[serviceType]
  if (end === airport) {
    const selDate = shanghai(form.startDate).format('YYYY-MM-DD')
    return { name: 'RentCarAirtport', query: { serviceType, selDate } }
  }
  const point = form[end] ?? {}
  // In a transfer the map shows at once only if the point already has a name. In the other
  // services a departure begins with the map, and an arrival does so only when it has an address.
  const showMap = airport ? point.name : end === 'departure' || point.address
  return {
    name: 'RentCarMap',
    query: {
      serviceType,
      ...(!airport && { type: end }),
      showMap: String(Boolean(showMap)),
      selAdr: JSON.stringify(point),
    },
  }
}

export function validateCarForm({ startDate, departure, arrive }: CarParams, type: CarType) {
  const { monthsAhead, ends } = carServices[type]
  // JS alone has no monthsAhead, so it skips both the missing-date check and the past-time check.
  const hasTime = Boolean(monthsAhead)
  const travellers = usePsgStore().selectPsg
  // The whole array is evaluated before stopAtFault gets it, so a later condition runs even when
  // an earlier one has failed. Each must therefore cope with a missing point or traveller by
  // itself, hence the optional chaining.
  return stopAtFault([
    [hasTime && !startDate, '请选择用车日期'],
    [!departure?.name, '请选择上车地点'],
    [ends.includes('arrive') && !arrive?.name, '请选择下车地点'],
    [hasTime && shanghai(startDate).isBefore(Date.now()), '用车时间不能小于当前时间'],
    [!travellers.at(0)?.costCenter, '请选择成本中心'],
    [!isConsistentCostCenter(travellers), costCenterRuleMismatchTip],
  ])
}

const coordinateTexts = ({ point }: CarPoint) => ({
  lat: point?.lat?.toString(),
  lng: point?.lng?.toString(),
})

export function buildPriceQuery(form: CarParams, type: CarType): CarQuery {
  const { startDate, departure = {}, arrive = {} } = form
  const { ends, airport: airportEnd } = carServices[type]
  // Undefined for a service without an airport or while that point is unset; the last spread then
  // adds no flight fields.
  const airport = airportEnd && form[airportEnd]
  const carTime = shanghai(startDate).format('YYYY-MM-DD HH:mm:ss')
  // Only the airport of a pick-up goes with its coordinates as they were found.
  const start = type === 'JJ' ? departure.point : coordinateTexts(departure)
  const end = coordinateTexts(arrive)
  // Spreading false or undefined adds nothing, so a charter such as BR sends no field of an end
  // point.
  return {
    corpCode: useLoginStore().userVO.corpCode,
    privateBookingType: '1',
    serviceId: type,
    carTime,
    travelPolicyVO: usePsgStore().selectPsg.at(0)?.travelProxy ?? '',
    startName: departure.name,
    startAddress: departure.name,
    getOnCityCode: departure.cityCode,
    slat: start?.lat,
    slng: start?.lng,
    ...(ends.includes('arrive') && {
      endName: arrive.name,
      endAddress: type === 'SJ' ? arrive.name : arrive.address,
      getOffCityCode: arrive.cityCode,
      elat: end.lat,
      elng: end.lng,
    }),
    ...(airport && {
      terminal: airport.name || airport.flightNo,
      flt: airport.flightNo,
      airCode: airport.airportCode,
      flightDateTime: airport.arriveDateTime || carTime,
    }),
  }
}

/** A car that waits for the flight may cost more. */
export async function confirmEarlyPickUp({ startDate, departure }: CarParams) {
  // Equal times ask nothing: with a landing at 09:30, a car at 09:00 brings the dialog and one at
  // 09:30 doesn't.
  const landing = departure?.arriveDateTime
  if (landing && shanghai(startDate).isBefore(shanghai(landing))) {
    await Dialog.confirm('用车时间早于航班到达时间，可能会增加您的用车费用。请问是否继续查询？')
  }
}
