export const hour = 3_600_000
export const day = 24 * hour
/** The company lives in UTC+8, wherever this runs. */
const zone = 8 * hour

/** `at(2, '08:30')` is half past eight on the day after tomorrow, in milliseconds. */
export function at(days: number, time = '00:00') {
  const [hours, minutes] = time.split(':').map(Number)
  const midnight = Math.floor((Date.now() + zone) / day) * day - zone
  return midnight + days * day + hours * hour + minutes * 60_000
}

/** "YYYY-MM-DD" of a moment. */
export const dateText = (moment: number) => new Date(moment + zone).toISOString().slice(0, 10)

/** "HH:mm" of a moment. */
export const timeText = (moment: number) => new Date(moment + zone).toISOString().slice(11, 16)

/** The milliseconds of a date and a time on the company's clock. */
export const moment = (date: string, time: string) => Date.parse(`${date}T${time}+08:00`)
