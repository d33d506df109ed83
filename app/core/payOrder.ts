import { localStore } from '@/data/localStore'
import { readSecureCache, writeSecureCache } from './cache'
import type { Id } from './records/person'
import { useLoginStore } from './stores/login'
import { useOrderStore } from './stores/order'

const key = 'PAY_ORDER_INFO'

/** What a pay page leaves behind before it sends the payer away, for the way back. */
export interface PayOrderInfo {
  message?: string
  journeyNo?: Id
  /** What the pay page was opened with. */
  journeyCache?: object
  payPwd?: string
  /** The pay page's route. */
  redirectName?: string
}

type Kept = PayOrderInfo & { payerId?: Id }

/** The record outlives the pages, which may start anew for another user: he finds none. */
export async function readPayOrder(): Promise<PayOrderInfo | null> {
  const kept = await readSecureCache<Kept>(key)
  if (!kept) return null
  const { payerId, payPwd, ...info } = kept
  const { userId } = useLoginStore().userVO
  if (!payerId || !userId) return info
  return String(payerId) === String(userId) ? { ...info, ...(payPwd && { payPwd }) } : null
}

export const keepPayOrder = (info: PayOrderInfo) =>
  writeSecureCache(key, {
    message: 'h5跳转第三方支付页面缓存信息',
    ...info,
    payerId: useLoginStore().userVO.userId,
  } satisfies Kept)

/** After the payment nothing needs the transaction password any more. With a journey, that of another one stays. */
export async function dropPayPwd(journeyNo?: Id) {
  const isMeant = (info: { journeyNo?: Id }) => !journeyNo || String(info.journeyNo) === String(journeyNo)
  const order = useOrderStore()
  if (order.orderPayInfo?.payPwd && isMeant(order.orderPayInfo)) order.orderPayInfo = null
  const kept = await readSecureCache<Kept>(key)
  // A store that doesn't answer may still hold one.
  if (!kept) return localStore.removeItem(key)
  const { payPwd, ...info } = kept
  if (payPwd && isMeant(info)) await writeSecureCache(key, info)
}
