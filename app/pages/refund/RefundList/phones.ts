/*
 * Collects the phone numbers that a refund sheet can offer, each with the role and name of its
 * owner, in the order traveller, contact, booker.
 */
import type { Ticket, Train, TrainOrder, TrainPassenger } from '@/core/records/ticket'

export interface PhoneCandidate {
  type: string
  name?: string | null
  mobile: string
}

type Text = string | null | undefined

/** Those who have a number; a number stands once, with the first who has it. */
const candidates = (people: [type: string, name: Text, mobile: Text][]): PhoneCandidate[] =>
  people.flatMap(([type, name, mobile], place) =>
    mobile && people.findIndex((other) => other[2] === mobile) === place ? [{ type, name, mobile }] : [],
  )

export const flightPhones = (ticket: Ticket) =>
  candidates([
    ['乘机人', ticket.hostName, ticket.mobile],
    ['联系人', ticket.contactName, ticket.contactTel],
    ['预订人', ticket.psgName, ticket.bookerMobile],
  ])

/**
 * `||` also passes over an empty mobile number, so '' falls back to the contact's other number
 * before duplicates are dropped.
 */
export const trainPhones = (traveller: TrainPassenger | TrainOrder, train: Train) =>
  candidates([
    ['乘车人', traveller.psgName, traveller.mobile],
    ['联系人', train.contactorName, train.contactorMobile || train.contactorTel],
    ['预订人', train.preBookingName, train.preBookingMobile],
  ])
