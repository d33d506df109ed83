/** What the lists of new flights tell and ask. */
import { withParams } from '@/core/bridge/routeParams'
import { stopAtFault } from '@/core/flow'
import { hasTransfer, isRoundTrip, type Flight, type FlightSolution } from '@/core/records/flight'
import type { ChangeSearch, Segment } from '@/core/records/ticket'
import { isRestrictedUser } from '@/core/stores/login'
import { router } from '@/core/router'
import { useRefundStore } from '@/core/stores/booking'
import { Dialog } from '@/lib/dialog'
import { millisecondsOf } from '../refund/times'
import { departureOf } from './tickets'

const chosenFields = [
  'goSolutionGroupIndex',
  'goSolutionGroup',
  'rtDepartureDate',
  'solutionGroupIndex',
  'solutionGruop',
] as const

/** What is changed keeps its place among the segments that stay. */
export async function checkTimeOrder(search: ChangeSearch, flight: Flight) {
  const { exchangeSegIndex, bcSegmentVOList, anotherDepartureDate, nextDepartureDate } = search
  if (exchangeSegIndex === undefined) return
  const otherLeg = bcSegmentVOList?.[exchangeSegIndex === 0 ? 1 : 0]
  const neighbour = isRoundTrip(search) ? otherLeg && departureOf(otherLeg) : anotherDepartureDate
  const [earliest, latest] = exchangeSegIndex === 0 ? [undefined, neighbour] : [neighbour, nextDepartureDate]
  const leaves = millisecondsOf(departureOf(flight))
  await stopAtFault([
    [Boolean(latest) && leaves > millisecondsOf(latest), `您好，您不可以改签晚于${latest}时的航班`],
    [Boolean(earliest) && leaves < millisecondsOf(earliest), `您好，您不可以改签早于${earliest}时的航班`],
  ])
}

/** The server remembers only the last search, so a new one drops what was chosen from the one before. */
export function forgetChosenFlight() {
  const store = useRefundStore()
  store.updateNewTktVO(null)
  for (const field of chosenFields) delete store.alertFlightParams[field]
}

const keepsStart = (flight?: Flight, old?: Segment) => flight?.departureAirport === old?.takeoffStn
const keepsEnd = (flight?: Flight, old?: Segment) => flight?.arrivalAirport === old?.arriveStn

export const keepsAirports = (flight?: Flight, old?: Segment) =>
  keepsStart(flight, old) && keepsEnd(flight, old)

/** Of a round trip only the leg that is being chosen counts; of two transfers also the airports between. */
export function keepsAllAirports(search: ChangeSearch, fare: FlightSolution) {
  const segments = search.bcSegmentVOList ?? []
  const [wasTransfer, isTransfer] = [hasTransfer(search), hasTransfer(fare)]
  const isOneLeg = ['RT', 'RT1'].includes(search.flightSegType ?? '') && search.selectNum === 1
  const oldFirst = segments[isOneLeg ? (search.exchangeSegIndex ?? 0) : 0]
  const oldLast = wasTransfer ? segments.at(-1) : oldFirst
  const [first] = fare.flightVOForAppList
  const last = isTransfer ? fare.flightVOForAppList.at(-1) : first

  if (wasTransfer && isTransfer) return keepsAirports(first, oldFirst) && keepsAirports(last, oldLast)
  return keepsStart(first, oldFirst) && keepsEnd(last, oldLast)
}

export const tellOtherAirport = () => Dialog.alert('您选择改签到同一出发地/到达地的不同机场，请谨慎操作。')

/** A restricted user who taps the cities learns how to get other ones. */
export async function offerRefund() {
  if (!isRestrictedUser()) return
  await Dialog.confirm({
    message:
      '抱歉，若需要变更机票的出发地或目的地，请先进行退票，退票后请联系调配主管到船员系统中进行审批单出发地或目的地的修改，修改成功后再重新预订！',
    confirmText: '去退票',
  })
  const store = useRefundStore()
  store.updateRefundTicketVO(store.alertBctktVO)
  await router.push(withParams('OrderDetail', { id: store.alertBctktVO.journeyNo, isBack: true }))
}

/** Qingdao moved to a new airport, which was announced until the end of that month. */
export function qingdaoNotice(cityCodes: unknown[], date = '') {
  const isDue = date >= '2021-08-12' && Date.now() <= millisecondsOf('2021-08-31 23:59:59')
  return isDue && cityCodes.includes('TAO')
    ? '自2021年8月12日零时起,青岛机场由流亭机场变更为胶东机场,请周知!'
    : ''
}
