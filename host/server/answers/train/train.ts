/*
 * Answers train searches and questions about seats and fees, and remembers what each session found
 * last. A search turns the query into a wish, asks the timetable for that day and stores the
 * result, replacing the one before. Seat counts, the fees of a grab and the orders in trainOrder
 * read these finds, so a search in the same session must come first.
 */
import type { Train, TrainTransfer } from '../../../../app/core/records/train'
import type { TrainQuery } from '../../../../app/services/train'
import { Refusal } from '../../refusal'
import { trainAccounts } from '../../world/train/trainAccounts'
import { feesOf, flatFees, trainSales } from '../../world/train/trainSales'
import {
  stopsOf,
  trainsOfDay,
  transfersOfDay,
  type TrainPolicy,
  type TrainWish,
} from '../../world/train/trainTimetable'
import type { World } from '../../world/world'
import type { Answers, Session } from '../answer'

/** What each session found last: orders name trains by their place in it. */
export const foundTrains = new WeakMap<Session, Train[]>()
/**
 * Kept apart from foundTrains, so a search for transfers leaves the direct trains in place. The
 * key is the session object itself, so requests must share that object to see the finds.
 */
export const foundTransfers = new WeakMap<Session, TrainTransfer[]>()

/** A form of the Marlund edition stands in place of its travellers' policy. */
const formPolicy: TrainPolicy = { seatTypeHighspeet: '3', seatTypeSleeper: '6' }

/**
 * A form number sets the query's own policy aside. The date has to be there, as `!` checks nothing
 * at run time.
 */
const wishOf = (query: TrainQuery): TrainWish => ({
  from: query.departureStation ?? '',
  to: query.arriveStation ?? '',
  date: query.departureDate!,
  policy: query.marlundApprovalFormNo ? formPolicy : (query.travelPolicyVO as TrainPolicy | null),
})

function termsOf(world: World) {
  const { trainPurchaseFee, sameWayServiceFee } = flatFees
  return { channel: trainSales(world).channel, trainPurchaseFee, sameWayServiceFee }
}

/**
 * Serves changes as well as purchases, so either search replaces the trains that later indexes
 * refer to.
 */
function searchTrains(query: TrainQuery, world: World, session: Session) {
  const trains = trainsOfDay(wishOf(query))
  foundTrains.set(session, trains)
  // A Set drops repeats and keeps the first order: G, D, G becomes G, D.
  const each = (field: keyof Train) => [...new Set(trains.map((train) => train[field]))]
  return {
    ...termsOf(world),
    ticketModel: trainSales(world).ticketModel,
    canGrabTicket: '1',
    trainVOList: trains,
    trainTypeList: each('trainType'),
    fromStationList: each('fromStation'),
    arriveStationList: each('arriveStation'),
  }
}

const transfersAPage = 5

interface SeatQuestion {
  trainCode: string
  seatType: string
  psgNum: number
}

const feesByPrice = ({ ticketPrice }: { ticketPrice: string | number }) => feesOf(Number(ticketPrice))

export const train: Answers = {
  trainValidateTime: (_fields, world) => !trainSales(world).isNight,

  queryTickets: searchTrains,
  queryChangeTickets: searchTrains,

  /** Each page holds all combinations so far. */
  queryTransferTickets(query: TrainQuery & { transferCurrentPage?: number }, world, session) {
    // Checked before the search, so a refusal keeps the earlier finds. Without a linked account
    // `wants` is undefined and the search goes on.
    const wants = trainAccounts(world).get(session.user.parId)?.wants
    if (wants === 'code') throw new Refusal('YEE_ERROR_905', '12306账号需要短信核验')
    if (wants === 'relink') throw new Refusal('YEE_ERROR_901', '12306账号或密码错误')
    const transfers = transfersOfDay(wishOf(query))
    if (!transfers.length) throw new Refusal('BIZ_TRAIN_LINK_QUERY_NOT_MORE_DATA', '没有更多中转方案')
    // Keeps the full list, not just the part shown, so an index means the same on every page.
    foundTransfers.set(session, transfers)
    // Pages count from 0. With 8 transfers, page 0 shows 5 and answers 'Y', as 5 < 8; page 1
    // reaches 10, shows all 8 and answers 'N'.
    const count = ((query.transferCurrentPage ?? 0) + 1) * transfersAPage
    return {
      ...termsOf(world),
      transferTrainVOList: transfers.slice(0, count),
      canQuery: count < transfers.length ? 'Y' : 'N',
    }
  },

  passingStations: ({ trainCode }: { trainCode: string }) => ({ trainStationInfoList: stopsOf(trainCode) }),

  querytTicketNum({ trainCode, seatType, psgNum }: SeatQuestion, _world, session) {
    const seats = foundTrains.get(session)?.find((one) => one.trainCode === trainCode)?.seatList
    // No earlier search, an unknown train or an unknown seat type all count as 0 seats left.
    const surplusTktNum = Number(seats?.find((seat) => seat.seatType === seatType)?.leftNumber ?? 0)
    return { checkTktNumFlag: surplusTktNum >= psgNum, surplusTktNum }
  },

  queryTrainServiceFee: feesByPrice,
  queryTrainAgentFee: feesByPrice,
  queryTrainGrabFee: () => flatFees.grabFee,
  /** For every price that a grab may come to. */
  queryTrainTktsServiceFee(_fields, _world, session) {
    const seats = (foundTrains.get(session) ?? []).flatMap(({ seatList }) => seatList ?? [])
    // Prices become numbers before the Set, so "553" and "553.0" give one entry; without a search
    // the list is empty.
    return [...new Set(seats.map(({ price }) => Number(price)))].map(feesOf)
  },
}
