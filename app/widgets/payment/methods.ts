import { isPrivate } from '@/core/records/booking'
import type { JourneyVO } from '@/core/records/journey'
import type { PaymentConfig } from '@/services/orgConfig'

export interface PayMethod {
  /** The `paymentMethod` of a pay request. */
  code: string
  /** Who takes the money. */
  name: string
  /** Whose money a payment platform takes. */
  purse?: string
  /** The company is charged, and nobody pays now. */
  isOnAccount?: true
  /** The money is taken with the request, whatever the answer names. */
  takesAtOnce?: true
  /** The sign in front of the name. */
  badge: string
  isOffered: (config: PaymentConfig, journey: JourneyVO) => boolean | undefined
}

const isFor = (bookingType: string | undefined, journey: JourneyVO) =>
  bookingType === '0' || bookingType === journey.privateBookingType

/** A payment platform, by the name that the company's configuration has for it. */
const platform = (code: string, paymentMethod = code, purse = '个人额度支付'): PayMethod => ({
  code,
  name: '关爱通支付',
  purse,
  badge: '爱',
  isOffered: ({ platformPayConfigList }, journey) =>
    journey.bookType !== '2' &&
    platformPayConfigList?.some(
      (entry) => entry.paymentMethod === paymentMethod && isFor(entry.bookType, journey),
    ),
})

export const alipay: PayMethod = {
  code: '1',
  name: '支付宝支付',
  badge: '支',
  isOffered: ({ alipayMentType = '', privateBookingType }, journey) =>
    ['1', '2'].includes(alipayMentType) && isFor(privateBookingType, journey),
}

const payMethods: PayMethod[] = [
  alipay,
  {
    code: '7',
    isOnAccount: true,
    name: '公司账号代扣',
    badge: '企',
    isOffered: ({ vpayFlag, privateBookingType }, journey) =>
      Number.parseInt(`${vpayFlag}`, 10) === 1 &&
      journey.airItemPayStatus !== '2' &&
      !isPrivate(journey) &&
      isFor(privateBookingType, journey),
  },
  platform('8', 'g'),
  { ...platform('e', 'e', '企业支付'), takesAtOnce: true },
  platform('h'),
  platform('i'),
]

/** What the company's configuration offers for a journey. */
export const offeredMethods = (config: PaymentConfig | null | undefined, journey: JourneyVO) =>
  config ? payMethods.filter(({ isOffered }) => isOffered(config, journey)) : []

/** Where a platform is offered, nothing else is. */
export function platformsFirst(methods: PayMethod[]) {
  const platforms = methods.filter(({ purse }) => purse)
  return platforms.length ? platforms : methods
}
