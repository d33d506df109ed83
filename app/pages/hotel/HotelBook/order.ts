/** The request that creates the hotel item. */
import { useJourneyStore } from '@/core'
import { isPlanPaidAtHotel, isPrepaidPlan, type GuaranteeCard } from '@/core/records/hotel'
import type { WithNulls } from '@/core/records/nulls'
import { remarkField } from '@/core/records/passenger'
import { pick } from '@/core/records/pick'
import type { HotelOrder, HotelOrderGuest } from '@/services/orders'
import { ruleFields } from '@/services/rules/booking/order'
import { arrivalDigits } from '@/services/rules/hotel/arrival'
import { guaranteeCard } from '@/services/rules/hotel/guarantee'
import { isAggregator } from '@/services/rules/hotel/params'
import { breaksPolicy } from '@/services/rules/hotel/roomTexts'
import { defaultCertificate } from '@/services/travellers'
import type { Booking } from './booking'
import { hotelOverStandardAmount, hotelPolicyReasons } from './prices'
import { isTaken, roomsOf } from './rooms'

/** `paymentMode` says how a prepaid room is paid: "A" from the agency's balance, "M" by hand. */
export function buildHotelOrderRequest(booking: Booking, paymentMode: 'A' | 'M'): WithNulls<HotelOrder> {
  const {
    params,
    plan,
    userVO,
    travellers: [first],
  } = booking
  const hotel = params.singleHotelVO ?? {}
  const [service] = userVO.serviceCodeList ?? []
  const guests = buildHotelGuests(booking)
  return {
    guests,
    ...ruleFields(first),
    companyId: userVO.corpCode,
    companyName: userVO.corpVO?.chnName,
    corpId: userVO.corpId,
    serviceCodeId: service?.serviceCodeId,
    serviceCodeName: service?.serviceCodeName,
    ...contactFields(booking),
    strokeNumber: useJourneyStore().journeyVO?.journeyNo,
    article: 'PRICE',
    clientSource: 'XAPP',
    hotelSource: params.hotelType,
    hotelCity: params.cityInfo.cityCode,
    roomNumber: params.roomCount,
    checkInDate: params.checkIn,
    checkOutDate: params.checkOut,
    hotelAmenities: hotel.hotelAmenities,
    payment: hotelPaymentCode(booking),
    paymentMode: isPlanPaidAtHotel(plan) ? '' : paymentMode,
    travelPrice: params.rateLimited,
    hotelCode: hotel.hotelCode || hotel.hotelId,
    countryCode: plan.selectCountryCode?.code,
    specAuth: plan.specAuth || '0',
    specType: plan.specType,
    roomTypeCode: plan.roomTypeCode || '',
    vendorCode: plan.vendorCode || '1',
    rateplancode: plan.rateplancode || '1',
    rateplanname: plan.rateplanname,
    invoiceMode: plan.invoiceMode,
    hotelUuid: hotel.hotelUuid,
    tripPurpose: '',
    supplierId: 1,
    ...guaranteeFields(booking),
    ...coverFields(booking),
    ...(booking.needPolicy && breachFields(booking)),
    roomPrices: guests.map(() => ({
      roomnum: params.roomCount,
      enddate: params.checkOut,
      startdate: params.checkIn,
      ...pick(plan, ['rateplancode', 'vendorCode', 'vendorName', 'roomtypecode']),
    })),
    ...(isAggregator(params)
      ? { shouldSeparateOrder: params.separate ? '1' : '0' }
      : { enterpriseRoomTypeVO: ownRoomFields(booking) }),
    earlyArriveTime: guests[0]?.lateArriveTime,
    lateArriveTime: guests[0]?.lateArriveTime,
  }
}

function buildHotelGuests({ params, plan, userVO }: Booking) {
  return roomsOf(params).flatMap(({ slots, order: { expectTime, requirement } }, room) =>
    slots.filter(isTaken).map((guest): WithNulls<HotelOrderGuest> => {
      const certificate = defaultCertificate(guest)
      return {
        isGuarantee: plan.ratePlanForm.isShowGuarantee ? '1' : '0',
        guaranteeType: plan.policies2?.guaranteeRule?.guaranteeType,
        cancelHotelPolicy: plan.policies2?.cancelRule?.description,
        certType: certificate?.type,
        certNo: certificate?.certNO,
        expireDate: certificate?.expiryDate,
        apvrule: guest.apvrule,
        corpId: userVO.corpId,
        companyName: guest.corpName,
        corpCode: guest.corpCode,
        guestmobile: guest.mobile,
        guestname: guest.parChnName,
        inHostName: guest.inHostName || guest.parChnName,
        psgParId: guest.parId,
        parId: guest.parId,
        email: guest.email,
        costCenterInfo: guest.costCenter,
        ...pick(guest, ['costCenterType', 'departmentId', 'itemId']),
        ...remarkField(guest),
        isTempPsg: guest.parId ? '0' : '1',
        employeeNo: guest.parId ? guest.employeeNo : '临客',
        isCheckInPerson: guest === slots[0] ? '1' : '0',
        roomSerialNumber: room + 1,
        lateArriveTime: arrivalDigits(expectTime),
        specialRequestFormat: requirement && Object.assign({}, ...requirement.map(({ value }) => value)),
      }
    }),
  )
}

/** A journey that is extended has its contact already. */
function contactFields({ params, contact }: Booking) {
  const journey = params.addJourney ? (useJourneyStore().journeyVO ?? {}) : undefined
  const name = journey ? journey.contactName : contact?.parChnName
  const mobile = journey ? journey.contactMobile || journey.contactTel : contact?.mobile
  return {
    guestContact: {
      contactemail: journey ? journey.bookerEmail : contact?.email,
      contactmobile: mobile,
      contactname: name,
      contacttel: mobile,
    },
    preBookingEmail: journey ? journey.contactEmail : contact?.email,
    preBookingName: name,
    preBookingTel: mobile,
    preBookingMobile: mobile,
  }
}

function hotelPaymentCode({ params, plan }: Booking) {
  const isPrepaid = isAggregator(params)
    ? isPrepaidPlan(plan)
    : plan.enterpriseRoomTypePO?.paymentType !== '0'
  return isPrepaid ? 'PAYMENT_ADVANCED' : 'PAYMENT_COUNTER'
}

function guaranteeFields({ params, plan }: Booking) {
  if (!plan.ratePlanForm.isShowGuarantee) return { guarantee: '0' as const }
  const card = params.tcGuarantee ? undefined : guaranteeCard(params)
  return {
    guarantee: '1' as const,
    guaranteeType: plan.policies2?.guaranteeRule?.guaranteeType,
    hotelCreditCardInfo: card && cardFields(card),
  }
}

const cardFields = (card: GuaranteeCard) => ({
  cvv2: card.cvv,
  cardCode: card.cardCompanyCode,
  cardNum: card.cardNumber,
  expireDate: card.validTimeFlag,
  idNum: card.idNumber,
  idType: card.idCode,
  ownerName: card.cardName,
  tel: card.phone,
  cardType: card.cardClassFlag,
})

const coverFields = ({ params, approvalForm, showTravelOrder }: Booking) => ({
  relatedApprovalNO: approvalForm?.approvalBasicInfoId,
  relatedApprovalUnitNO: approvalForm?.controlItemId,
  ...(showTravelOrder && {
    bizTripSlipId: params.travelOrderId,
    bizTripSlipHotelId: params.travelOrderItemId,
  }),
  marlundApprovalFormNo: params.marlundApprovalFormNo,
})

/** Separate orders name the excess of one room, as a text. */
function breachFields(booking: Booking) {
  const { contraryPolicy, separate, roomCount } = booking.params
  const excess = hotelOverStandardAmount(booking)
  return {
    isDenyTravelPolicy: '0' as const,
    denyTravelPolicyReason: contraryPolicy?.content || contraryPolicy?.chineseDesc,
    policyPrice: separate ? (excess / roomCount).toFixed(2) : excess,
  }
}

const ownRoomFields = (booking: Booking) => ({
  ...pick(booking.plan, [
    'roomtypeId',
    'hasServiceFee',
    'serviceFee',
    'hasAgentServiceFee',
    'contrpolicy',
    'agentServiceFee',
  ]),
  ...(breaksPolicy(booking.plan) && { contraryPolicy: hotelPolicyReasons(booking).join(',') }),
})
