import { useClientStore } from '@/core'
import type { Id } from '@/core/records/person'
import type { CheckRule } from '@/data'
import {
  directAliPay,
  directAliPayForApp,
  directPlatform,
  directVPay,
  trainPay,
  trainRefundPay,
  type PayAddress,
  type PayRequest,
} from '@/services/pay'
import type { PayMethod } from './methods'

/** What speaks against a payment, as far as the company's configuration goes. */
export interface Obstacles {
  hasNoConfig: boolean
  /** The configuration is for private journeys, and this is none. */
  isForPrivateOnly: boolean
  isForWebOnly: boolean
  /** Neither Alipay nor a payment platform; the company's account alone does not do. */
  isOffline: boolean
}

/** Looks before the payment, in the order of each page: the next one comes when the one before has let the payer pass. */
export type Check = 'journey' | 'config' | 'obstacles' | 'consent'

export interface PayPage {
  checks: Check[]
  refusals: (obstacles: Obstacles) => CheckRule[]
  subject: string
  body: (journeyNo: Id, amount: number | string) => string
  send: (method: PayMethod, request: PayRequest) => Promise<PayAddress | undefined>
  /** The server knows the amount by itself. */
  sendsNoAmount?: boolean
  /** A payment from the company's account leaves the record of an earlier attempt as it is. */
  sparesRecord?: boolean
  /** Offers Alipay and the company's account beside the platforms. */
  showsAll?: boolean
  /** The order detail that follows. */
  detail: 'OrderDetail' | 'OrderDetail-s'
  /** The journey doesn't show whether this has been paid, so the pages remember what may have been. */
  isUnseen?: boolean
  /** Goes on to the detail when a platform has taken the money at once. */
  leavesWhenPaid?: boolean
  /** Hands platform addresses to the shell too. */
  opensAllInShell?: boolean
}

const offline = '根据贵公司要求，您的这个行程只能线下处理'
const webOnly = '根据贵公司要求，您只能在VelmoraWEB端进行支付'
const notSetUp = '在线支付配置未设置，请联系您的差旅管理员！'
export const noPayPage = '支付页面暂时无法打开，请稍后重试'

export const isInBrowser = () => useClientStore().clientName === 'H5'

const withReturn = (request: PayRequest): PayRequest => ({
  ...request,
  returnUrl: `${location.origin}${location.pathname}#/payNotify`,
})

const payJourney: PayPage['send'] = (method, request) => {
  if (method.isOnAccount) return directVPay(request)
  if (method.purse) return directPlatform(withReturn(request))
  return isInBrowser() ? directAliPay(withReturn(request)) : directAliPayForApp(request)
}

/** What a change or a refund of train tickets still owes. */
const repayTrain: PayPage['send'] = (method, given) => {
  const { trainItemVO: item, trainRefundRepayFlag: isRefund } = given.journeyInfoCache
  const request = {
    ...withReturn(given),
    ...(isRefund
      ? { trainbcPassengerId: item?.passengerVOList?.map(({ passengerId }) => passengerId).join(',') }
      : { trainbcApplyId: item?.bcApplyId }),
  }
  if (method.isOnAccount) return directVPay(request)
  return isRefund ? trainRefundPay(request) : trainPay(request)
}

export const payPages = {
  OrderPay: {
    checks: ['journey', 'config', 'obstacles', 'consent'],
    refusals: ({ hasNoConfig, isForPrivateOnly, isForWebOnly, isOffline }) => [
      [hasNoConfig, offline],
      [isForPrivateOnly, notSetUp],
      [isForWebOnly, webOnly],
      [isOffline, offline],
    ],
    subject: 'Velmora平台支付',
    body: (journeyNo, amount) => `Velmora平台（${journeyNo}）支付票款：¥${amount}`,
    send: payJourney,
    detail: 'OrderDetail',
  },
  OrderPayS: {
    checks: ['obstacles', 'consent', 'journey'],
    refusals: ({ hasNoConfig, isForPrivateOnly, isForWebOnly }) => [
      [hasNoConfig, offline],
      [isForPrivateOnly, notSetUp],
      [isForWebOnly, webOnly],
    ],
    subject: 'Velmora支付平台',
    body: (journeyNo, amount) => `Velmora（${journeyNo}）支付票款：¥${amount}`,
    send: payJourney,
    sendsNoAmount: true,
    showsAll: true,
    detail: 'OrderDetail-s',
    leavesWhenPaid: true,
  },
  OrderPayTrain: {
    checks: ['config', 'obstacles'],
    refusals: ({ hasNoConfig, isForPrivateOnly, isForWebOnly, isOffline }) => [
      [hasNoConfig, offline],
      [isForPrivateOnly, '贵公司暂未维护相关支付配置，请联系您的差旅管理员'],
      [isOffline, isForWebOnly ? webOnly : offline],
    ],
    subject: 'Velmora平台支付',
    body: (journeyNo, amount) => `Velmora平台（${journeyNo}）支付补款票款：¥${amount}`,
    send: repayTrain,
    sparesRecord: true,
    isUnseen: true,
    detail: 'OrderDetail',
    opensAllInShell: true,
  },
} satisfies Record<string, PayPage>

export type PayPageName = keyof typeof payPages
