import { stopWithAlert } from '@/core'
import type { Id } from '@/core/records/person'
import { marlundDirectFlightPayUrl, marlundDirectTrainPayUrl, type MarlundPayRequest } from '@/services/pay'
import { noPayPage } from '@/widgets/payment/pages'

type ApplicationField = 'bcApplyInfoVO' | 'bcApplyInfoId' | 'trainBCTktApplyVO'

/** What the opening page has handed over. */
export interface OwedApplication extends Pick<
  MarlundPayRequest,
  'marlundBCOperType' | 'bcTktId' | ApplicationField
> {
  journeyNo: Id
  /** With two decimals. */
  totalFee?: string
}

interface Kind {
  askAddress: typeof marlundDirectFlightPayUrl
  field: ApplicationField
  /** A seat is held for a short while only. */
  holdsSeat?: boolean
}

const kinds = new Map<string | undefined, Kind>([
  ['0', { askAddress: marlundDirectFlightPayUrl, field: 'bcApplyInfoVO' }],
  ['1', { askAddress: marlundDirectFlightPayUrl, field: 'bcApplyInfoId', holdsSeat: true }],
  ['2', { askAddress: marlundDirectTrainPayUrl, field: 'trainBCTktApplyVO' }],
  ['3', { askAddress: marlundDirectTrainPayUrl, field: 'trainBCTktApplyVO', holdsSeat: true }],
])

export const amountOf = ({ totalFee }: OwedApplication) => totalFee || '0.00'

export const holdsSeat = ({ marlundBCOperType }: OwedApplication) => kinds.get(marlundBCOperType)?.holdsSeat

/** Alipay's page for the application; nothing for a kind that isn't paid here. */
export async function payAddressOf(application: OwedApplication, paymentMethod: string) {
  const { journeyNo, marlundBCOperType, bcTktId } = application
  const kind = kinds.get(marlundBCOperType)
  if (!kind) return undefined
  const totalFee = amountOf(application)
  const answer = await kind.askAddress({
    alipayPayMethod: 'directPay',
    journeyInfoCache: { journeyNo },
    totalFee,
    body: `Velmora (${journeyNo}) 支付票款: ¥${totalFee}`,
    journeyNo,
    paymentMethod,
    subject: 'Velmora平台支付',
    marlundBCOperType,
    bcTktId,
    [kind.field]: application[kind.field],
  })
  return answer?.alipayReqUrl || stopWithAlert(noPayPage)
}
