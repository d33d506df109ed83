import type { RouteLocationRaw } from 'vue-router'
import { forgetUser } from '@/core/forgetUser'
import { forTesters } from '@/core/forTesters'
import type { ApprovalForm } from '@/core/records/booking'
import type { IntlPassenger } from '@/core/records/intlPassenger'
import type { JourneyVO } from '@/core/records/journey'
import { toBookingPassengers, type SelectedPerson, type TempPassenger } from '@/core/records/passenger'
import type { TrainItem } from '@/core/records/train'
import { normalizeUserVO, type LoginRecord, type UserVO } from '@/core/records/user'
import { router } from '@/core/router'
import { beginFlow } from '@/core/router/flowMark'
import { afterStep } from '@/core/router/stepBack'
import {
  useApvOrderStore,
  useJourneyStore,
  usePsgStore,
  useRefundStore,
  useTrainStore,
} from '@/core/stores/booking'
import { useClientStore } from '@/core/stores/client'
import { useHybridToH5Store } from '@/core/stores/handover'
import { useLoginStore } from '@/core/stores/login'
import { beginVisit, endVisit, screen } from '@/core/visit'
import { getLocalData } from '@/data/storage'
import { Dialog } from '@/lib/dialog'
import { flows } from './flows'
import { locateAt } from './location'
import { readRecord } from './readRecord'
import { withParams } from './routeParams'

const log = (line: string, ...records: unknown[]) => console.log(line, ...forTesters(...records))

/** HarmonyOS has no home but that of the pages, and behind it lie only flows that are over, unless a flag keeps one. */
function isAtHarmonyHome() {
  const { name, params } = router.currentRoute.value
  const isHome = screen.hasPage && name === 'Home' && !params.flag
  return isHome && useClientStore().clientName === 'VelmoraApp4Harmony'
}

/** An entry begins its page anew, whatever is on the screen. */
function openAnew(page: RouteLocationRaw) {
  const { fullPath } = router.resolve(page)
  afterStep(() => {
    if (useClientStore().isInShell) beginFlow()
    void router.push({
      ...(typeof page === 'string' ? { path: page } : page),
      force: true,
      replace: fullPath === router.currentRoute.value.fullPath,
    })
  })
  endVisit()
}

function takeUser(userVO: UserVO, isFirst: boolean) {
  const login = useLoginStore()
  const { userId } = login.userVO
  if (userId && String(userId) !== String(userVO.userId)) {
    void forgetUser()
    // The last user came from the cache, but the address is the one that the shell has opened for this one.
    if (isFirst && router.currentRoute.value.name !== 'Fake') beginVisit()
  }
  login.COMMIT_USERVO(userVO)
}

/** After a payment the pages may start anew, without a user. */
async function openOrder(journeyNo: string) {
  const login = useLoginStore()
  const user = login.userVO.corpCode ? undefined : await getLocalData<UserVO>('ORDER_PAY_CACHE_USERVO')
  // The shell may have handed one over meanwhile.
  if (user && !login.userVO.corpCode) login.COMMIT_USERVO(user)
  openAnew(withParams('OrderDetail', { id: journeyNo }))
}

/**
 * What the shell calls on the pages. Where an entry takes a record, its JSON text will do. They return nothing: an iOS
 * shell can't read a promise.
 */
export const jsMethod = {
  goBack() {
    log('fn-toH5: goBack')
    if (!isAtHarmonyHome()) router.back()
  },

  goToOrderDetailWithNo(journeyNo: string) {
    log('fn-toH5: goToOrderDetailWithNo')
    void openOrder(journeyNo)
  },

  goToOrderList() {
    log('fn-toH5: goToOrderList')
    openAnew({ name: 'OrderList' })
  },

  goToMain() {
    log('fn-toH5: goToMain')
    openAnew({ name: 'Home' })
  },

  setUserInfo(info: unknown) {
    log('fn-toH5: setUserInfo')
    const record = readRecord<{ appName: string; appVersion: string; userVO?: LoginRecord }>(info)
    const client = useClientStore()
    const isFirst = !client.hasHandedOver
    client.hasHandedOver = true
    client.COMMIT_CLIENT_INFO(record.appName)
    client.COMMIT_APP_VERSION(record.appVersion)
    if (record.userVO) takeUser(normalizeUserVO(record.userVO), isFirst)
    log('userVO-------', record)
  },

  setJourneyVo(journey: unknown) {
    log('fn-toH5: setJourneyVo')
    const record = readRecord<{ journeyVO: JourneyVO }>(journey)
    useJourneyStore().COMMIT_JOURNEY_VO(record.journeyVO)
    log('journeyVO-------', record)
  },

  /** `state` 1: the device is at the point. */
  setLocation(location?: unknown) {
    const { state, longitude, latitude } = readRecord<Record<string, string | number>>(location || {})
    void locateAt(Number(state) === 1 ? { lng: Number(longitude), lat: Number(latitude) } : undefined)
  },

  /** `approvalInfo` names the form, with its outside number in brackets behind it if it has one. */
  setApproval(approval: unknown) {
    log('fn-toH5: setApproval')
    const record = readRecord<{
      approvalInfo: string
      approvalDetail: ApprovalForm
      apvOrderDetail: ApprovalForm
    }>(approval)
    const store = useApvOrderStore()
    store.COMMIT_APVORDER(record.approvalDetail)
    const parts = String(record.approvalInfo).split('(')
    store.COMMIT_EXTERNAL_APVORDER(parts.length === 2 ? parts[1].replace(')', '') : null)
    store.COMMIT_APVORDER_ITEM(record.apvOrderDetail)
    log('approval-------', parts, record)
  },

  setChangeTrainInfo(item: unknown, change: unknown) {
    log('fn-toH5: setChangeTrainInfo')
    const trainItemVO = readRecord<TrainItem>(item)
    const { reason, mobile } = readRecord<{ reason: string; mobile: string }>(change)
    useRefundStore().updateAlertJourneyVO({ changeReason: reason, changeMobile: mobile, trainItemVO })
    // The query page would prefer the stations of an earlier search to the ticket's.
    useTrainStore().$reset()
  },

  setInterBookModifyPsgInfo(traveller: unknown) {
    const passenger = readRecord<IntlPassenger>(traveller)
    useHybridToH5Store().COMMIT_INTER_MODIFY_PSG(passenger)
    log('fn-setInterBookModifyPsgInfo:', passenger)
  },

  /** Opens the flow of an entry type. */
  routeType(type: string, argument?: string) {
    useClientStore().appFirstPage = type
    console.log('fn-toH5: routeType', type)
    const page = flows[type]?.(argument)
    if (page) openAnew(page)
  },

  setSelectedPassengers(selection: unknown) {
    log('fn-toH5: setSelectedPassengers')
    const store = usePsgStore()
    store.COMMIT_SELECT_PSG(toBookingPassengers(readRecord<(SelectedPerson | TempPassenger)[]>(selection)))
    log('usePsgStore-------', store.$state)
  },

  /** Whether the shell could open Alipay. */
  setAliPayCallStatus(status: string) {
    if (status !== 'success')
      return void Dialog.alert('检测到您未安装支付宝 App，无法唤起。如需使用支付宝支付等功能，请先安装。')
    void router.replace({ name: 'OrderPayNotify' })
    endVisit()
  },
}
