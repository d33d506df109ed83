import { computed, ref } from 'vue'
import {
  dropPayPwd,
  FlowEnded,
  hybridAliPayForApp,
  leaveTo,
  router,
  stopAtFault,
  stopWithAlert,
  useLoginStore,
  useOnce,
  withParams,
} from '@/core'
import type { JourneyVO } from '@/core/records/journey'
import { isWebAddress } from '@/data'
import { Dialog, Toast } from '@/lib'
import { queryOnlinePayment, type PaymentConfig } from '@/services/orgConfig'
import { checkBeforePay, type PayAddress } from '@/services/pay'
import { confirmTicketing } from '@/services/rules/order/submission'
import { offeredMethods, platformsFirst, type PayMethod } from './methods'
import { isInBrowser, noPayPage, payPages, type Check, type PayPage, type PayPageName } from './pages'
import { writeRequest, type Bill } from './request'

/** The payment of a journey, the same on every pay page; `payPages` says where they differ. */
export function usePayment(pageName: PayPageName, billNow: () => Bill) {
  const page: PayPage = payPages[pageName]
  /** Nothing until it has been read, null for a company that pays offline. */
  const config = ref<PaymentConfig | null>()
  /** The code of the chosen method. */
  const choice = ref('')
  const isPaid = ref(false)

  const offered = computed(() => offeredMethods(config.value, billNow().journey))
  /** Nothing while the configuration hasn't been read. */
  const methods = computed(() => {
    if (config.value === undefined) return undefined
    return page.showsAll ? offered.value : platformsFirst(offered.value)
  })

  async function readConfig(privateBookingTypeEq?: string) {
    const { corpCode } = useLoginStore().userVO
    config.value = (await queryOnlinePayment({ corpCodeEq: corpCode, privateBookingTypeEq })) ?? null
  }

  function chosenMethod(): PayMethod {
    const method = methods.value?.find(({ code }) => code === choice.value)
    if (method) return method
    Toast('请选择支付方式')
    throw new FlowEnded()
  }

  const checks: Record<Check, (journey: JourneyVO) => Promise<unknown>> = {
    journey: async ({ journeyNo, airItemVOList }) =>
      airItemVOList?.length ? checkBeforePay({ journeyNO: journeyNo! }) : undefined,
    config: ({ privateBookingType }) => readConfig(privateBookingType),
    async obstacles(journey) {
      const isForPrivate = config.value?.privateBookingType === '2'
      await stopAtFault(
        page.refusals({
          hasNoConfig: !config.value,
          isForPrivateOnly: isForPrivate && journey.privateBookingType !== '2',
          isForWebOnly: !isForPrivate && config.value?.alipayMentType === '0',
          isOffline: !isForPrivate && offered.value.every(({ code }) => code === '7'),
        }),
      )
      // The configuration may have been read again, and offer others now.
      chosenMethod()
    },
    consent: async ({ airItemVOList }) => (airItemVOList?.length ? confirmTicketing() : undefined),
  }

  async function pay() {
    if (config.value === undefined) await readConfig()
    chosenMethod()
    const bill = billNow()
    const { journey } = bill
    for (const check of page.checks) await checks[check](journey)
    const method = chosenMethod()
    const { request, keep } = await writeRequest(pageName, bill, method.code)
    try {
      const reply = await page.send(method, request, keep)
      if (method.code !== '7') return await follow(reply, method, journey)
      void dropPayPwd()
      await openOrder(journey)
    } catch (failure) {
      // A company that pays by itself has no order at Alipay.
      const isPaidByCompany =
        method.code === 'e' &&
        failure instanceof FlowEnded &&
        failure.envelope.messageCode === 'BIZ_ALIPAY_VELMORAORDERNO_NULL'
      if (!isPaidByCompany) throw failure
      await finish(journey, page.leavesWhenPaid)
    }
  }

  async function follow(reply: PayAddress | undefined, { code, purse }: PayMethod, journey: JourneyVO) {
    // A platform may have taken the money, and only the order can tell.
    if (purse && !reply) return stopWithAlert('未能获取支付结果，请先到订单详情确认是否已支付')
    const alipayReqUrl = reply?.alipayReqUrl ?? ''
    if (purse && (code === 'e' || !alipayReqUrl)) return finish(journey, true)
    if (!alipayReqUrl) return stopWithAlert(noPayPage)
    if (!isInBrowser() && (code === '1' || page.opensAllInShell)) return hybridAliPayForApp(alipayReqUrl)
    await stopAtFault([[!isWebAddress(alipayReqUrl), noPayPage]])
    await leaveTo(alipayReqUrl)
  }

  /** A platform has taken the money at once. */
  async function finish(journey: JourneyVO, tells?: boolean) {
    isPaid.value = true
    void dropPayPwd()
    if (tells) await Dialog.alert('支付成功')
    if (page.leavesWhenPaid) await openOrder(journey)
  }

  /** In the place of the pay page, which a step back would offer again. */
  const openOrder = ({ journeyNo: id, di }: JourneyVO) =>
    router.replace(
      withParams(page.detail, { id, isInter: page.detail === 'OrderDetail' ? di === 'i' : undefined }),
    )

  const { run, running } = useOnce(pay)
  return { methods, choice, isPaid, readConfig, pay: run, isPaying: running }
}
