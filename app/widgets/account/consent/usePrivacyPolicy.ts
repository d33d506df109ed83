import { h, ref } from 'vue'
import { FlowEnded, router, stopWithAlert, useLoginStore } from '@/core'
import type { RouteName } from '@/core/router/routeTable'
import { Dialog } from '@/lib'
import { showTheme } from '@/lib/theme'
import { privacyStatus as saveConsent } from '@/services/account'
import ConsentText from './ConsentText.vue'

/**
 * Asks for the consent to the privacy terms. The page shows `PrivacyPolicy` while `showPrivacyPolicy` is true: a link in
 * the question opens it.
 */
export function usePrivacyPolicy(alertOnRefusal: boolean) {
  const showPrivacyPolicy = ref(false)

  /** Goes on when the user has agreed, "1" meaning long ago; a refusal ends the flow. */
  async function openExemption(privacyStatus?: string) {
    if (privacyStatus === '1') return
    const agrees = await Dialog.choose({
      title: 'Velmora客户隐私条款',
      content: h(ConsentText, { onOpenTerms: () => (showPrivacyPolicy.value = true) }),
      confirmText: '同意',
      cancelText: '不同意',
    })
    if (!agrees && alertOnRefusal) await stopWithAlert('请您再次跳转并同意Velmora隐私政策后使用！')
    if (!agrees) throw new FlowEnded()
    await saveConsent('1')
  }

  /** What follows every sign-in: the consent, and the company's theme. */
  async function admitUser() {
    const { privacyStatus, pageStyle } = useLoginStore().userVO
    await openExemption(privacyStatus)
    showTheme(pageStyle)
  }

  /** The same, and a page in place of this one. */
  async function finishSignIn(name: RouteName) {
    await admitUser()
    await router.replace({ name })
  }

  return { showPrivacyPolicy, admitUser, finishSignIn }
}
