/** The transaction password, which some journeys ask for before they are submitted, sent for approval or paid. */
import { currentVisit, FlowEnded, router, stopWithAlert, useOrderStore, withParams } from '@/core'
import type { JourneyVO } from '@/core/records/journey'
import type { Id } from '@/core/records/person'
import { Toast } from '@/lib'
import { mountOnBody } from '@/lib/mountOnBody'
import type { JourneyCache } from '@/services/pay'
import TradersPwdPopup from './TradersPwdPopup.vue'

const refusals: Record<string, string | undefined> = {
  '2': '根据您公司偏好及个人设置,您需要输入交易密码。但您的交易密码尚末设置。',
  '3': '交易账号已被锁定',
}

/** Nothing when the user cancels or leaves the page. */
function askDigits() {
  return new Promise<string | undefined>((resolve) => {
    const visit = currentVisit()
    const leave = () => close()
    visit.addEventListener('abort', leave)
    const unmount = mountOnBody(TradersPwdPopup, {
      modelValue: true,
      title: '请输入交易密码',
      tips: '',
      onConfirm: close,
      onCancel: close,
    })

    function close(digits?: string) {
      visit.removeEventListener('abort', leave)
      unmount()
      resolve(digits)
    }
  })
}

/** The `payPwd` of a request: nothing for a journey that needs none. The flow ends when the user can't or won't give it. */
export async function askPayPwd({ isPayPwd }: JourneyVO, { alertsWhenNotSet = false } = {}) {
  if (!isPayPwd || isPayPwd === '0') return undefined
  const refusal = refusals[isPayPwd]
  if (refusal) {
    if (isPayPwd === '2' && alertsWhenNotSet) await stopWithAlert(refusal)
    Toast(refusal)
    throw new FlowEnded(refusal)
  }
  const digits = await askDigits()
  if (!digits) throw new FlowEnded()
  return digits
}

/** Goes on from a form to the pay page. The password travels in memory, never in the address. */
export async function emergencyPayOrder(journeyNo: Id, journeyCache: JourneyCache, payPwd?: string) {
  if (payPwd) useOrderStore().updateOrderPayInfo({ journeyNo: String(journeyNo), payPwd })
  await router.push(withParams('OrderPay', { journeyNo, journeyCache }))
}
