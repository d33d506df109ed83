/** The order of a chosen car: its counts and prices, its checks, and the way to the journey number. */
import { stopAtFault, useCarStore, useJourneyStore, useLoginStore, usePsgStore, type Need } from '@/core'
import type { OfferedCar, CarParams } from '@/core/records/car'
import { showsRemark } from '@/core/records/passenger'
import { isRefusal, whenTold } from '@/core/request/failure'
import { Dialog } from '@/lib'
import { createCarItem } from '@/services/car'
import { checkOrderContact, checkReachable } from '@/services/rules/booking/contact'
import { hasPolicyReason } from '@/services/rules/booking/cover'
import { contactFields, journeyContactFields } from '@/services/rules/booking/order'
import { placeOrder } from '@/services/rules/booking/placeOrder'
import type { PriceItem } from '@/widgets/booking/prices'
import { breaksPolicy, priceKind } from '../shared/offers'
import { serviceTypeOf } from '../shared/services'

/** A service's record once it has a car. */
export type Ride = CarParams & { carInfo: OfferedCar }

/** Without one the user steps back, since only that address of the service page knows its flight. */
export const needsCar: Need = {
  isMet(route) {
    const { carInfo } = useCarStore().carParams[serviceTypeOf(route)]
    return carInfo && !carInfo.isOrdered
  },
}

export const seatsOf = ({ carType }: OfferedCar) => (carType === '3' ? 7 : 4)

/** The first travellers, one for each car. */
export const carContacts = ({ carCount = 1 }: CarParams) => usePsgStore().selectPsg.slice(0, carCount)

/** For one car. */
export const priceRows = (car: OfferedCar): PriceItem[] => [
  { name: priceKind(car), value: car.amount },
  { name: '管理费', value: car.serviceFee || 0 },
]

/** How far all the cars lie above the policy. */
export const overPolicyAmount = ({ carInfo: { policyPrice }, carCount = 1 }: Ride) =>
  policyPrice ? (policyPrice * carCount).toFixed(2) : 0

async function validateCarOrder(ride: Ride) {
  await stopAtFault([[breaksPolicy(ride.carInfo) && !hasPolicyReason(ride), '请填写违背原因']])
  for (const traveller of carContacts(ride)) await checkReachable(traveller, { emailOptional: true })
  if (!useJourneyStore().journeyVO)
    await checkOrderContact(usePsgStore().defaultContact, { emailOptional: true })
}

/** A journey that is being extended has its contact. */
function contactOf() {
  const journey = useJourneyStore().journeyVO
  const contact = usePsgStore().defaultContact
  const fields = journey ? journeyContactFields(journey) : contactFields(contact)
  return { ...fields, contacttel: fields.contactMobileNo, contactParId: (journey ?? contact)?.parId }
}

function buildCarOrderRequest(ride: Ride): Parameters<typeof createCarItem>[0] {
  const { corpCode, corpId, parInfo: booker, serviceCodeList } = useLoginStore().userVO
  const [{ serviceCodeId, serviceCodeName } = { serviceCodeId: 0, serviceCodeName: 0 }] =
    serviceCodeList ?? []
  const [first] = usePsgStore().selectPsg
  const { carInfo, contraryPolicy, segmentId, pickUP, delivery } = ride
  return {
    corpCode,
    corpId,
    dataFrom: '1',
    serviceCodeId,
    serviceCodeName,
    costCenterInfo: first.costCenter,
    costCenterType: first.costCenterType,
    travelPolicyId: first.travelProxy?.travelPolicyId ?? '',
    apvRuleId: first.apvrule?.apvRuleId ?? '',
    preBookingEmail: booker?.email,
    preBookingMobile: booker?.mobile,
    preBookingName: booker?.parChnName,
    preBookingTel: booker?.mobile,
    privateBookingType: '1',
    productUuid: carInfo.productUuid,
    journeyNo: useJourneyStore().journeyVO?.journeyNo ?? null,
    ...(breaksPolicy(carInfo) && {
      policyPrice: overPolicyAmount(ride),
      contrReason: contraryPolicy?.content || contraryPolicy?.chineseDesc,
    }),
    segmentId,
    pickUP,
    delivery,
    ...contactOf(),
    carPsgVOList: carContacts(ride).map((rider) => ({
      psgName: rider.parChnName,
      mobileNo: rider.mobile,
      isContact: 1,
      psgParId: rider.parId || -1,
      parreMark: (showsRemark(rider) && rider.parreMark) || '',
    })),
  }
}

/** Checks, asks and sends; after a refusal all three again, as often as the user wishes. */
export async function submitCarOrder(ride: Ride): Promise<void> {
  await validateCarOrder(ride)
  const order = buildCarOrderRequest(ride)
  await Dialog.confirm(
    '点击“确定”按钮后，用车订单会立即下单，如果需要取消订单，请尽快操作用车订单单元中的“取消用车订单”，避免产生不必要的损失',
  )
  try {
    await placeOrder(ride.carInfo, () => createCarItem(order))
  } catch (failure) {
    // A lost answer or a success without a number is no refusal: the car may have been ordered.
    if (!isRefusal(failure)) throw failure
    await whenTold(failure)
    const message = failure.envelope.messageDescription
    await Dialog.confirm({ title: '下单失败', message, confirmText: '再次提交' })
    await submitCarOrder(ride)
  }
}
