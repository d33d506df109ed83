/** What the two forms send: to the server, or on to the pay page. */
import type { JourneyVO } from '@/core/records/journey'
import type { ApvRule, Approver } from '@/core/records/person'
import type { CustomField } from '@/core/records/user'
import type { OrderSubmission } from '@/services/journey'
import type { JourneyCache } from '@/services/pay'
import { choosesEachLevel } from '@/services/rules/approval/levels'
import { candidatesByLevel } from '@/services/rules/order/approvers'
import { attachFiles, ownSuffixOf, type EncodedPicture } from '@/services/rules/order/attachments'
import { customFieldVals } from '@/services/rules/order/customFields'
import type { ApvParams, SubmitParams } from '@/services/rules/order/operations'

export type FormParams = (SubmitParams & { type: 'commitOrder' }) | (ApvParams & { type: 'apvOrder' })

/** What the traveller has entered in either form. */
export interface Entries {
  travelPurpose: string
  description: string
  customFields: CustomField[]
  pictures: EncodedPicture[]
  /** Who is told once everything is booked. */
  noticePhone?: string
}

/** Those who can be told by SMS; the first is chosen from the start. */
export const noticeTargets = (journey: JourneyVO) =>
  [
    { role: '联系人', name: journey.contactName, tel: journey.contactTel },
    { role: '预订人', name: journey.bookerName, tel: journey.bookerTel },
  ].filter(({ tel }) => tel)

const noticeOf = ({ noticePhone }: Entries) =>
  noticePhone ? { isSendSms4BookedJourney: '1', sendSmsMobile4BookedJourney: noticePhone } : undefined

export const submissionOf = ({ journeyNo }: JourneyVO, entries: Entries): OrderSubmission => ({
  journeyNo,
  travelPurpose: entries.travelPurpose,
  description: entries.description,
  customFieldVals: customFieldVals(journeyNo, entries.customFields, ''),
  ...attachFiles(entries.pictures, ownSuffixOf),
  isSendSms4BookedJourney: '0',
  ...noticeOf(entries),
})

/** The pay page takes neither custom values nor pictures. */
export const journeyCacheOf = ({ journeyNo, costCenterInfo }: JourneyVO, entries: Entries): JourneyCache => ({
  journeyNo,
  travelPurpose: entries.travelPurpose,
  description: entries.description,
  costCenterInfo,
  ...noticeOf(entries),
})

/** For each row of the form the approvers to choose from. A higher level never stands in for a missing first one. */
export function approverRows(rule: ApvRule, journey: JourneyVO, isUrgency = false): Approver[][] {
  return candidatesByLevel(rule, journey, isUrgency).filter(
    ([first]) => choosesEachLevel(rule, isUrgency) || Number(first.apverLevel) === 1,
  )
}
