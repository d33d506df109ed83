/** What the forms share that submit a journey or send it for approval. */
import { isAgainstPolicy, type JourneyVO } from '@/core/records/journey'
import type { CorpPref } from '@/core/records/user'
import { isMobileNo, type CheckRule } from '@/data'
import { Dialog } from '@/lib'
import { isUnfilled, lacksRequiredField } from './customFields'

export const manualPurpose = '手工填写'

export const confirmTicketing = () =>
  Dialog.confirm('机票一经提交，即确认出票，如果后续改期或退票均会产生费用，请您核对相应信息是否提交订单？')

export const purposeChoices = (targets: { chineseDesc?: string }[], pref: CorpPref) => [
  ...targets.flatMap(({ chineseDesc }) => chineseDesc || []),
  ...(pref.canFillOtherJourneyPurpose === '1' ? [manualPurpose] : []),
]

/** By how much the journey breaks the policy. Of each product only the first item is looked at. */
export function policyAmountOf(journey: JourneyVO) {
  const { airItemVOList, trainItemVOList, hotelItemVOList, carItemVOList, amountPolicyPrice } = journey
  const breaksPolicy =
    [airItemVOList, trainItemVOList, carItemVOList].some((items) => isAgainstPolicy(items?.[0])) ||
    hotelItemVOList?.[0]?.isDenyTravelPolicy === '0'
  return (breaksPolicy && amountPolicyPrice) || undefined
}

export interface TripTexts {
  travelPurpose?: string
  description?: string
}

/** The texts that the company requires. */
export const textFaults = ({ travelPurpose, description }: TripTexts, pref: CorpPref): CheckRule[] => [
  [pref.isFillJourneyPurpose === '1' && isUnfilled(travelPurpose), '您还没有填写出差目的!'],
  [pref.isFillJourneyDesc === '1' && !description, '您还没有填写出差原因!'],
]

/** `noticePhone` is missing while no notice is wanted; `incomplete` is the page's word for a missing custom value. */
export const formFaults = (
  form: TripTexts & { noticePhone?: string },
  pref: CorpPref,
  incomplete: string,
): CheckRule[] => [
  ...textFaults(form, pref),
  [lacksRequiredField(pref.customFields), incomplete],
  [form.noticePhone === '', '请您填写通知手机号'],
  [form.noticePhone !== undefined && !isMobileNo(form.noticePhone), '手机号码格式有误!'],
]
