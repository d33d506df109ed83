/** The latest time of arrival: "18:00", "23:59", "24:00", or "次日 01:00" in the night after the day of the check-in. */
import { shanghai, today } from '@/data'

const nextDay = '次日 '

/** The four digits of the order: "0100". */
export const arrivalDigits = (time = '18:00') => time.replace(nextDay, '').replace(':', '')

/** The same on a clock that runs on after midnight: 2500. */
export const arrivalClock = (time?: string) =>
  Number(arrivalDigits(time)) + (time?.startsWith(nextDay) ? 2400 : 0)

export function isArrivalPast(checkIn: string, time?: string) {
  const clock = arrivalClock(time)
  const minutes = Math.floor(clock / 100) * 60 + (clock % 100)
  return shanghai(checkIn).valueOf() + minutes * 60_000 < Date.now()
}

/** The hour that it is on the day of the check-in; 0 on any other. */
const hourOn = (checkIn: string) => (checkIn === today() ? shanghai().hour() : 0)

export const defaultArrivalTime = (checkIn: string) => `${Math.max(hourOn(checkIn) + 1, 18)}:00`

export function arrivalTimeOptions(checkIn: string) {
  const hour = hourOn(checkIn)
  const first = hour > 12 ? hour + 1 : 12
  const hours = Array.from({ length: 24 - first }, (_, index) => `${first + index}:00`)
  const night = [1, 2, 3, 4, 5, 6].map((nightHour) => `${nextDay}0${nightHour}:00`)
  return hours.length ? [...hours, '23:59', ...night] : night
}
