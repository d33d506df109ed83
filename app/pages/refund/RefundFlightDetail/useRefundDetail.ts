/*
 * Keeps the state of the refund detail page and carries out its actions. Loading runs in a fixed
 * order, because each request is built from the ticket that the first answer brings: ticket,
 * estimate, record, and last the approval rule. The loaded records and the user's draft meet in
 * `shown`, from which the rows are built. Applying and cancelling lead back to a fresh load
 * through `reload`, while withdrawing leaves for the list.
 */
import { computed, onMounted, ref, shallowRef } from 'vue'
import { stillOnPage, stopAtFault, useI18n, useOnce, useRefundStore, useRouter } from '@/core'
import type { Application } from '@/core/records/ticket'
import { isMobileNo } from '@/data'
import { Dialog } from '@/lib'
import { applyTktCancel, applyTktRefund, queryAllOperDetailByTktId, queryBcTktHis } from '@/services/bctkt'
import { maxAttachments } from '@/services/rules/order/attachments'
import { decideOn } from '@/services/rules/refund/decide'
import {
  cancelRequest,
  checkRefundForm,
  estimateRequest,
  isB2gAutomatic,
  type RefundForm,
} from '@/services/rules/refund/flightRefund'
import { storedPictures, timedAttachList } from '@/services/rules/refund/pictures'
import { askCancelReason, withdrawFromApproval } from '@/services/rules/refund/takeBack'
import { approvalHistory, chooseApplication, isRefundable, ticketIdOf } from '@/services/rules/refund/tickets'
import { useFlightRefund } from '../useFlightRefund'
import { otherReason, reasonText, type Shown } from './rows'
import { useDraft } from './useDraft'

/** What the page loads, and what its buttons do. */
export function useRefundDetail() {
  const { t } = useI18n()
  const router = useRouter()
  const store = useRefundStore()

  // These refs are shallow: a change shows only when the whole value is replaced, as `loadRecords`
  // does.
  const ticket = shallowRef(store.refundTicketVO)
  const estimate = shallowRef<Application>()
  const record = shallowRef<Application>()
  /** Only a ticket that is "loaded" is known well enough to be applied for or cancelled. */
  const state = ref<'loading' | 'loaded' | 'failed'>('loading')

  const draft = useDraft()
  const { form, picked } = draft
  // `reload` is a function declaration further down, so it can be handed over here already.
  const { approverPopup, loadRule, apply } = useFlightRefund(reload)

  // The user's choice goes before the record's type. With neither, the refund counts as voluntary,
  // since only '1' means that it is not.
  const shown = computed<Shown>(() => ({
    ticket: ticket.value,
    estimate: estimate.value,
    record: record.value,
    isVoluntary: form.isVoluntary ?? record.value?.refundType !== '1',
    isTypePicked: form.isVoluntary !== undefined,
  }))
  // Cutting before filtering matters: a picture taken out does not bring up one from beyond the
  // maximum.
  const stored = computed(() =>
    storedPictures(record.value)
      .slice(0, maxAttachments)
      .filter(({ name }) => !form.deleted.includes(name)),
  )

  async function loadRecords() {
    const { journeyNo, ticketNo, bcConfigVo, changeAndRefundAuth } = ticket.value
    const answer = await queryBcTktHis({ isOldSegmentEq: '0', journeyNoEq: journeyNo, ticketNoEq: ticketNo })
    // The configuration is carried over from the previous ticket, whatever the answer holds. The
    // right to change and refund is carried over only where the answer has none; an answered
    // `false` stands.
    ticket.value = {
      ...answer,
      bcConfigVo,
      changeAndRefundAuth: answer.changeAndRefundAuth ?? changeAndRefundAuth,
    }
    store.updateRefundTicketVO(ticket.value)
    estimate.value = await applyTktRefund(estimateRequest(ticket.value))
    record.value = isRefundable(ticket.value)
      ? estimate.value
      : chooseApplication(ticket.value, await queryAllOperDetailByTktId(ticketIdOf(ticket.value) ?? ''))
  }

  async function load() {
    state.value = 'loading'
    try {
      await loadRecords()
      state.value = 'loaded'
    } catch (failure) {
      state.value = 'failed'
      // Thrown on, so that the failure is not swallowed here and the rule is not loaded for a
      // ticket that failed.
      throw failure
    }
    // Outside the `try`: a rule that cannot be loaded leaves the state at "loaded".
    await loadRule(ticket.value)
  }
  onMounted(load)

  /** After an action. The typed texts stay. */
  async function reload() {
    picked.clear()
    Object.assign(form, { isVoluntary: undefined, deleted: [] })
    await load()
  }

  /** Exactly the pictures that are shown. */
  async function attachList({ attachList: before }: Application) {
    const added = timedAttachList(await stillOnPage(picked.encoded()))
    // Undefined means that there were no pictures before and none are added. If all earlier ones
    // were taken out, the result is an empty list instead.
    if (!added.length && !before?.length) return undefined
    const isShown = (path: unknown) => stored.value.some(({ name }) => name === path)
    // With two earlier pictures, one of them taken out, and one new, two entries are sent: the
    // kept one first, then the new one.
    return [...(before ?? []).filter((entry) => 'filePath' in entry && isShown(entry.filePath)), ...added]
  }

  async function applyForRefund(button: 'plain' | 'automatic') {
    if (!estimate.value) return
    const { isVoluntary } = shown.value
    const entered: RefundForm = {
      isVoluntary,
      tktInvRefd: form.reasonCode,
      tktrfdRemark: form.reasonCode === otherReason ? form.otherReason : reasonText(form.reasonCode),
      applyBCDesc: form.explanation,
      phoneNo: form.phone,
    }
    const isB2g = isB2gAutomatic(estimate.value, isVoluntary)
    await checkRefundForm(ticket.value, entered)
    // An empty phone number passes except for a B2G refund, which needs one; a number that was
    // typed must be valid in either case.
    await stopAtFault([[(isB2g || form.phone !== '') && !isMobileNo(form.phone), t('telIsWrong')]])
    entered.attachList = await attachList(estimate.value)
    const refund = {
      ticket: ticket.value,
      config: ticket.value.bcConfigVo,
      estimate: estimate.value,
      form: entered,
    }
    // B2G goes before the button that was tapped.
    await apply(refund, isB2g ? 'b2g' : button)
  }

  async function cancel() {
    const reason = await askCancelReason()
    const request = cancelRequest(ticket.value, record.value ?? estimate.value, 'contactPhone', reason)
    // The request is already under way here; `decideOn` receives its promise.
    await decideOn(ticket.value, applyTktCancel(request))
    await reload()
  }

  async function withdraw() {
    await withdrawFromApproval(ticket.value, approvalHistory(ticket.value)[0])
    await Dialog.alert('撤回送审成功')
    await router.push({ name: 'RefundList' })
  }

  const actions = {
    plain: () => applyForRefund('plain'),
    automatic: () => applyForRefund('automatic'),
    cancel,
    withdraw,
    load,
  }
  const { run, running } = useOnce((action: keyof typeof actions) => actions[action]())

  return { shown, state, draft, stored, approverPopup, run, running }
}
