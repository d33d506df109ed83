import { useRefundStore, useTrainStore } from '@/core'
import { isBusinessBooking, isPrivateBooking } from '@/core/records/booking'
import type { BookingPassenger } from '@/core/records/passenger'
import { isRestrictedUser } from '@/core/stores/login'
import { formatDateYmd } from '@/data'
import type { TrainChangeQuery, TrainQuery } from '@/services/train'
import { requestIds } from '@/services/travellers'

/** For direct trains, transfers and the trains of a change alike. */
export function buildTrainQueryRequest(travellers: BookingPassenger[]): TrainChangeQuery {
  const { trainParams } = useTrainStore()
  const { checkGT, depStation, arriveStation, depDate, changeJourney } = trainParams
  return {
    isSelected: checkGT,
    departureStation: depStation,
    arriveStation,
    departureDate: depDate,
    ...(isBusinessBooking(trainParams) && { travelPolicyVO: travellers[0]?.travelProxy }),
    ...(changeJourney ? changeFields(travellers) : bookingFields(travellers)),
  }
}

function bookingFields(travellers: BookingPassenger[]): TrainQuery {
  const { trainParams } = useTrainStore()
  const { addJourney, isFromMarlundApvOrder, marlundApprovalFormNo } = trainParams
  return {
    parIds: travellers.map(({ parId }) => parId),
    isSelectedPrivateBooking: isPrivateBooking(trainParams),
    isSelectedCostCenter: isBusinessBooking(trainParams),
    mIsAddTrain: Boolean(addJourney),
    ...(isFromMarlundApvOrder && { selectPsgParIdList: requestIds(travellers), marlundApprovalFormNo }),
  }
}

function changeFields(travellers: BookingPassenger[]): TrainChangeQuery {
  const ticket = useRefundStore().alertJourneyVO.trainItemVO ?? {}
  return {
    chgPsgIds: travellers.map(({ parId }) => parId),
    parIds: travellers.map(({ psgParId }) => psgParId),
    journeyNo: ticket.journeyNo,
    corpCode: ticket.corpCode,
    trainCode: ticket.trainCode,
    channel: ticket.channel,
    oldPrice: ticket.price,
    oldArriveStation: ticket.arriveStation,
    // Whatever its name says, the server is given the day of arrival.
    oldDepartureDate: formatDateYmd(ticket.arriveTime),
    trainItemId: ticket.trainItemID,
    trainSegmentId: ticket.trainSegmentId,
    ...(isRestrictedUser() && { selectPsgParIdList: requestIds(travellers, 'psgParId') }),
  }
}
