/** The rules of ticket grabbing. Hours are whole ones: their fraction is dropped. */
import type { ChosenSeats, TrainSeat } from '@/core/records/train'
import { shanghai } from '@/data'
import { departureOf, standingSeatType } from '../shared/trains'

type Grab = Pick<ChosenSeats, 'trainVO' | 'ticketGrabVOList'>

const hour = 3_600_000
const hoursBetween = (start: number, end: number) => Math.trunc((end - start) / hour)

const lastDeparture = ({ trainVO, ticketGrabVOList = [] }: Grab) =>
  Math.max(...[trainVO, ...ticketGrabVOList].map(departureOf))

export const isGrabAllowed = (grab: Grab) => hoursBetween(Date.now(), lastDeparture(grab)) >= 3

/** Grabbing lasts an hour at least, and ends three hours before the last train, as far as both can be had. */
export function deadlineRange(grab: Grab) {
  const now = Date.now()
  const soonest = now + hour
  const limit = lastDeparture(grab) - 3 * hour
  const room = hoursBetween(soonest, limit)
  const lastDeadline = room >= 1 ? limit : soonest
  const text = (moment: number) => shanghai(moment).format('YYYY-MM-DD HH:mm')
  return { earliest: text(room >= 2 ? soonest : now), latest: text(isGrabAllowed(grab) ? lastDeadline : now) }
}

/** Under an approval form the booked train stands in for missing alternatives, in the check and in the order. */
export const alternativesOrBooked = ({ trainVO, ticketGrabVOList }: Grab) =>
  ticketGrabVOList?.length ? ticketGrabVOList : [trainVO]

/** One seat of each other class of the trains, which knows the type of its train. */
export function alternativeSeats({ trainVO, ticketGrabVOList = [] }: Grab, booked: TrainSeat): TrainSeat[] {
  return [...ticketGrabVOList, trainVO]
    .flatMap(({ seatList = [], trainType }) => seatList.map((seat) => ({ trainType, ...seat })))
    .filter(({ seatType }) => seatType !== booked.seatType && seatType !== standingSeatType)
    .filter((seat, index, seats) => seats.findIndex(({ seatType }) => seatType === seat.seatType) === index)
}

export const withBookedSeat = (ticked: TrainSeat[], booked: TrainSeat) =>
  ticked.some(({ seatTypeDes }) => seatTypeDes === booked.seatTypeDes) ? ticked : [...ticked, booked]
