/** What has to hold before the order leaves, in this order. The user is told of the first fault, and the flow ends. */
import { stopAtFault, usePsgStore } from '@/core'
import { isPrivateBooking } from '@/core/records/booking'
import { isPlanPaidAtHotel } from '@/core/records/hotel'
import { isMobileNo, isSlashEnglishName } from '@/data'
import { validateOnlinePayment } from '@/services/privateBooking'
import { checkOrderContact } from '@/services/rules/booking/contact'
import { checkAgainstApprovalForm, checkCover } from '@/services/rules/booking/cover'
import { isArrivalPast } from '@/services/rules/hotel/arrival'
import { guaranteeCard } from '@/services/rules/hotel/guarantee'
import { isInHongKongOrMacao, isSameGuest } from '@/services/rules/hotel/guests'
import { isAggregator } from '@/services/rules/hotel/params'
import { isForceGuaranteed, type Booking } from './booking'
import { isTaken, orderSlots, roomsOf } from './rooms'

type Rules = Parameters<typeof stopAtFault>[0]

export async function validateHotelOrder(booking: Booking) {
  const { params, plan, userVO } = booking
  await stopAtFault([...approvalRuleGate(booking), ...roomRules(booking), ...travellerRules(booking)])
  if (!params.addJourney) await checkOrderContact(booking.contact, { emailOptional: true })
  if (isAggregator(params)) await stopAtFault(guaranteeRules(booking))
  await checkCover(booking)
  await checkHotelApproval(booking)
  if (isPrivateBooking(params) && !isPlanPaidAtHotel(plan)) {
    await validateOnlinePayment({ corpCodeEq: userVO.corpCode, privateBookingFrontTypeEq: '2' })
  }
}

/** The company may want an approval rule of everybody ("2"), or of its own people ("1"). */
function approvalRuleGate({ params, userVO }: Booking): Rules {
  const type = userVO.corpPrefConfig?.apvForceReCheckType
  const [first] = usePsgStore().selectPsg
  const isAsked = type === '2' || (type === '1' && Boolean(first?.parId))
  const isExempt = params.addJourney || isPrivateBooking(params)
  return [[isAsked && !isExempt && !first?.apvrule, '未关联审批规则，关联后重新发起预订！']]
}

function roomRules({ params, travellers }: Booking): Rules {
  const orders = orderSlots(params)
  const placed = roomsOf(params).flatMap(({ slots }) => slots)
  const leftOut = travellers.filter((traveller) => !placed.some((guest) => isSameGuest(guest, traveller)))
  return [
    [!travellers.length, '请选择乘客'],
    [leftOut.length > 0, `${leftOut.map(({ parChnName }) => parChnName).join(',')} 未入住`],
    [roomsOf(params).some(({ slots }) => !isTaken(slots[0])), '房间入住人不能为空'],
    ...orders.map(({ expectTime }, index): Rules[number] => [
      isArrivalPast(params.checkIn, expectTime),
      `${params.separate ? `房间${index + 1} ` : ''}最晚到店时间早于当前时间，请修改`,
    ]),
  ]
}

const travellerRules = ({ params, travellers }: Booking) =>
  travellers.flatMap(({ inHostName, mobile, parChnName }): Rules => [
    [isInHongKongOrMacao(params) && !isSlashEnglishName(inHostName), '预订失败，预订港澳酒店需乘客英文姓名'],
    [!isMobileNo(mobile), `${parChnName} 手机号格式错误`],
  ])

function guaranteeRules(booking: Booking): Rules {
  const { params, plan, userVO } = booking
  return [
    [plan.ratePlanForm.isShowGuarantee && !params.tcGuarantee && !guaranteeCard(params), '请填写担保信息'],
    [
      isForceGuaranteed(booking) && userVO.corpConfigVO?.userForceGuarantee !== '1',
      '此房即订即保，一旦预订不可取消和修改！如需预订，请联系差旅服务商',
    ],
  ]
}

async function checkHotelApproval({ params, approvalForm, travellers }: Booking) {
  if (!approvalForm) return
  const { cityCode } = params.cityInfo
  await checkAgainstApprovalForm(approvalForm, travellers, {
    checkinCity: cityCode,
    approvalControlHotelItem: {
      hotelId: approvalForm.controlItemId ?? null,
      unitPrice: params.totalPrice,
      hotelDeparture: cityCode,
      hotelDepartureDate: params.checkIn,
      hotelLeaveDate: params.checkOut,
      checkinCity: cityCode,
    },
    journeyTime: params.checkIn,
  })
}
