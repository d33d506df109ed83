/*
 * Hands a single traveller over to the Amap ride page. After the checks come the registration, the
 * request for a token with passenger and policy limits, and the opening of the page with that
 * token.
 */
import { stopAtFault, useLoginStore, usePsgStore } from '@/core'
import { gauderCar, gauderCarRegistSign, openRidePage } from '@/services/amap'

const everyRideType = '1,2,3,4,6'

/** Leaves the pages for the map provider's, where the one traveller calls a car. */
export async function handOffToRideHailing() {
  const { parInfo, corpConfigVO } = useLoginStore().userVO
  const travellers = usePsgStore().selectPsg
  const [traveller] = travellers
  // A traveller without a parId goes by the signed-in user's policy.
  const policy = traveller.parId ? traveller.travelProxy : parInfo?.travelProxy
  await stopAtFault([
    [travellers.length !== 1, '最多选择1名旅客'],
    [!traveller.mobile, '请先维护乘车人手机号'],
    [Boolean(policy) && !policy?.amapRideTypes, '请先配置高德用车配置'],
  ])

  await gauderCarRegistSign({})
  const passenger = {
    passengerPhone: traveller.mobile,
    passengerName: traveller.parChnName,
    psgParId: traveller.parId,
  }
  // Without a policy all ride types are allowed; a policy with "1,3" gives [1, 3].
  const token = await gauderCar({
    orderServiceType: corpConfigVO?.amapOrderServiceType,
    // The provider knows the user already.
    ...(String(traveller.parId) !== String(parInfo?.parId) && passenger),
    rideTypes: (policy?.amapRideTypes || everyRideType).split(',').map(Number),
    limitedAmount: policy?.amapLimitedAmount,
  })
  await openRidePage(token)
}
