/** From a tap on a seat class to the booking form. Whatever refuses, or is declined, ends the flow. */
import { FlowEnded, stopWithAlert, useLoginStore, usePsgStore, useRefundStore } from '@/core'
import { TicketModel, type ChosenTrain, type TrainSeat } from '@/core/records/train'
import { Dialog } from '@/lib'
import { trainLegworkBookingNotice } from '@/services/codes/trainNotices'
import { querytTicketNum } from '@/services/journey'
import { checkTrainTimeValid } from '@/services/rules/train/hours'
import { queryTrainTktsServiceFee } from '@/services/train'
import { feeQuery, loadFeeEntry } from '../shared/fees'
import { journeyTicketModel, ticketsLeft } from '../shared/trains'

export type ChosenModel = typeof TicketModel.legwork | typeof TicketModel.ownAccount

const travellerCount = () => usePsgStore().selectPsg.length

/** A journey's trains, and a ticket and its change, are all bought the same way. "2" leaves the choice to the user. */
export function modelInForce({ changeJourney, tickets }: ChosenTrain) {
  const oldTicket = changeJourney && useRefundStore().alertJourneyVO.trainItemVO
  return journeyTicketModel() ?? (oldTicket ? oldTicket.ticketModel || '1' : tickets.ticketModel)
}

/** The agent can't wait for tickets. */
export const isBeyondAgent = (seat: TrainSeat) => ticketsLeft(seat) < Math.max(1, travellerCount())

async function guardChoice(params: ChosenTrain, seat: TrainSeat, model: ChosenModel) {
  const { addJourney, changeJourney, tickets } = params
  if (model === TicketModel.legwork && isBeyondAgent(seat)) throw new FlowEnded()
  if (
    addJourney &&
    tickets.ticketModel !== TicketModel.either &&
    modelInForce(params) !== tickets.ticketModel
  ) {
    await stopWithAlert('火车票预订模式已变更，请重新选择预订模式或联系代理修改配置。')
  }
  if (model === TicketModel.legwork && !changeJourney) {
    await Dialog.confirm({
      message: trainLegworkBookingNotice(tickets.trainPurchaseFee ?? 0),
      confirmText: '确认接受',
      cancelText: '不接受',
    })
  }
}

/** Asks how many tickets there are now. True: too few, and the user wants them grabbed. */
async function checkTicketCount(params: ChosenTrain, seat: TrainSeat, model: ChosenModel) {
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
export async function takeSeat(params: ChosenTrain, seat: TrainSeat, model: ChosenModel) {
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
