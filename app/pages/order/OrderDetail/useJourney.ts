import { ref, shallowRef } from 'vue'
import { router, useLatest, useLoginStore, withParams } from '@/core'
import { isBookedByOthers, isTemporary, type JourneyPassenger, type JourneyVO } from '@/core/records/journey'
import type { Id } from '@/core/records/person'
import { unique } from '@/data'
import { Dialog } from '@/lib'
import { queryJourDetailOthersWithApvHisByNo, queryJourDetailWithApvHisByNo } from '@/services/journey'
import { queryOnlinePayment, type PaymentConfig } from '@/services/orgConfig'
import type { Label } from '@/services/rules/order/buttons'
import { filterDeleteItem, isSingleProduct } from '@/services/rules/order/items'
import { mayAllBeUrgent } from '@/services/rules/order/urgency'
import { footerButtons } from './foot/buttons'

export interface VisitParams {
  id?: Id
  orderByOthers?: string
  /** Only the booker may go on from there. */
  isFromApprovalDetail?: boolean
  isBack?: boolean
}

/** Journeys of this booker are open to every user. */
const openBookerId = '2'

/** The persons of the company who travel on any item. */
function setupPsgParIdArray(journey: JourneyVO) {
  const { dataFrom, parId, airItemVOList, trainItemVOList, hotelItemVOList, carItemVOList } = journey
  if (dataFrom === '3' && parId) return [parId]
  const ids = [airItemVOList, trainItemVOList, hotelItemVOList, carItemVOList]
    .flatMap((items): { passengerVOList?: JourneyPassenger[] }[] => items ?? [])
    .flatMap(({ passengerVOList }) => passengerVOList ?? [])
    .flatMap(({ psgParId = 0, isTempPsg }) =>
      Number(psgParId) > 0 && !isTemporary({ isTempPsg }) ? [psgParId] : [],
    )
  return unique(ids)
}

export type JourneyDetail = ReturnType<typeof useJourney>

/** One visit to one journey. Only its newest load counts. */
export function useJourney(visit: VisitParams) {
  const { userVO: user } = useLoginStore()
  const journeyNo = Number.parseInt(`${visit.id}`, 10)

  const journey = shallowRef<JourneyVO>()
  /** What the server said as the visit began. */
  const firstPayConfig = shallowRef<PaymentConfig>()
  /** The newest that is known. */
  const payConfig = shallowRef<PaymentConfig | undefined>(user.onlinePaymentVO ?? undefined)
  const isHaveUrgencyApproval = ref(false)
  const buttons = ref<Label[]>([])
  const failed = ref(false)

  let hasPayConfig = false
  let urgentCheck: Promise<boolean> | undefined
  const beginTurn = useLatest()

  async function loadPayConfig() {
    if (hasPayConfig) return
    firstPayConfig.value = await queryOnlinePayment({ corpCodeEq: user.corpCode })
    payConfig.value = firstPayConfig.value ?? payConfig.value
    hasPayConfig = true
  }

  /** Asked once a visit. Without a clear yes there is no urgent approval. */
  function checkUrgency(shown: JourneyVO) {
    const parIds = setupPsgParIdArray(shown)
    if (parIds.length) urgentCheck ??= mayAllBeUrgent(parIds, true).catch(() => false)
    return urgentCheck ?? false
  }

  const isForeign = ({ bookerId }: JourneyVO) =>
    visit.isFromApprovalDetail && ![String(user.userId), openBookerId].includes(String(bookerId))

  async function refuse() {
    await Dialog.alert('对不起，您没有权限查看他人行程！')
    router.back()
  }

  const handOver = ({ journeyNo: id, orderByOthers }: JourneyVO) =>
    router.replace(withParams('OrderDetail-s', { id, orderByOthers, ...visit }))

  async function load() {
    const isNewest = beginTurn()
    // A navigation closes the alert of an operation, which then asks for a reload.
    if (!isNewest()) return
    const query = isBookedByOthers(visit)
      ? queryJourDetailOthersWithApvHisByNo
      : queryJourDetailWithApvHisByNo
    failed.value = false
    buttons.value = []
    const [record] = await Promise.all([query(journeyNo), loadPayConfig()]).catch((failure: unknown) => {
      if (isNewest()) {
        failed.value = true
        // The old cards would offer what has just been done.
        journey.value = undefined
      }
      throw failure
    })
    if (!isNewest()) return
    if (isForeign(record)) return refuse()
    // Judged with the deleted items, unlike in the list.
    if (isSingleProduct(record)) return handOver(record)

    const shown = filterDeleteItem(record)
    journey.value = shown
    const mayBeUrgent = await checkUrgency(shown)
    if (!isNewest()) return
    isHaveUrgencyApproval.value = mayBeUrgent
    buttons.value = footerButtons({ journey: shown, user, payConfig: payConfig.value, mayBeUrgent })
  }

  return {
    isNamed: Number.isInteger(journeyNo),
    journey,
    firstPayConfig,
    payConfig,
    isHaveUrgencyApproval,
    buttons,
    failed,
    load,
  }
}
