/** From a booked journey to its refund or change. */
import { router } from '@/core'
import { isInternational, JourState, type JourneyVO } from '@/core/records/journey'
import type { UserVO } from '@/core/records/user'
import { isRestrictedUser } from '@/core/stores/login'
import { useRefundStore } from '@/core/stores/refund'
import { Dialog } from '@/lib'
import { marlundRebookTips } from '@/services/marlund'
import { hasItems } from './items'

/**
 * `permission` names a field of the user's configuration, `denial` a flag on the journey that
 * forbids the deed when it is "1".
 */
const rights = {
  退票: { permission: 'refundPermission', denial: 'marlundRefundFlag' },
  改签: { permission: 'changePermission', denial: 'marlundChangeFlag' },
} as const

export type RefundChangeLabel = keyof typeof rights

/**
 * The order of the checks matters. Without a flight only the train rules count; an international
 * flight rules both buttons out, even beside a train; a domestic flight with a train passes before
 * the configuration is read.
 */
function isAllowed(label: RefundChangeLabel, journey: JourneyVO, user: UserVO) {
  const { permission, denial } = rights[label]
  const hasTrain = hasItems(journey, 'train')
  if (!hasItems(journey, 'flight'))
    return hasTrain && journey[denial] !== '1' && user.ifShowTrainQuery === '1'
  if (isInternational(journey)) return false
  if (hasTrain) return true
  const config = user.bcConfigAppVO ?? {}
  // A configured type "0" fits any journey, any other must equal the journey's own: "2" allows a
  // journey of type "2" but not one of type "1".
  return config[permission] === '1' && ['0', journey.privateBookingType].includes(config.privateBookingType)
}

/** "退票" and "改签", as far as the user may. */
export const refundChangeButtons = (journey: JourneyVO, user: UserVO): RefundChangeLabel[] =>
  journey.jourState === JourState.booked
    ? (['退票', '改签'] as const).filter((label) => isAllowed(label, journey, user))
    : []

/**
 * The store is filled before the route changes, so the list page finds the journey there.
 * `hasFlight` and `hasTrain` carry the item lists themselves, not booleans.
 */
function openList(name: 'RefundList' | 'AlertList', journey: JourneyVO) {
  useRefundStore().updateFromOrderDetail({
    journeyNO: journey.journeyNo,
    hasFlight: journey.airItemVOList,
    hasTrain: journey.trainItemVOList,
    isPrivateBooking: journey.privateBookingType,
    orderByOthers: journey.orderByOthers,
  })
  return router.push({ name })
}

export const refunedOrder = (journey: JourneyVO) => openList('RefundList', journey)

export async function changeOrder(journey: JourneyVO) {
  const { journeyNo, airItemVOList, trainItemVOList } = journey
  // The first segment of the first flight decides, and the first train only when that gives no
  // time.
  const arriveTime = airItemVOList?.[0]?.segmentVOList?.[0]?.arriveTime ?? trainItemVOList?.[0]?.arriveTime
  const meetsHotel = (await marlundRebookTips({ journeyNo, arriveTime })) === '1'
  if (meetsHotel && isRestrictedUser()) {
    // Declining rejects, so neither the store nor the route is touched.
    await Dialog.confirm('机票/火车时间与酒店时间有冲突，是否继续改签？')
  }
  await openList('AlertList', journey)
}
