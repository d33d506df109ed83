import { computed, reactive, ref } from 'vue'
import { queryTravelTarget, router, toastAtFault, useLoginStore } from '@/core'
import type { JourneyVO } from '@/core/records/journey'
import type { Approver, Id } from '@/core/records/person'
import { alipayCacheQuery } from '@/services/pay'
import { attachFiles } from '@/services/rules/order/attachments'
import { loadForStep } from '@/services/rules/order/openStep'
import { formFaults, manualPurpose, purposeChoices } from '@/services/rules/order/submission'
import { keptForReturn } from '@/widgets/common/keptForReturn'
import { usePickedPictures } from '@/widgets/common/pictures/usePickedPictures'

export type Recipient = 'contact' | 'booker'

export interface SmsNotice {
  isOn: boolean
  /** Without one the notice goes to the typed number. */
  recipient?: Recipient
  typedPhone: string
}

export const recipientsOf = (journey: JourneyVO) => ({
  contact: { label: '联系人', name: journey.contactName, phone: journey.contactTel },
  booker: { label: '预订人', name: journey.bookerName, phone: journey.bookerTel },
})

interface Options {
  /** Whether the journey still takes this form. */
  isOpen: (journey: JourneyVO) => boolean
  /** What the page says of a required custom field without a value. */
  incomplete: string
  /** Choosing a listed purpose throws the typed one away. */
  forgetsManualPurpose?: boolean
}

export type SubmissionFormState = ReturnType<typeof useSubmissionForm>

const { use: useInput } = keptForReturn(
  ['OrderSubmit', 'OrderSubmitApv', 'OrderPay'],
  () => [router.currentRoute.value.fullPath],
  () => ({
    entries: reactive({ costCenter: '', purpose: '', typedPurpose: '', reason: '' }),
    notice: ref<SmsNotice>({ isOn: false, recipient: 'contact', typedPhone: '' }),
    picked: usePickedPictures(),
    /** The record of an earlier attempt to pay has been taken up. */
    isRestored: ref(false),
    /** Of an approval. It is locked when the journey has been paid with these approvers and texts. */
    approval: reactive({ approvers: [] as Approver[], isLocked: false, submitsByItself: true }),
  }),
)

/** What `SubmissionForm` shows, and what the traveller has entered there. */
export function useSubmissionForm(journeyNo: Id, { isOpen, incomplete, forgetsManualPurpose }: Options) {
  // The custom values are written into the user record, and so wait there for the next journey.
  const pref = useLoginStore().userVO.corpPrefConfig ?? {}
  const journey = ref<JourneyVO>()
  const targets = ref<{ chineseDesc?: string }[]>([])
  const purposes = computed(() => purposeChoices(targets.value, pref))
  const { entries, notice, picked, isRestored, approval } = useInput()

  async function loadJourney() {
    const loaded = await loadForStep(journeyNo, isOpen)
    journey.value = loaded
    return loaded
  }

  async function loadPurposes({ corpId }: JourneyVO) {
    targets.value = await queryTravelTarget(Number(corpId))
  }

  function travelConfirm(purpose: string) {
    entries.purpose = purpose
    if (forgetsManualPurpose && purpose !== manualPurpose) entries.typedPurpose = ''
  }

  /** The journey has the record of an earlier attempt to pay, and the form hasn't taken it up. */
  const lacksRecord = computed(() => journey.value?.payconfirm === '1' && !isRestored.value)

  /** Takes up and gives the record of an earlier attempt to pay. Only once: a second load spares what was typed since. */
  async function restore(cacheKey: Id) {
    if (!lacksRecord.value) return undefined
    const cache = await alipayCacheQuery(cacheKey)
    isRestored.value = true
    if (cache) Object.assign(entries, { purpose: cache.travelPurpose ?? '', reason: cache.description ?? '' })
    return cache
  }

  function noticePhoneOf({ isOn, recipient, typedPhone }: SmsNotice) {
    if (!isOn) return undefined
    const phone = recipient ? recipientsOf(journey.value ?? {})[recipient].phone : typedPhone
    return phone?.trim() ?? ''
  }

  /** The entries as requests carry them. The first fault, the page's own before the form's, is told and ends the flow. */
  async function read(ownFaults: Parameters<typeof toastAtFault>[0] = []) {
    const pictures = await picked.encoded()
    const travelPurpose = entries.purpose === manualPurpose ? entries.typedPurpose : entries.purpose
    const texts = { travelPurpose, description: entries.reason }
    const noticePhone = noticePhoneOf(notice.value)
    toastAtFault([...ownFaults, ...formFaults({ ...texts, noticePhone }, pref, incomplete)])
    const sms = noticePhone ? { isSendSms4BookedJourney: '1', sendSmsMobile4BookedJourney: noticePhone } : {}
    return { texts, sms, files: attachFiles(pictures) }
  }

  return reactive({
    pref,
    journey,
    purposes,
    entries,
    notice,
    picked,
    approval,
    lacksRecord,
    loadJourney,
    loadPurposes,
    travelConfirm,
    restore,
    read,
  })
}
