/*
 * Holds the error reports as a subject of the world, starting with three samples dated at(0), one
 * hour and two hours before it, the newest first.
 */
import { at } from '../clock'
import { subject } from '../world'

interface ErrorReport {
  reportTime: number
  deviceCorp?: string
  appVersion?: string
  exceptionDesc?: string
}

export const errorReports = subject((): ErrorReport[] =>
  [
    { deviceCorp: 'Apple', exceptionDesc: 'TypeError: undefined is not an object' },
    { deviceCorp: 'HUAWEI', exceptionDesc: 'ReferenceError: plan is not defined' },
    { deviceCorp: 'H5', exceptionDesc: 'ChunkLoadError: Loading chunk 12 failed' },
  ].map((report, hours) => ({ reportTime: at(0) - hours * 3_600_000, appVersion: '7.46.2', ...report })),
)
