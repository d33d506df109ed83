/** The order of a train booking. A field that doesn't apply is absent. */
import { remarkField } from '@/core/records/passenger'
import { isFullChannel } from '@/core/records/train'
import { isIdCardType, shanghai } from '@/data'
import type { TrainOrder, TrainPassenger } from '@/services/orders'
import { contactFields, journeyContactFields, ruleFields } from '@/services/rules/booking/order'
import { defaultCertificate } from '@/services/travellers'
import type { Booking } from './booking'
import { alternativesOrBooked } from './grab'

type Fields = Partial<TrainOrder>

/**
 * An unset value counts as no: undefined gives "0".
 */
const flag = (isSet?: boolean) => (isSet ? '1' : '0')

/**
 * Expects at least one traveller, which validateTrainOrder has made sure of before. Groups of
 * fields are spread in under a condition; spreading false or undefined adds nothing, which keeps
 * the fields that don't apply out of the order.
 */
export function buildTrainOrderRequest(booking: Booking): TrainOrder {
  const { params, userVO, travellers, approvalForm } = booking
  const { tickets, bookSelectSeat = [] } = params
  const [first] = travellers
  // The first service code stands for the user; without a list both service fields are undefined.
  const [service] = userVO.serviceCodeList ?? []
  return {
    ticketModel: tickets.selectTicketModel,
    ...seatFields(booking),
    ...ruleFields(first),
    travelPolicyLowestPrice: first.travelProxy?.lowestPrice,
    journeyNo: booking.journey?.journeyNo,
    relatedApprovalNO: approvalForm?.approvalBasicInfoId,
    relatedApprovalUnitNO: approvalForm?.controlItemId,
    ...(booking.showTravelOrder && {
      bizTripSlipId: params.travelOrderId,
      bizTripSlipTrainId: params.travelOrderItemId,
    }),
    ...(booking.needPolicy && policyFields(booking)),
    ...(bookSelectSeat.length > 0 && {
      chooseSeats: bookSelectSeat.join(','),
      isMust: flag(params.executeSeatRule),
    }),
    ...(params.isTicketGrab && grabFields(booking)),
    ...((params.isTicketGrab || booking.offersStanding) && { grabAcceptNoSeat: flag(params.noSeat) }),
    corpCode: userVO.corpCode,
    corpId: userVO.corpId,
    serviceCodeId: service?.serviceCodeId,
    serviceCodeName: service?.serviceCodeName,
    serviceFee: booking.serviceFee,
    hasServiceFee: flag(booking.hasServiceFee),
    ...(isFullChannel(tickets) && { sameWayServiceFee: tickets.sameWayServiceFee ?? 0 }),
    listTrainPsg: buildTrainPassengers(booking),
    ...contactOf(booking),
    marlundApprovalFormNo: params.marlundApprovalFormNo || undefined,
  }
}

/**
 * A transfer names its two seats by index, in the order of the legs, and sends no seat type. A
 * direct train or a grab sends the type beside the indexes. The second seat is read in the
 * transfer branch alone, since otherwise it is undefined.
 */
function seatFields({ isTransfer, params: { trainVO, trainSeatVO } }: Booking): Fields {
  const [first, second] = trainSeatVO
  return isTransfer
    ? {
        trainTransferInfoIndex: trainVO.transferTrainIndex,
        sequenceOneSeatIndex: first.seatIndex,
        sequenceTwoSeatIndex: second.seatIndex,
      }
    : {
        trainSeatType: first.seatType,
        trainInfoIndex: trainVO.trainIndex,
        trainSeatInfoIndex: first.seatIndex,
      }
}

/**
 * The one policy text fills both language fields. An empty content falls through to chineseDesc,
 * because the choice is made with || and not ??.
 */
const policyFields = ({ policyText, policyPrice, params: { contraryPolicy } }: Booking): Fields => ({
  isDenyTravelPolicy: '1',
  contrContentCN: policyText,
  contrContentEN: policyText,
  contrReason: contraryPolicy?.content || contraryPolicy?.chineseDesc,
  policyPrice,
})

/**
 * Used for a grab alone. The seats keep their own train type and fall back to the booked train's
 * when they have none: a seat of type "2" is sent as "0", one of type "3" as "1".
 */
function grabFields({ params, formToCheck }: Booking): Fields {
  const { trainVO, ticketGrabVOList = [], ticketGrabSeatList = [], ticketGrabTime } = params
  // With a form to check, a grab without alternatives sends the index of the booked train, the
  // same train that bestOfGrab showed to the approval check. Without a form the list stays empty.
  const trains = formToCheck ? alternativesOrBooked(params) : ticketGrabVOList
  return {
    grabTrainInfoIndexList: trains.map(({ trainIndex }) => trainIndex),
    grabTrainSeatVOList: ticketGrabSeatList.map(({ seatType, price, trainType = trainVO.trainType }) => ({
      seatType,
      seatTypePrice: price,
      // "0" a high-speed train, "1" any other.
      trainType: ['0', '1', '2'].includes(trainType ?? '') ? '0' : '1',
    })),
    grabTicketFlag: '1',
    grabCloseTime: shanghai(ticketGrabTime).format('YYYY-MM-DD HH:mm:ss'),
  }
}

/**
 * The journey's contact wins when the booking is added to one; this mirrors validateTrainOrder,
 * which skips the contact check in that case.
 */
const contactOf = ({ params, journey, contact }: Booking): Fields =>
  params.addJourney
    ? journeyContactFields(journey)
    : { ...contactFields(contact), contacttel: contact?.mobile, contactParId: contact?.parId }

/**
 * Turns each traveller into a passenger of the order. A traveller without parId is a temporary
 * one: isTempPsg becomes "1", psgParId -1, and a fixed word replaces the employee number.
 */
function buildTrainPassengers({ travellers, userVO }: Booking): TrainPassenger[] {
  // The company name and code are taken once, from the first traveller with a parId, and given to
  // every passenger. A guest followed by an employee thus both carry the employee's company; with
  // guests alone it is the user's own.
  const { corpName, corpCode } = travellers.find(({ parId }) => parId) ?? userVO.parInfo ?? {}
  return travellers.map((traveller) => {
    const { parId, gender, mobile, email, emailLanguage, costCenter, costCenterType, departmentId, itemId } =
      traveller
    const cert = defaultCertificate(traveller) ?? {}
    // The expiry date is left out for identity cards and for type "12". The birthday prefers the
    // certificate and falls back to the traveller's record.
    return {
      certType: cert.type,
      certNo: cert.certNO,
      ...(!isIdCardType(cert.type) && cert.type !== '12' && { expireDate: cert.expiryDate }),
      holderNationality: cert.nation,
      gender,
      birthday: cert.birthDate || traveller.birthday,
      mobile,
      psgNameEn: traveller.parEngName ?? '',
      psgName: traveller.parChnName ?? '',
      email,
      emailLanguage,
      costCenter,
      costCenterType,
      departmentId,
      itemId,
      ...remarkField(traveller),
      isTempPsg: flag(!parId),
      employeeNo: parId ? traveller.employeeNo : '临客',
      corpId: userVO.corpId,
      corpName,
      corpCode,
      passengerType: '1',
      psgParId: parId || -1,
    }
  })
}
