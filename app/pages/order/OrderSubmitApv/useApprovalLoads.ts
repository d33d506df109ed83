import { ref, toRefs } from 'vue'
import { queryApvRuleWithApverById, queryParPrefVOByParId, useLoginStore } from '@/core'
import type { JourneyVO } from '@/core/records/journey'
import type { Approver, ApvRule } from '@/core/records/person'
import { firstFault } from '@/data'
import { Dialog } from '@/lib'
import { queryOnlinePayment } from '@/services/orgConfig'
import { textFaults } from '@/services/rules/order/submission'
import { allLoads, useLoad } from '@/widgets/common/loading/useLoad'
import type { SubmissionFormState } from '@/widgets/order/submission/useSubmissionForm'
import { approversOfCache, candidatesByLevel, chosenOf, isIncomplete } from '@/services/rules/order/approvers'

/** Loads the journey into the form, and what an approval needs beside it. */
export function useApprovalLoads(form: SubmissionFormState, isUrgent: boolean) {
  const { parId, corpCode, onlinePaymentVO } = useLoginStore().userVO

  const candidates = ref<Approver[][]>([])
  const { approvers, isLocked } = toRefs(form.approval)
  /** Whether the user has his approved orders submitted by themselves. */
  const autoTopend = ref<string>()
  const paysOnline = ref(false)

  async function loadRule(journey: JourneyVO) {
    const answer = journey.apvruleId && (await queryApvRuleWithApverById(Number(journey.apvruleId)))
    const rule = answer || {}
    if (isIncomplete(rule, journey)) void Dialog.alert('审批规则不完整，请联系管理员完善审批规则！')
    candidates.value = candidatesByLevel(rule, journey, isUrgent)
    if (!isLocked.value) approvers.value = chosenOf(candidates.value, approvers.value)
    return rule
  }

  async function loadEarlierEntries(journey: JourneyVO, rule: ApvRule) {
    const cache = await form.restore(Number(journey.journeyNo))
    if (!cache) return
    const earlier = approversOfCache(cache, rule, journey)
    if (!earlier) return
    form.entries.costCenter = cache.costCenterInfo ?? ''
    approvers.value = approvers.value.map((approver, position) => earlier[position] ?? approver)
    isLocked.value = journey.airItemPayStatus === '1' && !firstFault(textFaults(cache, form.pref))
  }

  async function loadPreferences() {
    autoTopend.value = (await queryParPrefVOByParId(parId!))?.autoTopend
  }

  async function loadPayType() {
    const isKnownOffline = onlinePaymentVO && !onlinePaymentVO.alipayMentType
    if (isKnownOffline) return
    paysOnline.value = Boolean((await queryOnlinePayment({ corpCodeEq: corpCode }))?.alipayMentType)
  }

  const { load, loading, failed } = useLoad(async () => {
    const journey = await form.loadJourney()
    form.entries.costCenter ||= journey.costCenterInfo ?? ''
    const rule = await loadRule(journey)
    await allLoads([
      form.loadPurposes(journey),
      loadEarlierEntries(journey, rule),
      loadPreferences(),
      loadPayType(),
    ])
  })

  return { candidates, approvers, isLocked, autoTopend, paysOnline, load, loading, failed }
}
