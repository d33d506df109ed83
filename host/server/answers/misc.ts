/*
 * Keeps reported client errors, newest first, and pages through those within an inclusive time
 * range.
 */
import { errorReports } from '../world/account/errorReports'
import { page, type Answers } from './answer'

/**
 * Reads the text as UTC+8 whatever the server's own zone: "2024-05-01 08:00:00" is midnight UTC.
 * Missing text gives the fallback, which leaves that end of the range open.
 */
const moment = (text: string | undefined, otherwise: number) =>
  text ? Date.parse(`${text.replace(' ', 'T')}+08:00`) : otherwise

export const misc: Answers = {
  saveException(report: Record<string, unknown>, world) {
    // The report is spread last, so a reportTime of its own replaces the server's.
    errorReports(world).unshift({ reportTime: Date.now(), ...report })
  },

  queryException: (
    filter: { reportTimeStart?: string; reportTimeEnd?: string; numPerPage?: number },
    world,
  ) => {
    const from = moment(filter.reportTimeStart, 0)
    const to = moment(filter.reportTimeEnd, Infinity)
    return page(
      errorReports(world).filter(({ reportTime }) => reportTime >= from && reportTime <= to),
      filter,
    )
  },
}
