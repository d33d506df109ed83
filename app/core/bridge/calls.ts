import type { ApprovalForm } from '@/core/records/booking'
import type { IntlPassenger } from '@/core/records/intlPassenger'
import type { BookingPassenger } from '@/core/records/passenger'
import type { Id } from '@/core/records/person'
import { sendOverHttp, type ShellRequest } from '@/core/request/http'
import { hideLoadingIndicator, showLoadingIndicator } from '@/core/request/loading'
import { router } from '@/core/router'
import { beginFlow } from '@/core/router/flowMark'
import { useClientStore } from '@/core/stores/client'
import { useLoginStore } from '@/core/stores/login'
import { isWebAddress } from '@/data/validators'
import { Toast } from '@/lib/toast'
import { settings } from '@/settings'
import { locateInPage } from './location'
import { withParams } from './routeParams'
import { shellCall, visiblePlatform, type ShellCall } from './shellCall'

/** The pages have loaded; the shell may hand over the user and open a flow. */
export const loadPage = shellCall(
  'loadPage',
  { ios: () => ['trigger', -1], android: () => ['loadPage'], Harmony: () => ['loadPage'] },
  visiblePlatform,
)

/** Sends a server request; the answer comes through `getNetwork.hybridResponse`. */
export const hybridHttp = shellCall<[request: ShellRequest]>('hybridHttp', {
  ios: 'hybridHttp',
  android: 'hybridHttp',
  page: sendOverHttp,
})

/** The login has expired. */
export const timeOut = shellCall('timeOut', {
  ios: () => ['nativeMethod', 2],
  android: () => ['timeOut'],
  silent: true,
})

export const hybridBackHome = shellCall('hybridBackHome', {
  ios: () => ['nativeMethod', 0],
  android: () => ['backHome'],
  page: openHome,
  endsFlow: true,
})

const back = {
  ios: () => ['nativeMethod', 1],
  android: () => ['hybridBack'],
  endsFlow: true,
} satisfies ShellCall<[]>

export const hybridBack = shellCall('hybridBack', { ...back, page: () => router.back() })

/** The step back from a flow's first page: where no shell has a page behind it, home. */
export const leaveFlow = shellCall('hybridBack', { ...back, page: openHome })

/** Takes the order text of the pay services; the shell answers with `setAliPayCallStatus`. */
export const hybridAliPayForApp = shellCall<[order: string]>('hybridAliPayForApp', {
  ios: 'callAliPayForApp',
  android: 'callAliPayForApp',
  Harmony: 'callAliPayForApp',
})

/** A journey has been created. */
export const hybridOrderFinish = shellCall<[journeyNo: Id]>('hybridOrderFinish', {
  ios: 'pushToOrderFinish',
  android: 'toOrderFinish',
  page: finishInPage,
  mayLack: ['ios'],
  endsFlow: true,
})

/** A coach journey has been created. */
export const hybridNewOrderDetail = shellCall<[journeyNo: Id]>('hybridNewOrderDetail', {
  ios: (journeyNo) => ['pushToNewOrderDetail', { journeyNo, type: 'coach' }],
  android: (journeyNo) => ['pushToNewOrderDetail', journeyNo, 'coach'],
  // In the form's place, so that no step back offers the same order again.
  page: (journeyNo) => router.replace(withParams('OrderDetail', { id: journeyNo })),
  mayLack: ['ios'],
  endsFlow: true,
})

/** Answers through `AMapLocation` of the hotel store; rejects with a message when locating can't start. */
export const getLocation = shellCall('getLocation', {
  ios: () => ['getLocation', '1'],
  page: locateInPage,
  silent: true,
})

const openBrowserUrl = shellCall<[url: string]>('hybridOpenBrowserUrl', {
  ios: 'openBrowserUrl',
  android: 'openBrowserUrl',
  Harmony: 'openBrowserUrl',
  page: (url) => router.push({ name: 'Webview', query: { title: '', url } }),
  mayLack: ['ios', 'android'],
})

/** Opens a site outside in the system's browser. */
export function hybridOpenBrowserUrl(url: string) {
  if (isWebAddress(url)) openBrowserUrl(url)
}

const approvelOrderBook = shellCall<[form: string, travellers: string]>('hybridApprovelOrderBook', {
  ios: (approvel, psgList) => ['approvelOrderBook', { approvel, psgList }],
  android: 'approvelOrderBook',
})

/** Books from an approval form on the shell's pages. */
export const hybridApprovelOrderBook = (form: ApprovalForm, travellers: BookingPassenger[] = []) =>
  approvelOrderBook(JSON.stringify(form), JSON.stringify(travellers))

/** Books from a travel order on the shell's pages. */
export const hybridTravelorderBook = shellCall<[order: object]>('hybridTravelorderBook', {
  ios: 'approverBook',
  android: 'approverBook',
})

export const hybridWXShare = shellCall<[share: { hotelName: string; shareURL: string }]>('hybridWXShare', {
  ios: 'wxShare',
  android: 'weChatShare',
})

export const hybridCallPhone = shellCall<[phone: string]>('hybridCallPhone', {
  ios: 'makeACall',
  android: 'callPhone',
  page: (phone) => (location.href = `tel://${phone}`),
})

/** Starts a map app's navigation to a hotel. */
export const hybridNavigation = shellCall<[destination: object]>('hybridNavigation', {
  ios: 'navigation',
  android: 'navi',
  page: () => Toast('未获取到当前位置，请确认是否已开启定位服务'),
})

/** The user has withdrawn the privacy consent. */
export const hybridCancelPrivacyPolicy = shellCall('hybridCancelPrivacyPolicy', {
  Harmony: () => ['pushtoCancelPrivacyPolicy'],
  page() {
    console.log('ios; fn-toAPP: hybridCancelPrivacyPolicy')
    console.log('H5')
    return router.push('/login')
  },
})

export const hybridHarmonyModifyPwd = shellCall('hybridHarmonyModifyPwd', {
  Harmony: () => ['pushtoModifyPwd'],
})
export const hybridHarmonyLoginOut = shellCall('hybridHarmonyLoginOut', { Harmony: () => ['pushtoLoginOut'] })
export const hybridHarmonyScanCode = shellCall('hybridHarmonyScanCode', { Harmony: () => ['pushtoScanCode'] })

/** Gives back the traveller that the shell handed over for editing. */
export const getPassengerFromNative = shellCall<[passenger: IntlPassenger]>('getPassengerFromNative', {
  ios: 'getPassengerFromNative',
  android: 'getPassengerFromNative',
  mayLack: ['ios'],
  silent: true,
})

/** Tells the shell what the user has changed in the personal data. */
export const updateLoginUser = shellCall<[user: object]>('updateLoginUser', {
  ios: (user) => ['updateLoginUser', JSON.stringify(user)],
  android: 'updateLoginUser',
  mayLack: ['ios'],
  silent: true,
})

function openHome() {
  const { isSpecialEmp } = useLoginStore().userVO
  if (isSpecialEmp === '1' && settings.portalUrl) return void (window.top!.location.href = settings.portalUrl)
  // From a shell's home no step leads back into the flow.
  if (useClientStore().isInShell) beginFlow()
  void router.push('/home')
}

/**
 * The book-finish page takes the form's place, so that no step back offers the same order again. The order detail
 * stands in when it doesn't come up.
 */
async function finishInPage(journeyNo: Id) {
  const openOrder = () => router.replace(withParams('OrderDetail', { id: journeyNo }))
  try {
    showLoadingIndicator()
    // The router stops it when the page has come up.
    window.bookFinishTimeout = setTimeout(() => {
      console.log('跳转订单详情')
      void openOrder()
    }, 5000)
    await router.replace(`/bookFinish?journeyNo=${encodeURIComponent(journeyNo)}`)
  } catch {
    await openOrder()
  } finally {
    hideLoadingIndicator()
  }
}
