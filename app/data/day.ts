import dayjs from 'dayjs'
import timezone from 'dayjs/plugin/timezone'
import utc from 'dayjs/plugin/utc'

dayjs.extend(utc)
dayjs.extend(timezone)
dayjs.tz.setDefault('Asia/Shanghai')

export { dayjs }

/**
 * A text, read on the clock of Asia/Shanghai, or a moment (now when absent), shown on that clock. `dayjs.tz(text)` alone
 * is an hour off on a device whose own clock changes that day.
 */
export const shanghai = (value?: Date | number | string) =>
  dayjs(typeof value === 'string' ? dayjs.tz(value).valueOf() : value).tz()
