import { onTestFinished, vi } from 'vitest'
import type { FlightStatus } from '../../side/src/records'

export { followedText, statusReply } from '../side/flights'

/** A silent flight-status SDK on Android. The list fills with what the page asks of it: the name, then the values. */
export function listenAsSdk() {
  const requests: unknown[][] = []
  const note = (...request: unknown[]) => void requests.push(request)
  vi.stubGlobal('jsInterface', { onNativeFunction: note })
  vi.stubGlobal('quillmarsdk', {
    go: (flightNo: string) => note('sdk.go', flightNo),
    goAirport: (code: string) => note('sdk.goAirport', code),
  })
  onTestFinished(() => void vi.unstubAllGlobals())
  return requests
}

export const flightStatus = (fields: FlightStatus = {}): FlightStatus => ({
  pflycode: 'CA1515',
  pdate1: '2013-12-03',
  pstatus: '计划',
  pairport1: 'PEK',
  pairport2: 'SHA',
  deptCityName: '北京',
  destCityName: '上海',
  ...fields,
})
