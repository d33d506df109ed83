import type { TrainItem } from '@/core/records/journey'
import type { Id } from '@/core/records/person'
import { listCall, maybeCall, voidCall } from '@/core/request/serverCall'

/** What a submission hands on when the journey has to be paid first. The server keeps it for the journey. */
export interface JourneyCache {
  journeyNo?: Id
  travelPurpose?: string
  description?: string
  costCenterInfo?: string
  /** Person ids joined by ",". */
  selectedApvers?: string
  /** "1" urgent. */
  approvalUrgency?: string
  submitDirectly?: string
  isSendSms4BookedJourney?: string
  sendSmsMobile4BookedJourney?: string
  /** What a train ticket's change or refund still owes, for the passengers of this item. */
  trainItemVO?: TrainItem
  repayAmount?: number
  trainRefundRepayFlag?: boolean
  [field: string]: unknown
}

export interface PayRequest {
  alipayPayMethod: 'directPay'
  journeyInfoCache: JourneyCache & { payPwd?: string }
  journeyNo: Id
  paymentMethod: string
  subject: string
  body: string
  totalFee?: number | string
  /** Where the payment page sends the payer back to. */
  returnUrl?: string
  /** What a train change owes: the change. */
  trainbcApplyId?: Id
  /** What a train refund owes: the passengers, joined by ",". */
  trainbcPassengerId?: string
}

/** Without an address the platform has taken the payment at once. */
export interface PayAddress {
  alipayReqUrl?: string
}

export const checkBeforePay = voidCall<{ journeyNO: Id }>('checkBeforePay')
/** Alipay opened by the shell. */
export const directAliPayForApp = maybeCall<PayRequest, PayAddress>('directAliPayForApp')
/** Alipay in a browser. */
export const directAliPay = maybeCall<PayRequest, PayAddress>('directAliPay')
/** The company's account pays. */
export const directVPay = voidCall<PayRequest>('directVPay')
/** The company's payment platform. */
export const directPlatform = maybeCall<PayRequest, PayAddress>('directPlatform')

/** What a change costs in the Marlund edition, with the application that it belongs to. */
export interface MarlundPayRequest extends PayRequest {
  /** "0" and "1" flight, "2" and "3" train. */
  marlundBCOperType?: string
  bcTktId?: Id
  bcApplyInfoVO?: unknown
  bcApplyInfoId?: Id
  trainBCTktApplyVO?: unknown
}

export const marlundDirectFlightPayUrl = maybeCall<MarlundPayRequest, PayAddress>('marlundDirectFlightPayUrl')
export const marlundDirectTrainPayUrl = maybeCall<MarlundPayRequest, PayAddress>('marlundDirectTrainPayUrl')

/** What is still owed on a train change. */
export const trainPay = maybeCall<PayRequest, PayAddress>('trainPay')
/** What is owed on a train refund. */
export const trainRefundPay = maybeCall<PayRequest, PayAddress>('trainRefundPay')

export interface Payment {
  id?: Id
  operationTime?: string | number
  alipayNo?: string
  payAmount?: number
  /** Who received the money. */
  distributeRoy?: { alipaymentName?: string }[]
  payState?: string
  remark?: string
}

export const payHistoryQuery = listCall<{ journeyNo: Id }, Payment>('payHistoryQuery')

/** The cache of the journey's last payment attempt; the journey number is sent by itself. */
export const alipayCacheQuery = maybeCall<Id, JourneyCache>('alipayCacheQuery')
