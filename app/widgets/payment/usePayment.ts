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
  useOrderStore,
  whenOutdated,
  withCleanUp,
  withParams,
} from '@/core'
import { isPrivate } from '@/core/records/booking'
import { isInternational, type JourneyVO } from '@/core/records/journey'
import { isRefusal } from '@/core/request/failure'
import { beginVisit, currentVisit } from '@/core/visit'
import { isWebAddress } from '@/data'
import { Dialog, Toast } from '@/lib'
import { queryOnlinePayment, type PaymentConfig } from '@/services/orgConfig'
import { checkBeforePay, type PayAddress } from '@/services/pay'
import { confirmTicketing } from '@/services/rules/order/submission'
import { alipay, offeredMethods, platformsFirst, type PayMethod } from './methods'
import { isInBrowser, noPayPage, payPages, type Check, type PayPage, type PayPageName } from './pages'
import { billKey, hasFallenThrough, writeRequest, type Bill } from './request'

/** How long the server may still speak of the payment before, in milliseconds. */
const statusLag = 60_000

/** The payment of a journey, the same on every pay page; `payPages` says where they differ. */
export function usePayment(pageName: PayPageName, billNow: () => Bill) {
  const page: PayPage = payPages[pageName]
  /** Nothing until it has been read, null for a company that pays offline. */
  const config = ref<PaymentConfig | null>()
  /** The code of the chosen method. */
  const choice = ref('')
  /** How often the payer has been asked to choose one. */
  const reminders = ref(0)
  const order = useOrderStore()
  const isPaid = computed(() => {
    const now = billKey(billNow())
    return order.paidBills.some(({ key, until }) => key === now && until > Date.now())
  })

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
    reminders.value++
    throw new FlowEnded()
  }

  const checks: Record<Check, (journey: JourneyVO) => Promise<unknown>> = {
    journey: async ({ journeyNo, airItemVOList }) =>
      airItemVOList?.length ? checkBeforePay({ journeyNO: journeyNo! }) : undefined,
    config: ({ privateBookingType }) => readConfig(privateBookingType),
    async obstacles(journey) {
      const isForPrivate = isPrivate(config.value)
      await stopAtFault(
        page.refusals({
          hasNoConfig: !config.value,
          isForPrivateOnly: isForPrivate && !isPrivate(journey),
          isForWebOnly: !isForPrivate && config.value?.alipayMentType === '0',
          isOffline: !isForPrivate && offered.value.every(({ isOnAccount }) => isOnAccount),
        }),
      )
      // The configuration may have been read again, and offer others now.
      chosenMethod()
    },
    consent: async ({ airItemVOList }) => (airItemVOList?.length ? confirmTicketing() : undefined),
  }

  async function pay() {
    const bill = billNow()
    const { journey } = bill
    if (bill.amount === undefined) await stopWithAlert('未能获取支付金额，请稍后重试')
    if (config.value === undefined) await readConfig()
    chosenMethod()
    for (const check of page.checks) await checks[check](journey)
    const method = chosenMethod()
    const { isOnAccount } = method
    const { request, keep } = await writeRequest(pageName, bill, method.code)
    if (!(isOnAccount && page.sparesRecord)) await keep()
    const reply = await withCleanUp(
      page.send(method, request),
      (answer) => {
        if (isTaken(answer, method)) notePaid(bill)
        return answer
      },
      (failure) => {
        // Alipay has only been asked for an address.
        if (page.isUnseen && method !== alipay && !isRefusal(failure)) notePaid(bill)
        throw failure
      },
    )

    if (!isPaid.value) return follow(reply, method)
    if (!isOnAccount) await Dialog.alert('支付成功')
    if (isOnAccount || page.leavesWhenPaid) await openOrder(journey)
  }

  /** The money has been taken at once. */
  const isTaken = (reply: PayAddress | undefined, { isOnAccount, takesAtOnce, purse }: PayMethod) =>
    isOnAccount || takesAtOnce || (purse && !reply?.alipayReqUrl)

  function notePaid(bill: Bill) {
    const until = hasFallenThrough(bill) ? Date.now() + statusLag : Infinity
    order.paidBills.push({ key: billKey(bill), until })
    void dropPayPwd(bill.journey.journeyNo)
  }

  async function follow(reply: PayAddress | undefined, method: PayMethod) {
    const alipayReqUrl = reply?.alipayReqUrl
    if (!alipayReqUrl) return stopWithAlert(noPayPage)
    if (!isInBrowser() && (method === alipay || page.opensAllInShell)) return hybridAliPayForApp(alipayReqUrl)
    await stopAtFault([[!isWebAddress(alipayReqUrl), noPayPage]])
    // At a step back from the payment the browser may show this page as it was left, unpaid.
    window.addEventListener('pageshow', beginVisit, { signal: currentVisit() })
    await leaveTo(alipayReqUrl)
  }

  /** In the place of the pay page, which a step back would offer again. */
  const openOrder = (order: JourneyVO) =>
    router.replace(
      withParams(page.detail, {
        id: order.journeyNo,
        isInter: page.detail === 'OrderDetail' ? isInternational(order) : undefined,
      }),
    )

  // After a payment that nobody knows of, another method would be a second one.
  if (!page.isUnseen) whenOutdated(() => void openOrder(billNow().journey))

  const { run, running } = useOnce(pay)
  return { methods, choice, reminders, isPaid, readConfig, pay: run, isPaying: running }
}
