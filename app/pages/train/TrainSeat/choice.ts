/** From a tap on a seat class to the booking form. Whatever refuses, or is declined, ends the flow. */
import { FlowEnded, stopWithAlert, useLoginStore, usePsgStore, useRefundStore } from '@/core'
import type { ChosenTrain, TrainSeat } from '@/core/records/train'
import { Dialog } from '@/lib'
import { trainLegworkBookingNotice } from '@/services/codes/trainNotices'
import { querytTicketNum } from '@/services/journey'
import { checkTrainTimeValid } from '@/services/rules/train/hours'
import { queryTrainTktsServiceFee } from '@/services/train'
import { feeQuery, loadFeeEntry } from '../shared/fees'
import { journeyTicketModel, ticketsLeft } from '../shared/trains'

/** "0" the agent buys the ticket, "1" the traveller's own account does. */
export type TicketModel = '0' | '1'

const travellerCount = () => usePsgStore().selectPsg.length

/** A journey's trains, and a ticket and its change, are all bought the same way. "2" leaves the choice to the user. */
export function modelInForce({ changeJourney, tickets }: ChosenTrain) {
  const oldTicket = changeJourney && useRefundStore().alertJourneyVO.trainItemVO
  return journeyTicketModel() ?? (oldTicket ? oldTicket.ticketModel || '1' : tickets.ticketModel)
}

/** The agent can't wait for tickets. */
export const isBeyondAgent = (seat: TrainSeat) => ticketsLeft(seat) < Math.max(1, travellerCount())

async function guardChoice(params: ChosenTrain, seat: TrainSeat, model: TicketModel) {
  const { addJourney, changeJourney, tickets } = params
  if (model === '0' && isBeyondAgent(seat)) throw new FlowEnded()
  if (addJourney && tickets.ticketModel !== '2' && modelInForce(params) !== tickets.ticketModel) {
    await stopWithAlert('火车票预订模式已变更，请重新选择预订模式或联系代理修改配置。')
  }
  if (model === '0' && !changeJourney) {
    await Dialog.confirm({
      message: trainLegworkBookingNotice(tickets.trainPurchaseFee ?? 0),
      confirmText: '确认接受',
      cancelText: '不接受',
    })
  }
}

/** Asks how many tickets there are now. True: too few, and the user wants them grabbed. */
async function checkTicketCount(params: ChosenTrain, seat: TrainSeat, model: TicketModel) {
  const { trainVO, tickets, depDate, changeJourney } = params
  const { checkTktNumFlag, surplusTktNum = 0 } = await querytTicketNum({
    arriveStation: trainVO.arriveStation,
    corpCode: useLoginStore().userVO.corpCode,
    fromStation: trainVO.fromStation,
    seatType: seat.seatType,
    trainCode: trainVO.trainCode,
    travelTime: depDate,
    psgNum: travellerCount(),
    channel: tickets.channel,
  })

  /** Who declines stays on the page, and sees the new count. */
  async function ask(question: Parameters<typeof Dialog.choose>[0]) {
    if (await Dialog.choose(question)) return
    seat.leftNumber = surplusTktNum
    throw new FlowEnded()
  }

  if (checkTktNumFlag && surplusTktNum >= travellerCount()) {
    if (!changeJourney && !ticketsLeft(seat)) await ask('该车现在有票，是否需要直接预订?')
    return false
  }
  if (changeJourney || model === '0' || tickets.canGrabTicket !== '1')
    await stopWithAlert('您所预订的车票余票不足')
  await ask({
    message: '您所预订的车票余票不足，是否需要抢票?',
    confirmText: '立即抢票',
    cancelText: '我再看看',
  })
  return true
}

/** Checks the choice and writes it into the working record. */
export async function takeSeat(params: ChosenTrain, seat: TrainSeat, model: TicketModel) {
  await guardChoice(params, seat, model)
  await checkTrainTimeValid()
  params.trainSeatVO = [seat]
  // These were the fees of the seat before.
  delete params.trainPlusFee
  params.isTicketGrab = await checkTicketCount(params, seat, model)
  params.tickets.selectTicketModel = model
}

/** Adds what the booking form needs beside the seat. */
export async function prepareBooking(params: ChosenTrain, seat: TrainSeat) {
  if (params.isTicketGrab) {
    params.ticketGrabSeatList = [seat]
    params.ticketGrabVOList = []
    params.ticketGrabTime = ''
    params.trainGrabPlusFeeVOList = await queryTrainTktsServiceFee(feeQuery(seat))
  }
  params.trainPlusFee = [await loadFeeEntry(params, seat)]
}
