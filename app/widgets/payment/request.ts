import { keepPayOrder, readPayOrder, stillOnPage, useOrderStore } from '@/core'
import type { JourneyVO } from '@/core/records/journey'
import type { Id } from '@/core/records/person'
import type { JourneyCache, PayRequest } from '@/services/pay'
import { payPages, type PayPage, type PayPageName } from './pages'

export interface Bill {
  journey: JourneyVO
  /** What the pay page was opened with. */
  journeyCache?: JourneyCache
  /** Nothing when the server has named none. */
  amount?: number | string
}

export const hasFallenThrough = ({ journey }: Bill) => journey.airItemPayStatus === 'f'

/**
 * Tells a bill from the others of its journey, such as what two changed tickets still owe. One whose payment has fallen
 * through is another: it can be paid again, while a status that merely lags can't.
 */
export function billKey(bill: Bill) {
  const { journey, journeyCache, amount } = bill
  const { bcApplyId, passengerVOList } = journeyCache?.trainItemVO ?? {}
  const passengerIds = passengerVOList?.map(({ passengerId }) => passengerId)
  return [journey.journeyNo, Number(amount), hasFallenThrough(bill), bcApplyId, passengerIds].join('|')
}

/** Handed over in memory; after the way back from a payment page only the device's record has it. */
async function payPwdOf(journeyNo: Id) {
  const isOfJourney = (info: { journeyNo?: Id } | null) => String(info?.journeyNo) === String(journeyNo)
  const handedOver = useOrderStore().orderPayInfo
  const info = isOfJourney(handedOver) ? handedOver : await stillOnPage(readPayOrder())
  return isOfJourney(info) ? info?.payPwd : undefined
}

/** The request, and what writes down the way back to the pay page. */
export async function writeRequest(
  pageName: PayPageName,
  { journey, journeyCache, amount = '' }: Bill,
  paymentMethod: string,
) {
  const { body, subject, sendsNoAmount }: PayPage = payPages[pageName]
  const journeyNo = journey.journeyNo!
  const cache = { ...journeyCache, journeyNo }
  const payPwd = await payPwdOf(journeyNo)
  const request: PayRequest = {
    alipayPayMethod: 'directPay',
    journeyInfoCache: { ...cache, payPwd },
    body: body(journeyNo, amount),
    journeyNo,
    paymentMethod,
    subject,
    totalFee: sendsNoAmount ? undefined : amount,
  }
  const keep = () =>
    stillOnPage(keepPayOrder({ journeyNo, journeyCache: cache, payPwd, redirectName: pageName }))
  return { request, keep }
}
