import type { Id } from '@/core/records/person'
import { maybeCall, pageCall } from '@/core/request/serverCall'

interface PartnerRequest {
  userId?: Id
  /** "1" check-in, "2" flight status. */
  type: '1' | '2'
  name?: string
  mobile?: string
  certNo?: string
  /** "0" the resident identity card, "1" a passport, "2" any other. */
  certType: '0' | '1' | '2'
  numPerPage?: number
  tktInfo?: { ticketNum?: string; flightNo: string; deptDate: string; mobile?: string }[]
}

/** A ticket not yet flown. */
export interface OpenTicket {
  ticktNo?: string
  airlineCode?: string
  fltNo?: string
  /** "YYYY-MM-DD HH:mm". */
  takeoffTime?: string
  mobile?: string
}

export const getOpenTktAirItem = pageCall<PartnerRequest, OpenTicket>('getOpenTktAirItem')
/** The address of the partner's page. */
export const getFlightQuillUrl = maybeCall<PartnerRequest, string>('getFlightQuillUrl')
