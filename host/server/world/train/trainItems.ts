/** What a train of the timetable becomes in a journey. */
import type { Train, TrainSeat } from '../../../../app/core/records/train'
import type { TrainOrder } from '../../../../app/services/orders'
import { at, dateText } from '../clock'
import { company } from '../company'
import type { Item } from '../order/journeyRecord'
import { createJourney, moveJourney, trainItem } from '../order/journeys'
import type { Person } from '../people'
import { feesOf, flatFees, trainSales } from './trainSales'
import { arrivalOf, departureOf, trainsOfDay } from './trainTimetable'
import type { World } from '../world'

/**
 * The seat should come from the train's own `seatList`, because its price holds for the stretch
 * between that train's two stations.
 */
export interface Ride {
  train: Train
  seat: TrainSeat
}

/** A train as a journey's records describe it. */
export const trainFields = (train: Train) => ({
  trainCode: train.trainCode,
  trainCodeType: train.trainType,
  startStation: train.startStation,
  endStation: train.endStation,
  fromStation: train.fromStation,
  arriveStation: train.arriveStation,
  fromTime: departureOf(train),
  arriveTime: arrivalOf(train),
  costTime: train.costTime,
  costDayNum: train.costDays,
})

/** One ride is a direct train, two are a transfer. `chooseSeats` gives the travellers their letters. */
export function bookedTrain(
  world: World,
  travellers: Person[],
  rides: Ride[],
  { ticketModel = '1', chooseSeats }: Pick<TrainOrder, 'ticketModel' | 'chooseSeats'> = {},
): Item {
  // The seat's price is text and becomes a number before the fees are worked out: "553.5" gives a
  // service fee of 5, and above 800 it would be 10. Model "0" pays the purchase fee of 20, any
  // other the fee of 2. A direct train gets no segment number.
  const legs = rides.map(({ train, seat }, index) => {
    const { ticketPrice: price, ...fees } = feesOf(Number(seat.price))
    return {
      ...trainFields(train),
      ...fees,
      ...(rides.length > 1 && { trainSegmentId: world.nextNumber(), sequenceNo: index + 1 }),
      seatType: seat.seatType,
      price,
      grabTicketFlag: '0',
      sameWayServiceFee: ticketModel === '0' ? 0 : flatFees.sameWayServiceFee,
      trainPurchaseFee: ticketModel === '0' ? flatFees.trainPurchaseFee : 0,
    }
  })
  // `trainItem` is called for the order's frame and one holder for each traveller; the blank train
  // data is replaced by the first leg below.
  const blank = { train: '', from: '', to: '', day: 0, leaves: '00:00', arrives: '00:00' }
  const item = trainItem(world, travellers, blank, 0)
  // Holders are matched to travellers by position. The letter is the second character of each
  // choice, so "1A,1C" gives seats 12A and 13C, and a missing choice gives F. Someone without a
  // positive `parId` gets a fresh number.
  const holders = (item.passengerVOList as Item[]).map((holder, index) => ({
    ...holder,
    passengerId: travellers[index].parId > 0 ? travellers[index].parId : world.nextNumber(),
    trainSeatNo: `${12 + index}${chooseSeats?.split(',')[index]?.[1] ?? 'F'}`,
    trainBCStatus: '0',
  }))
  // The first leg overwrites the blank item, and a transfer then overwrites arrival, duration and
  // price. Its duration runs from first departure to last arrival, waiting included. No leg after
  // the second is read for these, so pass two rides at most. Each holder gets a ticket for each
  // leg, with the same seat on both.
  return {
    ...item,
    ...legs[0],
    corpCode: company.corpCode,
    channel: trainSales(world).channel,
    ticketModel,
    ...(legs.length > 1 && {
      trainTransfer: '1',
      trainSegmentVOList: legs,
      arriveStation: legs[1].arriveStation,
      arriveTime: legs[1].arriveTime,
      costTime: (legs[1].arriveTime - legs[0].fromTime) / 60_000,
      price: legs[0].price + legs[1].price,
    }),
    passengerVOList: legs.flatMap(({ trainSegmentId, seatType, price }, index) =>
      holders.map((holder) => ({
        ...holder,
        trainSegmentId,
        trainSequenceNo: index + 1,
        trainSeatType: seatType,
        trainPrice: price,
      })),
    ),
  }
}

export const changeableJourneyNo = 2_601_200_001

/** 张伟's issued ticket to Shanghai next week, which the shell offers to change. */
export function addTrainJourneys(world: World) {
  const [booker] = world.users
  const travellers = world.people.filter(({ parId }) => parId === booker.parId)
  // Trains come in timetable order, so this is G1 at 07:00, and its first seat is second class at
  // 553.5. A week ahead, it can't be dropped as already leaving.
  const [train] = trainsOfDay({ from: '北京', to: '上海', date: dateText(at(7)) })
  const item = bookedTrain(world, travellers, [{ train, seat: train.seatList![0] }])
  // The same number stands on the journey and on its train item, so both must change together.
  const journey = createJourney(world, {
    booker,
    travellers,
    items: {
      trainItemVOList: [
        { ...item, journeyNo: changeableJourneyNo, orderStatus: '2', outTicketBillNO: 'E260120001' },
      ],
    },
    createtime: at(-12, '15:20'),
    journeyNo: changeableJourneyNo,
  })
  moveJourney(moveJourney(journey, 'submit'), 'issue')
}
