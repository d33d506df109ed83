/** From a list to the change pages, which find their ticket in the store. */
import { FlowEnded, stopWithAlert } from '@/core/flow'
import { i18n } from '@/core/i18n'
import type { Config, Ticket } from '@/core/records/ticket'
import { router } from '@/core/router'
import { stillOnPage } from '@/core/router/stillOnPage'
import { useRefundStore } from '@/core/stores/booking'
import { useLoginStore } from '@/core/stores/login'
import { deepCopy } from '@/data/values'
import { queryPage } from '@/services/flight'
import { currentSegments, hasState, isBarred } from '../refund/tickets'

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
  const agreements = await stillOnPage(
    queryPage({
      corpCodeEq: useLoginStore().userVO.corpCode,
      protocolTypeEq: '2',
      airlineCodeEq: currentSegments(ticket)[0]?.marketAirline ?? 'MU',
    }),
  )
  if (!agreements) throw new FlowEnded()
  if (!agreements.resultList) await stopWithAlert(i18n.global.t('b2gCodeQueryFailedTips'))
}

function showChange(ticket: Ticket, selectState: number) {
  const store = useRefundStore()
  const isOpenAgain = hasState(ticket, '6') && ticket.isBackUpd === '0'
  store.updateAlertBctktVO({ ...ticket, alerted: true, ...(isOpenAgain && { bcAppStatus: '7' }) })
  store.updateAlertFlightParams({ selectState })
  return router.push({ name: 'AlertFlightDetail' })
}

/** One segment goes straight to the search; of several the user chooses first. */
function startChange(ticket: Ticket, selectState: number) {
  const store = useRefundStore()
  const segments = currentSegments(ticket)
  store.updateAlertBctktVO(ticket)
  if (segments.length < 2) {
    store.updateAlertFlightParams({
      bcSegmentVOList: ticket.bcSegmentVOList,
      isSingle: true,
      isGo: true,
      selectState: listsOldSegments(selectState),
    })
    return router.push({ name: 'AlertFlightList' })
  }
  const bcSegmentVOList = segments.map((segment) => ({ ...segment, isSelected: false }))
  store.updateAlertTicketVOCopy(deepCopy({ ...ticket, bcSegmentVOList }))
  store.updateAlertFlightParams({ selectState })
  return router.push({ name: 'AlertFlightApply' })
}

/** Starts the change of a listed ticket, or shows the one that it has. `selectState` is the place of the state filter. */
export async function handOverTicket(
  listed: Ticket,
  bcConfigVo: Config | null | undefined,
  selectState: number,
) {
  const ticket = { ...listed, bcConfigVo }
  if (!startsChange(ticket, selectState)) return showChange(ticket, selectState)
  if (isBarred(ticket)) return
  await checkAgreement(ticket)
  return selectState === filtered.changed ? showChange(ticket, selectState) : startChange(ticket, selectState)
}
