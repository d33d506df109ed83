import type { FlowEnded } from '@/core/flow'
import type { ApprovalAirItem, ApprovalForm, ApprovalFormFields } from '@/core/records/booking'
import type { WithNulls } from '@/core/records/nulls'
import type { Id } from '@/core/records/person'
import { whenTold } from '@/core/request/failure'
import { maybeCall, pageCall } from '@/core/request/serverCall'
import { stillOnPage } from '@/core/visit'
import type { PageQuery } from './common'

/** A form with its travellers and items; names within an item are joined by ",". */
export type ApprovalFormDetail = WithNulls<DetailFields>

interface DetailFields extends Omit<ApprovalFormFields, 'approvalAirItemVOList' | 'approvalInfoVO'> {
  /** "1" approved before the trip and open to bookings, "2" approved during the trip. */
  approvalMechanism?: string
  /** "1" draft, "2" in approval, "3" passed, "4" rejected. */
  approvalState?: string
  approvalUrgency?: string
  approvalInfoVO?: { travelPurpose?: string; costCenterInfo?: string; journeyDescription?: string }
  totalamounntofapproval?: string | number
  createDate?: string | number
  createtime?: string | number
  journeyEndTime?: string
  journeyNo?: Id
  journeyShowList?: { journeyNo?: Id; journeyState?: string }[]
  corpCode?: string
  approvalPassengerVOList?: {
    passengerName?: string
    parId?: Id
    corpCode?: string
    costCenter?: string
  }[]
  approvalAirItemVOList?: (ApprovalAirItem &
    ApprovalItem & {
      departure?: string
      destination?: string
      highestCabin?: string
      discount?: string | number
    })[]
  approvalTrainItemVOList?: (ApprovalItem & {
    trainItemId?: Id
    departure?: string
    trainDeparture?: string
    destination?: string
    trainArrival?: string
    trainNumber?: string
    seatType?: string
  })[]
  approvalHotelVOList?: (ApprovalItem & {
    hotelId?: Id
    checkinCity?: string
    hotelDeparture?: string
    roomType?: string
  })[]
}

export interface ApprovalItem {
  unitPrice?: string | number
  pasengerNames?: string
}

export interface ApprovalFormQuery extends PageQuery {
  approvalMechanismEq?: string
  /** Empty for all. */
  approvalStateEq?: number | ''
  /** "2" the user's own forms, "3" those the user may book for. */
  type?: string
  showFinishedApproval?: string
  approvalFormStateEq?: number
  approvalBasicInfoIdEq?: Id
}

export const queryApvFormPaged = pageCall<ApprovalFormQuery, DetailFields>('queryApvFormPaged', {
  quiet: true,
  keepNulls: true,
})

export const queryApvFormShow = maybeCall<{ applyApprovalFormNoEq?: string; journeyNoEq?: Id }, DetailFields>(
  'queryApvFormShow',
  { keepNulls: true },
)

/** A booking, with the item of its product, as it is tested against its approval form. */
export interface ApprovalCheck {
  approvalBasicInfoId?: Id
  applyApprovalFormNo?: string
  parVOList: { parId?: Id; chngName?: string; enggName?: string; parreMark?: string }[]
  /** Temporary travellers. */
  psgNameList: (string | undefined)[]
  journeyTime?: string
  arriveCityList?: (string | undefined)[]
  checkinCity?: string
  approvalControlAirItemList?: {
    airItemId?: Id
    ticketDeparture?: string
    ticketArrival?: string
    departureCity?: string
    arriveCity?: string
    departureDate?: string
    unitPrice?: number
    discount?: string | number
    highestCabin?: string
  }[]
  approvalControlHotelItem?: {
    hotelId?: Id | null
    unitPrice?: number
    hotelDeparture?: string
    hotelDepartureDate?: string
    hotelLeaveDate?: string
    checkinCity?: string
  }
  arriveStation?: string
  approvalControlTrainItem?: {
    trainItemId?: Id | null
    unitPrice?: number
    trainDeparture?: string
    trainArrival?: string
    trainNumber?: string | number
    trainDepartureDate?: string
    seatType?: string | number | null
    arriveStation?: string
  }
}

/** A message is a refusal. */
export const approvalItemCheck = maybeCall<ApprovalCheck, { errorMsg?: string }>('approvalItemCheck')

export const psgApproveNumber = maybeCall<
  { approvalBasicInfoIdEq?: Id },
  { externalApprovalNumber?: string }
>('psgApproveNumber')

const findByOtherNo = maybeCall<{ otherApvNo?: string; corpCodeEq?: string }, ApprovalForm>(
  'queyApvInfoByApvNo',
)

/** The form behind another system's approval number; a failure counts as none, once the user has read it. */
export async function queyApvInfoByApvNo(fields: Parameters<typeof findByOtherNo>[0]) {
  try {
    return (await findByOtherNo(fields)) ?? null
  } catch (failure) {
    // However the alert is closed.
    await stillOnPage(whenTold(failure as FlowEnded).catch(() => {}))
    return null
  }
}
