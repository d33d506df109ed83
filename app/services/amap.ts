import { stopWithAlert } from '@/core/flow'
import type { Id } from '@/core/records/person'
import { requiredCall, voidCall } from '@/core/request/serverCall'
import { settings } from '@/settings'

interface RideRequest {
  orderServiceType?: string
  passengerPhone?: string
  passengerName?: string
  psgParId?: Id
  rideTypes?: number[]
  limitedAmount?: number | string
}

/** Fails unless the user may call a car through the map provider. */
export const gauderCarRegistSign = voidCall<object>('gauderCarRegistSign')
/** The token that opens the map provider's car pages. */
export const gauderCar = requiredCall<RideRequest, string>('gauderCar')

/** Leaves for the provider's car pages; with an order's number, for that ride. */
export async function openRidePage(token: string, orderNo?: string) {
  // Without a host the address would lead, with the token, to a host called "korhalt".
  if (!settings.rideHost) await stopWithAlert('请先配置高德用车地址')
  const ride = orderNo === undefined ? '' : `#/going?amapOrderId=${encodeURIComponent(orderNo)}`
  location.href = `https://${settings.rideHost}/korhalt?token=${encodeURIComponent(token)}${ride}`
}
