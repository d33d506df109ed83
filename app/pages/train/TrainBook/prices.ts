import { TicketModel, type ChosenSeats, type FeeEntry, type TrainSeat } from '@/core/records/train'
import { rounded } from '@/data'
import type { PriceItem } from '@/widgets/booking/prices'

/** A grab is paid at its dearest seat, with the fees of that price; what is left over comes back later. */
function grabbed(
  { ticketGrabSeatList = [], trainGrabPlusFeeVOList }: ChosenSeats,
  seat: TrainSeat,
  fee: FeeEntry,
) {
  const price = Math.max(...[seat, ...ticketGrabSeatList].map((one) => Number(one.price)))
  const ofPrice = trainGrabPlusFeeVOList?.find(({ ticketPrice }) => Number(ticketPrice) === price)
  return {
    ...fee,
    price,
    ...(ofPrice?.hasServiceFee === '1' && { serviceFee: Number(ofPrice.serviceFee ?? 0) }),
    ...(ofPrice?.hasAgentServiceFee === '1' && { agentFee: Number(ofPrice.agentServiceFee ?? 0) }),
  }
}

/** What the seats cost above the policy. A cheap seat makes up for a dear one before it, but not for one after it. */
function policyExcess(seats: TrainSeat[]) {
  return seats.reduce((excess, { price, sleeperHighPrice, commonHighPrice, highspeetHighPrice }) => {
    const limit = sleeperHighPrice || commonHighPrice || highspeetHighPrice
    return limit ? Math.max(0, excess + Number(price) - limit) : excess
  }, 0)
}

/** The rows of the footer and the amounts of the order. A restricted user pays neither the platform's nor the agent's fee. */
export function trainPrices(params: ChosenSeats, travellers: number, isRestricted: boolean) {
  const { trainSeatVO: seats, trainPlusFee, isTicketGrab, tickets } = params
  const legs = seats.map((seat, leg) =>
    isTicketGrab
      ? grabbed(params, seat, trainPlusFee[leg])
      : { ...trainPlusFee[leg], price: Number(seat.price) },
  )

  const priceGroups = legs.map(
    ({ price, serviceFee, agentFee, grabFee, techService, trainPurchaseFee }, leg) => {
      const rows: [isShown: unknown, row: PriceItem][] = [
        [true, { name: '成人票', value: price }],
        [true, { name: '管理费', value: serviceFee + agentFee }],
        [isTicketGrab, { name: '抢票费', value: grabFee }],
        [!isRestricted && techService, { name: '技术服务费', value: techService }],
        [
          !isRestricted && tickets.selectTicketModel === TicketModel.legwork,
          { name: `优购预订${trainPurchaseFee}元（代购服务费）`, value: trainPurchaseFee },
        ],
        [legs.length === 2, { name: `第${leg + 1}程总价`, segment: true }],
      ]
      return rows.filter(([isShown]) => isShown).map(([, row]) => row)
    },
  )

  return {
    priceGroups,
    serviceFee: rounded(legs.reduce((total, { serviceFee }) => total + serviceFee, 0)),
    hasServiceFee: legs.some(({ hasServiceFee }) => hasServiceFee === '1'),
    policyPrice: rounded(policyExcess(seats) * travellers),
  }
}
