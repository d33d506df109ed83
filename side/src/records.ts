/** What the flight-status SDK hands to the pages, always as JSON texts. */

type Texts<Name extends string> = { [Member in Name]?: string | null }

/** One flight on one day. A "1" in a name is the departure, a "2" the arrival; a time is "HH:mm", "--" or nothing. */
export type FlightStatus = Texts<
  | 'pflycode'
  | 'airlineChnName'
  | 'pdate1'
  | 'pstatus'
  | 'offTimeDesc'
  | 'ckiStatus'
  | 'deptCityName'
  | 'destCityName'
  | 'deptAirportChnName'
  | 'destAirportChnName'
  // The estimated departure and arrival.
  | 'ptd'
  | 'pta'
  | 'pgate1'
  | 'ckiCounter'
  | 'baggageTurn'
  | 'ontime'
  | 'preflightstatus'
  | 'preflightno'
  | 'deptraffic'
  | 'arrtraffic'
  | 'planetype'
  | 'planeage'
  | `${'pairport' | 'pcity' | 'aliasName' | 'pplantime' | 'prealtime' | 'pterminal' | 'pdesc' | 'ptemp'}${1 | 2}`
>

export interface StatusReply {
  pflystatus?: FlightStatus[] | null
}

/** One page of a search between two cities. */
export interface ResultPage {
  page: number | string
  /** The number of pages, not their size. */
  pageSize: number | string
  pcont?: FlightStatus[] | null
}

/** Here the two cities are airport codes. */
export type FollowedFlight = Texts<'pdate1' | 'pflycode' | 'pcity1' | 'pcity2'>

export type JsonText = string | null | undefined

/** Nothing for an empty text; throws on one that isn't JSON. */
export const readRecord = <Given>(text: JsonText): Given | undefined =>
  (text ? JSON.parse(text) : null) ?? undefined

export const readFlights = (statusReply: JsonText) => readRecord<StatusReply>(statusReply)?.pflystatus ?? []

/** Whether the list has this flight, between the same airports, on one of the dates. */
export const isFollowed = (flight: FlightStatus, list: FollowedFlight[], dates: FlightStatus['pdate1'][]) =>
  list.some(
    ({ pflycode, pcity1, pcity2, pdate1 }) =>
      pflycode === flight.pflycode &&
      pcity1 === flight.pairport1 &&
      pcity2 === flight.pairport2 &&
      dates.includes(pdate1),
  )
