/** What a car item says, and what the traveller can do with it. */
import { isBookedByOthers, JourState, type CarItem, type JourneyVO } from '@/core/records/journey'
import { sstPhone, twoDecimals } from '@/data'
import { Dialog } from '@/lib'
import { gauderCar, openRidePage } from '@/services/amap'
import { carItemDel, updateOrderCarStatus } from '@/services/car'
import { bookedCarClassName, carSupplierName } from '@/services/codes/car'
import { carOrderTypeText } from '@/services/codes/order'
import type { Fact } from '@/services/rules/order/detail/common'
import { isInPlanning } from '@/services/rules/order/items'
import { cancelCarOrder, isCarCancellable } from '@/services/rules/order/operations'

/**
 * Gives the start alone, start and destination, or 其他 for a missing or unknown type. String() lets
 * a numeric type such as 1 match the codes too.
 */
export function carRoute({ serviceType = '', startPosAddress = '', endPosAddress = '' }: CarItem) {
  if (['BR', 'ZR'].includes(serviceType)) return startPosAddress
  const hasDestination = ['JJ', 'SJ', 'JS', 'YY', '1', '2', '3', '4'].includes(String(serviceType))
  return hasDestination ? `${startPosAddress}-${endPosAddress}` : '其他'
}

export function carFacts({ passengerVOList = [], ...car }: CarItem): Fact[] {
  // One line for each contact, as name and phone with a space between.
  const contacts = passengerVOList
    .filter(({ isContact }) => isContact === '1')
    .map(({ psgName, mobile }) => [psgName, sstPhone(mobile)].join(' '))
  // Without a driver's name the driver fact gets false, even if a phone or plate number is there.
  return [
    ['用车平台：', carSupplierName(car.vendorCode)],
    ['用车服务：', carOrderTypeText(car.serviceType)],
    ['用车类型：', `${bookedCarClassName(car.vehicleClass)} x 1, 共1辆`],
    ['用车联系人：', contacts.join('\n')],
    ['司机信息：', Boolean(car.driverName) && [car.driverName, car.driverTel, car.vehicleNumber].join(' ')],
    ['用车费用：', `￥${twoDecimals(car.price)}`],
    ['管理费：', `￥${twoDecimals(car.serviceFee)}`],
  ]
}

export interface CarAction {
  label: string
  /** Gives what the traveller is told when the journey has changed. */
  run(car: CarItem): Promise<string | void>
}

const viewRide: CarAction = {
  label: '查看详情',
  run: async ({ orderNo = '' }) => openRidePage(await gauderCar({}), orderNo),
}

const remove: CarAction = {
  label: '删除',
  // If the confirmation rejects, nothing is sent and no success text is given; the text comes only
  // after the server call has ended.
  async run({ carItemId }) {
    await Dialog.confirm('是否确认用车单元删除？')
    await carItemDel(carItemId!)
    return '删除成功!'
  },
}

const applyToCancel: CarAction = {
  label: '申请取消',
  // The request spells the field caritemId, hence the renaming; carItemId would go out under
  // another key.
  async run({ journeyNo, carItemId: caritemId }) {
    await Dialog.confirm('是否确认申请取消用车单元？')
    await updateOrderCarStatus({ journeyNo, caritemId, orderOperation: 'CAN' })
    return '申请取消已提交成功!'
  },
}

const cancel: CarAction = {
  label: '取消用车订单',
  async run(car) {
    // Opens no dialog itself, unlike the two actions above, and hands over the number formatter as
    // a function.
    await cancelCarOrder(car, twoDecimals)
    return '取消申请已提交成功!'
  },
}

/** A car offers one action at most. The agency's own cars are deleted while the journey is being planned. */
export function carActionOf(car: CarItem, journey: JourneyVO) {
  // Comes first, so these rides can be viewed whoever booked the journey and whatever its state.
  if (car.platformType === '3') return viewRide
  // A journey booked by others offers nothing before it is booked; after that its cars go through
  // the same checks as the rest.
  if (isBookedByOthers(journey) && journey.jourState !== JourState.booked) return undefined
  const isAgencyCar = car.vendorCode === 'QV'
  // Has to precede the check for cancelling: a reserved QV car in planning is deleted, not
  // cancelled. In later states the same car can at most be applied for, while other suppliers'
  // cars are cancelled directly.
  if (isAgencyCar && car.resStatus === 'RES' && isInPlanning(journey)) return remove
  if (!isCarCancellable(car, journey)) return undefined
  return isAgencyCar ? applyToCancel : cancel
}
