/*
 * Turns a ticket and the invoice header on the page into the checks and request bodies for
 * electronic itineraries. The faults are meant to be looked at first; the save, print and resend
 * requests then take their fields from the ticket and the header without checking them again.
 * Fields may be null or absent, and missing records inside a ticket give undefined instead of an
 * error.
 */
import type { AirPassenger } from '@/core/records/journey'
import type { WithNulls } from '@/core/records/nulls'
import type { Id } from '@/core/records/person'
import { pick } from '@/core/records/pick'
import { isEmail, type CheckRule } from '@/data'
import type { Itinerary, ItineraryHeader } from '@/services/journey'

export type Ticket = WithNulls<Itinerary>
export type Header = WithNulls<ItineraryHeader>

/** What the page is opened with. */
export interface ETripJourney {
  journeyNo?: Id
  orderByOthers?: string
  passengerVOList?: AirPassenger[]
}

/** By `buyerType`. */
export const buyerTypes = ['企业', '机关或事业单位', '个人']

/** Temporary travellers have no person id, and that doesn't make them one another. */
export function passengerNameOf(ticket: Ticket, passengers: AirPassenger[] = []) {
  // An empty id on the ticket finds nobody. Ids are compared as strings, because they come both as
  // numbers and as text.
  const sharing = (field: 'passengerId' | 'parId') =>
    ticket[field] ? passengers.find((one) => String(one[field]) === String(ticket[field])) : undefined
  return (sharing('passengerId') ?? sharing('parId'))?.psgName ?? ''
}

/**
 * The order matters: an empty text breaks both rules, and the first one gives the clearer message.
 */
export const emailFaults = (addresses: string): CheckRule[] => [
  [!addresses.trim(), '请输入收件人邮箱（多个英文分号分隔）'],
  [addresses.split(';').some((address) => !isEmail(address.trim())), '邮箱格式错误'],
]

/**
 * The tax number is asked for only with buyerType "0", the first of buyerTypes.
 */
export const headerFaults = ({
  buyerType,
  buyerName,
  buyerTaxpayerId,
  normalReceiveEmail,
}: Header): CheckRule[] => [
  [!buyerType, '请先选择抬头类型'],
  [!buyerName?.trim(), '行程单未填写发票抬头'],
  [buyerType === '0' && !buyerTaxpayerId?.trim(), '行程单未填写统一社会信用代码（企业税号）'],
  ...emailFaults(normalReceiveEmail ?? ''),
]

/** What a header of the company puts in the place of the ticket's own, also where it has nothing. */
export function preparedFields({
  buyerName,
  buyerType,
  configName,
  buyerTaxpayerId,
  normalReceiveEmail,
}: Header) {
  return { buyerName, buyerType, configName, buyerTaxpayerId, normalReceiveEmail }
}

/**
 * A list with one entry. The passenger is taken from the ticket, since a prepared header belongs
 * to nobody in particular.
 */
export const saveRequest = ({ passengerId }: Ticket, header: Header) => [
  {
    ...preparedFields(header),
    ...pick(header, ['corpCode', 'parId', 'psgEleId', 'errorReceiveEmail']),
    passengerId,
  },
]

export const printRequest = ({ tktEleVO }: Ticket, header: Header) => ({
  buyer: { type: header.buyerType, name: header.buyerName, taxpayerId: header.buyerTaxpayerId },
  deliveryInformation: { email: header.normalReceiveEmail },
  bcTktId: tktEleVO?.bcTktVO?.id,
  ticketNumber: tktEleVO?.bcTktVO?.ticketNo,
  issueType: 0 as const,
  office: tktEleVO?.bcTktVO?.officeNO,
})

/**
 * The office is the one recorded with the issued itinerary, not that of the ticket as in
 * printRequest.
 */
export const resendRequest = ({ tktEleVO, tktNo }: Ticket, emailAddress: string) => ({
  office: tktEleVO?.eleItineraryVO?.office,
  itineraryTicketNumber: tktEleVO?.eleItineraryVO?.itineraryTicketNumber,
  ticketNumber: tktNo,
  emailAddress,
})
