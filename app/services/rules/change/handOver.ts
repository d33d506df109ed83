/** From a list to the change pages, which find their ticket in the store. */
import { stopWithAlert } from '@/core/flow'
import { i18n } from '@/core/i18n'
import type { ChangeSearch, Config, Segment, Ticket, TicketToChange, TrainOrder } from '@/core/records/ticket'
import { router } from '@/core/router'
import { useApvOrderStore, useRefundStore } from '@/core/stores/booking'
import { useLoginStore } from '@/core/stores/login'
import { deepCopy } from '@/data/values'
import { Dialog } from '@/lib/dialog'
import { queryHasVipRoom } from '@/services/bctkt'
import { queryPage } from '@/services/flight'
import { checkOpenOnline } from '../refund/flightRefund'
import { currentSegments, hasState, isBarred } from '../refund/tickets'
import { millisecondsOf } from '../refund/times'
import { isTrainTicketBarred, passengersOf } from '../refund/trainTickets'
import { departureOf } from './tickets'

/** The places in a change list's state filter that decide what a tap does. */
const filtered = { all: 0, changeable: 1, changed: 4 }

/** Only these two filters also list the segments that a change has replaced. */
export const listsOldSegments = (selectState: number) =>
  [filtered.all, filtered.changed].includes(selectState)

/** A changed ticket is changed again only from the list of what can be changed. */
const startsChange = (ticket: Ticket, selectState: number) =>
  hasState(ticket, '0') || (hasState(ticket, '7') && selectState === filtered.changeable)

/** A ticket from an airline's own sales site can be changed only while the company has an agreement there. */
async function checkAgreement(ticket: Ticket) {
  if (!ticket.b2gOrderID) return
  const agreements = await queryPage({
    corpCodeEq: useLoginStore().userVO.corpCode,
    protocolTypeEq: '2',
    airlineCodeEq: currentSegments(ticket)[0]?.marketAirline ?? 'MU',
  })
  if (!agreements?.resultList) await stopWithAlert(i18n.global.t('b2gCodeQueryFailedTips'))
}

/** What was chosen for the last ticket must not be offered for the next. */
export function forgetNewFlight() {
  useRefundStore().updateNewTktVO(null)
  useApvOrderStore().COMMIT_APVORDER(null)
}

const historyPosition = () => Number(router.options.history.state.position)

/** Back past every page that has been opened since a list handed its ticket over. */
export const backToList = () =>
  router.go(Math.min(useRefundStore().alertListPosition - historyPosition(), -1))

/** A reissued segment is listed last, also when it is flown first. */
const inOrderOfDeparture = (segments: Segment[]) =>
  segments.sort((one, other) => millisecondsOf(departureOf(one)) - millisecondsOf(departureOf(other)))

/** The ticket as the choice of segments marks it. */
export const workingCopyOf = (ticket: Ticket): TicketToChange =>
  deepCopy({
    ...ticket,
    bcSegmentVOList: inOrderOfDeparture(currentSegments(ticket)).map((segment) => ({
      ...segment,
      isSelected: false,
    })),
  })

function showChange(ticket: Ticket, selectState: number) {
  const store = useRefundStore()
  const isOpenAgain = hasState(ticket, '6') && ticket.isBackUpd === '0'
  store.updateAlertBctktVO({ ...ticket, alerted: true, ...(isOpenAgain && { bcAppStatus: '7' }) })
  store.updateAlertFlightParams({ selectState })
  return { name: 'AlertFlightDetail' }
}

/** One segment goes straight to the search, which also gets `search`; of several the user chooses first. */
function startChange(ticket: Ticket, selectState: ChangeSearch['selectState'], search?: ChangeSearch) {
  const store = useRefundStore()
  const bcSegmentVOList = currentSegments(ticket)
  store.updateNewTktVO(null)
  store.updateAlertBctktVO(ticket)
  if (bcSegmentVOList.length < 2) {
    store.updateAlertFlightParams({ ...search, bcSegmentVOList, isSingle: true, isGo: true })
    return { name: 'AlertFlightList' }
  }
  store.updateAlertTicketVOCopy(workingCopyOf(ticket))
  store.updateAlertFlightParams({ selectState })
  return { name: 'AlertFlightApply' }
}

/** Starts the change of a listed ticket, or shows the one that it has. `selectState` is the place of the state filter. */
export async function handOverTicket(
  listed: Ticket,
  bcConfigVo: Config | null | undefined,
  selectState: number,
) {
  const ticket = { ...listed, bcConfigVo }
  const starts = startsChange(ticket, selectState)
  if (starts && isBarred(ticket)) return
  if (starts) await checkAgreement(ticket)

  forgetNewFlight()
  useRefundStore().updateAlertListPosition(historyPosition())
  await router.push(
    starts && selectState !== filtered.changed
      ? startChange(ticket, selectState, { selectState: listsOldSegments(selectState) })
      : showChange(ticket, selectState),
  )
}

/** A tap on a ticket of the two change lists, which check it first. */
export async function openTicket(ticket: Ticket, config: Config | null | undefined, selectState: number) {
  if (isBarred(ticket)) return
  await checkOpenOnline(ticket)
  if (hasState(ticket, '0', '7') && (await queryHasVipRoom(ticket.journeyNo ?? '')).length) {
    await Dialog.confirm(
      '您所改签的机票下有贵宾室订单，请在App我的订单中点击贵宾室栏中的“订单详情”确认是否已取消贵宾室，以免超过贵宾室使用期限。',
    )
  }
  await handOverTicket(ticket, config, selectState)
}

/** A further change, from the page that shows the last one and in its place. An approval form chosen there stays. */
export async function changeAgain(ticket: Ticket) {
  if (isBarred(ticket)) return
  await checkAgreement(ticket)
  const { selectState } = useRefundStore().alertFlightParams
  await router.replace(startChange(ticket, selectState))
}

export async function openTrainOrder(order: TrainOrder) {
  if (isTrainTicketBarred(passengersOf(order)[0] ?? {})) return
  useRefundStore().updateAlertTrainItemVO(order)
  await router.push({ name: 'AlertTrainDetail', query: { journeyNO: order.journeyNo } })
}
