/*
 * Gathers what a seat costs beside its ticket price into one fee entry. The queries run one after
 * another with the same company and price, and a rejection in one rejects the whole entry. Which
 * fees apply depends on the working record, so isTicketGrab and selectTicketModel must be written
 * before, as takeSeat does.
 */
import { useLoginStore } from '@/core'
import {
  isFullChannel,
  TicketModel,
  type ChosenTrain,
  type FeeEntry,
  type TrainSeat,
} from '@/core/records/train'
import { required } from '@/core/request/serverCall'
import { amountIn } from '@/data'
import { queryTrainGrabFee } from '@/services/journey'
import { queryTrainAgentFee, queryTrainServiceFee } from '@/services/train'

export const feeQuery = ({ price }: TrainSeat) => ({
  corpCode: useLoginStore().userVO.corpCode,
  ticketPrice: price,
})

/** A fee that applies has an amount, be it 0. */
const feeOf = async (amount: unknown) => amountIn(amount) ?? required<number>(undefined)

/** What one ticket of this seat costs beside its price. */
export async function loadFeeEntry(
  { tickets, isTicketGrab }: ChosenTrain,
  seat: TrainSeat,
): Promise<FeeEntry> {
  const query = feeQuery(seat)
  const service = await queryTrainServiceFee(query)
  const agent = await queryTrainAgentFee(query)
  // The grab fee is asked for only when tickets are grabbed on a full channel; otherwise the 0
  // stands for the answer.
  const grabFee = isTicketGrab && isFullChannel(tickets) ? await queryTrainGrabFee(query) : 0
  // With a sameWayServiceFee of 2 on a full channel, legwork gives 0 and another model gives 2.
  const hasTechService = tickets.selectTicketModel !== TicketModel.legwork && isFullChannel(tickets)
  return {
    hasServiceFee: service?.hasServiceFee,
    serviceFee: service?.hasServiceFee === '1' ? await feeOf(service.serviceFee) : 0,
    agentFee: agent?.hasAgentServiceFee === '1' ? await feeOf(agent.agentServiceFee) : 0,
    grabFee: await feeOf(grabFee),
    techService: hasTechService ? Number(tickets.sameWayServiceFee ?? 0) : 0,
    trainPurchaseFee: Number(tickets.trainPurchaseFee ?? 0),
  }
}
