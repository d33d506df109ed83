import { approvalForms } from '../../world/approval/approvalForms'
import { hotelCityName } from '../../world/hotel/hotels'
import { cityOf } from '../../world/train/trainTimetable'
import { page, type Answers } from '../answer'

interface ControlItem {
  ticketArrival?: string
  /** A city or one of its stations. */
  trainArrival?: string
  hotelDeparture?: string
  unitPrice?: number
}

/** A booking as it is tested against its approval form. */
interface BookingCheck {
  approvalBasicInfoId?: number | string
  approvalControlAirItemList?: ControlItem[]
  approvalControlTrainItem?: ControlItem
  approvalControlHotelItem?: ControlItem
}

export const forms: Answers = {
  psgApproveNumber: ({ approvalBasicInfoIdEq: id }: { approvalBasicInfoIdEq: number | string }, world) =>
    approvalForms(world).find(({ approvalBasicInfoId }) => approvalBasicInfoId === Number(id)),

  /** Type "2" asks for the user's own forms; "3" for those of others, whom only a secretary may book for. */
  queryApvFormPaged(
    filter: {
      type?: string
      approvalMechanismEq?: string
      approvalStateEq?: number | ''
      approvalBasicInfoIdEq?: number | string
      currentPage?: number
      numPerPage?: number
    },
    world,
    { user },
  ) {
    const { type, approvalMechanismEq, approvalStateEq, approvalBasicInfoIdEq } = filter
    const found = approvalForms(world).filter(
      ({ approvalBasicInfoId, approvalMechanism, approvalState, approvalPassengerVOList: [applicant] }) =>
        (!approvalMechanismEq || approvalMechanism === approvalMechanismEq) &&
        (!approvalBasicInfoIdEq || approvalBasicInfoId === Number(approvalBasicInfoIdEq)) &&
        (!approvalStateEq || approvalState === String(approvalStateEq)) &&
        (!type || (applicant.parId === user.parId ? type === '2' : type === '3' && user.userType === '0')),
    )
    return page(found, filter)
  },

  /** A form that is approved during its trip is found by that journey. */
  queryApvFormShow: (
    { applyApprovalFormNoEq, journeyNoEq }: { applyApprovalFormNoEq?: string; journeyNoEq?: number },
    world,
  ) =>
    approvalForms(world).find((form) =>
      journeyNoEq ? form.journeyNo === journeyNoEq : form.applyApprovalFormNo === applyApprovalFormNoEq,
    ),

  /** A booking keeps to the cities and the amount of its form; of several flights the first is tested. */
  approvalItemCheck(booking: BookingCheck, world) {
    const form = approvalForms(world).find(
      ({ approvalBasicInfoId }) => approvalBasicInfoId === Number(booking.approvalBasicInfoId),
    )
    const { approvalControlAirItemList = [], approvalControlTrainItem, approvalControlHotelItem } = booking
    const [item = approvalControlTrainItem ?? approvalControlHotelItem] = approvalControlAirItemList
    if (!form || !item) return { errorMsg: '审批单不存在或已失效' }
    const trainCity = item.trainArrival && cityOf(item.trainArrival)
    const city = item.ticketArrival ?? trainCity ?? hotelCityName(item.hotelDeparture) ?? item.hotelDeparture
    if (city && !form.arriveCities.includes(city)) return { errorMsg: `${city}不在审批单的出差地点内` }
    const limit = form.totalamounntofapproval ?? Infinity
    return { errorMsg: Number(item.unitPrice) > limit ? `超出审批单总额限制${limit}元` : '' }
  },
}
