import type { Train, TrainSeat } from '@/core/records/train'
import { standingSeatType, ticketsLeft } from '../shared/trains'

export interface OfferedSeat extends TrainSeat {
  /** Too few tickets are left. */
  isDisable: boolean
}

export const offeredSeats = ({ seatList = [] }: Train, travellers: number): OfferedSeat[] =>
  seatList.map((seat) => ({
    ...seat,
    price: typeof seat.price === 'string' ? seat.price.replace(/\.0$/, '') : seat.price,
    isDisable: ticketsLeft(seat) < Math.max(1, travellers),
  }))

const wholeYuan = ({ price }: TrainSeat) => Math.trunc(Number(price))

/** The cheapest seat that can be had. A standing ticket never pushes a seat aside. */
export function cheapestSeat(seats: OfferedSeat[]): OfferedSeat | undefined {
  const [first, ...others] = seats.filter(({ isDisable }) => !isDisable)
  return others
    .filter(({ seatType }) => seatType !== standingSeatType)
    .reduce((pick, seat) => (wholeYuan(seat) < wholeYuan(pick) ? seat : pick), first)
}
