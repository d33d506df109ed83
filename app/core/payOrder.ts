import { localStore } from '@/data/localStore'
import { readSecureCache, writeSecureCache } from './cache'
import type { Id } from './records/person'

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

export const readPayOrder = () => readSecureCache<PayOrderInfo>(key)

export const keepPayOrder = (info: PayOrderInfo) =>
  writeSecureCache(key, { message: 'h5跳转第三方支付页面缓存信息', ...info })

/** After the payment nothing needs the transaction password any more. */
export async function dropPayPwd() {
  const kept = await readPayOrder()
  // A store that doesn't answer may still hold one.
  if (!kept) return localStore.removeItem(key)
  const { payPwd, ...info } = kept
  if (payPwd) await keepPayOrder(info)
}
