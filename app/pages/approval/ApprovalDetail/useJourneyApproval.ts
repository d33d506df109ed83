/*
 * Loads a journey with its rule and the approvers above, derives what the page renders, and
 * carries out the user's decision. `load` fills `loaded`, `params` is computed from it, and
 * `decide` works on the same snapshot, so it may run only after a load. A rejection is sent once
 * its reason is accepted; a pass first reads the journey again and goes on only if it still
 * matches the one shown.
 */
import { computed, ref, shallowRef } from 'vue'
import { stillOnPage, stopAtFault, stopWithAlert, useLoginStore, useOnce } from '@/core'
import type { JourneyVO } from '@/core/records/journey'
import type { Approver, ApvRule } from '@/core/records/person'
import type { CorpPref } from '@/core/records/user'
import { firstFault, tablesReady } from '@/data'
import { Dialog } from '@/lib'
import { renderDataOf } from '@/services/rules/order/detail/sections'
import { setupTotalPrice } from '@/services/rules/order/fees'
import { filterDeleteItem } from '@/services/rules/order/items'
import { useLoad } from '@/widgets/common/loading/useLoad'
import {
  approversAbove,
  askReason,
  decisions,
  whole,
  type ChooseApprover,
  type Decision,
} from '../deciding/decisions'
import { accessOf, type Visit } from './access'
import { agreedTo, asDecided, canBePassed, hasLevelToChoose, needApv, needsReason } from './rules'

interface Loaded {
  journey: JourneyVO
  rule?: ApvRule
  nextApvers: Approver[]
}

/** One visit to one journey's approval. */
export function useJourneyApproval(visit: Visit, chooseApprover: ChooseApprover) {
  const { token, isViewOnly } = visit
  const login = useLoginStore()
  const access = accessOf(visit)
  const mark = { hooksApproval: true, smsToken: token, smsOrderDetail: isViewOnly }

  const loaded = shallowRef<Loaded>()
  /** A decision has been taken on what is loaded. */
  const isDecided = ref(false)
  // Resolved from the start, so that awaiting it works where no preferences were fetched.
  let preferences = Promise.resolve<CorpPref | undefined>(undefined)

  const fetchJourney = async () => filterDeleteItem(await access.journey())

  async function withApprovers(journey: JourneyVO): Promise<Loaded> {
    if (isViewOnly) return { journey, nextApvers: [] }
    // Deliberately not awaited: the journey can appear before the answer, which is needed only
    // once a reason is checked.
    preferences = access.preferences()
    const rule = await access.rule(journey)
    const above = rule && hasLevelToChoose(journey, rule) ? await access.approvers(journey, rule) : undefined
    return { journey, rule, nextApvers: approversAbove(journey.apvLevel, above?.resultList ?? []) }
  }

  const { load, failed } = useLoad(async () => {
    await stillOnPage(tablesReady)
    loaded.value = await withApprovers(await fetchJourney())
    isDecided.value = false
  })

  const params = computed(() => {
    if (!loaded.value || failed.value) return undefined
    const { journey } = loaded.value
    // `needApv` looks for a step of the signed-in user, whom a visit by token need not have, so
    // the token alone is enough.
    const offersDecisions = !isViewOnly && !isDecided.value && (token || needApv(journey))
    return {
      ...renderDataOf(journey, login.userVO, mark),
      Operation: {
        ...setupTotalPrice(journey, login.userVO, { purchaseFeeOnce: true }),
        buttons: offersDecisions ? decisions : [],
      },
    }
  })

  async function reasonFor(decision: Decision) {
    const reason = await askReason(decision, '此行程', decision === '通过' ? 500 : undefined)
    const company = (await preferences) ?? login.userVO.corpPrefConfig
    await stopAtFault([[!reason && needsReason(decision, company), `必须输入${decision}原因`]])
    return reason
  }

  /** Since the journey was shown, the applicant may have changed it, and the user passed it on another device. */
  async function pass({ journey, rule, nextApvers }: Loaded, reason: string) {
    const now = await fetchJourney()
    const isAwaited = access.isAwaited(now, journey)
    // The first fault wins. A journey that was passed elsewhere may also have another level, so
    // the check for whom it awaits must precede the one for changes.
    const fault = firstFault([
      [!canBePassed(now), '该行程状态不为审批中无法完成审批'],
      [!isAwaited, '该行程已无需您审批'],
      [agreedTo(now, login.userVO) !== agreedTo(journey, login.userVO), '行程内容已变更，请核对后重新审批'],
    ])
    if (fault) {
      // The fresh journey is put on the page before the alert stops the pass, so the next try is
      // compared with what the user now sees.
      loaded.value = await withApprovers(now)
      // A visit by token would otherwise keep its buttons, as it doesn't ask `needApv`.
      isDecided.value = !isAwaited
      await stopWithAlert(fault)
    }
    // Urgency and levels come from the fresh journey, the rule from the load. An urgency of 1
    // skips the choice.
    const choosesNext = whole(now.approvalUrgency) <= 0 && hasLevelToChoose(now, rule)
    const next = choosesNext ? await chooseApprover(nextApvers) : undefined
    await access.pass(journey, reason, next?.apverParId)
  }

  const { run: decide } = useOnce(async (decision: Decision) => {
    // Held from the start, so a later change of `loaded` can't alter what the decision is about.
    const current = loaded.value!
    const { journey } = current
    const reason = await reasonFor(decision)
    await (decision === '通过' ? pass(current, reason) : access.reject(journey, reason))
    // Set before the alert, so the buttons are gone while it is open; a reload sets it back and
    // leaves the offer to `needApv`.
    isDecided.value = true
    await Dialog.alert(`您已${decision}${journey.journeyNo}的行程`)
    // A token is spent by its decision.
    if (token) loaded.value = { ...current, journey: asDecided(journey, decision) }
    else await load()
  })

  return { mark, params, failed, load, decide }
}
