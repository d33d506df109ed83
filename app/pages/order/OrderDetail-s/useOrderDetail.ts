import { computed, ref, shallowRef } from 'vue'
import { useLatest, useLoginStore, useOnce, useOrderStore } from '@/core'
import { isBookedByOthers, isDomestic, isSoldByAirline, type JourneyVO } from '@/core/records/journey'
import type { Id } from '@/core/records/person'
import { isRestrictedUser } from '@/core/stores/login'
import { queryJourDetailOthersWithApvHisByNo, queryJourDetailWithApvHisByNo } from '@/services/journey'
import { queryOnlinePayment, type PaymentConfig } from '@/services/orgConfig'
import { isOpenToAdditions } from '@/services/rules/order/addMenu'
import type { Label } from '@/services/rules/order/buttons'
import { renderDataOf } from '@/services/rules/order/detail/sections'
import { setupTotalPrice } from '@/services/rules/order/fees'
import { isShowFlightToCar } from '@/services/rules/order/flightToCar'
import { filterDeleteItem, hasOnly } from '@/services/rules/order/items'
import {
  applyCancelOrder,
  auditOrder,
  cancelAuditOrder,
  cancelOrder,
  commitOrder,
  payOrder,
  type OperationHost,
} from '@/services/rules/order/operations'
import { changeOrder, refunedOrder } from '@/services/rules/order/refundChange'
import { emergencyAudit } from '@/services/rules/order/urgency'
import { askPayPwd } from '@/widgets/order/passwordGate'
import { setupOperatBtn } from './buttons'
import type { FormParams } from './forms/requests'
import { isShowETrip } from './moreService'

export interface VisitParams {
  id: Id
  /** Picks the call and the car offers; for all else the journey's own mark counts. */
  orderByOthers?: string
  isFromApprovalDetail?: boolean
}

/** The presenter of one visit to one journey. Only its newest load counts, with the parts that come later. */
export function useOrderDetail({ id, orderByOthers, isFromApprovalDetail }: VisitParams) {
  const login = useLoginStore()
  useOrderStore().orderFilter.journey = { id, orderByOthers }

  const journeyVO = shallowRef<JourneyVO>()
  const payInfoVO = shallowRef<PaymentConfig>()
  const failed = ref(false)
  const operatBtnArray = ref<Label[]>([])
  const showETrip = ref(false)
  /** The form that is open. */
  const submitParams = shallowRef<FormParams>()

  const beginTurn = useLatest()

  async function load() {
    const isNewest = beginTurn()
    // A navigation closes the alert of an operation, which then asks for a reload.
    if (!isNewest()) return
    const query = isBookedByOthers({ orderByOthers })
      ? queryJourDetailOthersWithApvHisByNo
      : queryJourDetailWithApvHisByNo
    failed.value = false
    operatBtnArray.value = []
    try {
      const [record, payConfig] = await Promise.all([
        query(id, true),
        queryOnlinePayment({ corpCodeEq: login.userVO.corpCode }, true),
      ])
      if (!isNewest()) return
      const journey = filterDeleteItem(record)
      journeyVO.value = journey
      payInfoVO.value = payConfig
      void loadButtons(journey, isNewest)
      void loadETrip(journey, isNewest)
    } catch (failure) {
      if (isNewest()) {
        failed.value = true
        // The old cards and the form would offer what has just been done.
        journeyVO.value = submitParams.value = undefined
      }
      throw failure
    }
  }

  /** After a failed check they come without the urgent one. */
  async function loadButtons(journey: JourneyVO, isNewest: () => boolean) {
    const emergencyAuditAuth = await emergencyAudit(journey, true).catch(() => false)
    if (!isNewest()) return
    const situation = { journey, user: login.userVO, payConfig: payInfoVO.value, emergencyAuditAuth }
    operatBtnArray.value = setupOperatBtn(situation)
  }

  async function loadETrip(journey: JourneyVO, isNewest: () => boolean) {
    const isOffered = await isShowETrip(journey)
    if (isNewest()) showETrip.value = isOffered
  }

  const params = computed(() => {
    const journey = journeyVO.value
    const user = login.userVO
    if (!journey) return undefined
    const isOwn = !isFromApprovalDetail && !isBookedByOthers(journey) && !isSoldByAirline(journey)
    const hasProviderRide = journey.carItemVOList?.some(({ platformType }) => platformType === '3')
    return {
      ...renderDataOf(journey, user, { hooksOrder: true }),
      Operation: setupTotalPrice(journey, user),
      showTravelView: !isRestrictedUser(user),
      showMoreService: isDomestic(journey) && hasOnly(journey, 'flight'),
      showFlightToCar: isShowFlightToCar(journey, user, orderByOthers),
      showAdd: isOwn && !hasProviderRide && isOpenToAdditions(journey, user),
    }
  })

  const host: OperationHost = {
    reload: load,
    openSubmitForm: (form) => (submitParams.value = { type: 'commitOrder', ...form }),
    openApprovalForm: (form) => (submitParams.value = { type: 'apvOrder', ...form }),
    askPayPwd,
    keepPayConfig: (config) => (login.userVO.onlinePaymentVO = config),
  }

  const actions: Record<Label, (journey: JourneyVO, host: OperationHost) => Promise<unknown>> = {
    取消: cancelOrder,
    取消订单: cancelOrder,
    申请取消订单: applyCancelOrder,
    提交: commitOrder,
    送审: auditOrder,
    紧急送审: (journey) => auditOrder(journey, host, { isUrgency: true, payConfig: payInfoVO.value }),
    撤回送审: cancelAuditOrder,
    支付: payOrder,
    退票: refunedOrder,
    改签: changeOrder,
  }
  const { run: btnAction } = useOnce((label: Label) => actions[label](journeyVO.value!, host))

  return { journeyVO, params, failed, operatBtnArray, showETrip, submitParams, load, btnAction }
}
