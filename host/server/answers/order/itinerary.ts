/*
 * Shows, prepares and issues electronic itineraries for the flight tickets of a journey. The
 * detail query lists ticketed passengers with the invoice header saved for them and with the
 * itinerary already issued, if there is one. Saving a header and issuing an itinerary write to two
 * maps held per world, which the next detail query reads. Issuing is keyed by ticket number, so it
 * must be given the number that the query returned as tktNo.
 */
import type { AirItem } from '../../../../app/core/records/journey'
import type { ItineraryHeader } from '../../../../app/services/journey'
import { Refusal } from '../../refusal'
import { company } from '../../world/company'
import { findJourney } from '../../world/order/journeys'
import { subject } from '../../world/world'
import type { Answers } from '../answer'

const office = 'PEK099'

/**
 * Offered with every passenger as ready-made choices; a header saved for the passenger is returned
 * separately.
 */
const preparedHeaders: ItineraryHeader[] = [
  {
    configName: '北京总部',
    buyerName: company.corpName,
    buyerType: '0',
    buyerTaxpayerId: '91110108MA00000X01',
    normalReceiveEmail: 'finance@example.com',
  },
  { configName: '个人抬头', buyerName: '个人', buyerType: '2' },
]

/** By passenger id. */
const savedHeaders = subject(() => new Map<string, ItineraryHeader>())
/** The number of each issued itinerary, by its ticket's. */
const issued = subject(() => new Map<string, string>())

/** The electronic itineraries of flight tickets. */
export const itinerary: Answers = {
  queryOrderDetailPageEleItinerary({ journeyNo }: { journeyNo: number }, world) {
    const flights = (findJourney(world, journeyNo).airItemVOList ?? []) as AirItem[]
    const holders = flights.flatMap(({ passengerVOList = [] }) => passengerVOList)
    // Returning an empty list drops passengers without a ticket, but place still counts them. If
    // the first and third of three have tickets, their ids are 1 and 3.
    return holders.flatMap(({ passengerId, psgParId: parId, ticketNumber, email }, place) => {
      if (!ticketNumber) return []
      // Several numbers may be joined by commas or semicolons, and the last one counts: "111;222"
      // gives "222". Both the issued map and the answer use this number.
      const tktNo = ticketNumber.split(/[,;]/).at(-1)!
      const itineraryTicketNumber = issued(world).get(tktNo)
      // Stands in until a header is saved: no buyer type chosen, and the passenger's own address
      // for delivery.
      const blank = { parId, corpCode: company.corpCode, buyerType: null, normalReceiveEmail: email }
      // A ticket is either open for issuing or carries its itinerary, never both, since canIssue
      // and eleItineraryVO derive from the same lookup.
      return {
        passengerId,
        parId,
        tktNo,
        canIssue: itineraryTicketNumber ? '0' : '1',
        corpEleHeaderCfgList: preparedHeaders,
        passengerEleHeaderCfg: savedHeaders(world).get(String(passengerId)) ?? blank,
        tktEleVO: {
          bcTktVO: { id: place + 1, ticketNo: tktNo, officeNO: office },
          eleItineraryVO: itineraryTicketNumber ? { issueStatus: '2', office, itineraryTicketNumber } : null,
        },
      }
    })
  },

  saveOrderEleHeaderCfg(headers: (ItineraryHeader & { passengerId: number })[], world) {
    // The passenger id becomes the key and is left out of the stored header. It is turned into
    // text here and in the detail query, so numbers and strings find the same entry. Saving again
    // replaces the earlier header.
    for (const { passengerId, ...header } of headers) savedHeaders(world).set(String(passengerId), header)
  },

  electronicItineraryPrint({ ticketNumber }: { ticketNumber: string }, world) {
    // Each ticket gets one itinerary. The check comes first, so a repeated request cannot
    // overwrite the number already given out.
    if (issued(world).has(ticketNumber)) throw new Refusal('BIZ_ITINERARY_ISSUED', '该客票已开具电子行程单')
    issued(world).set(ticketNumber, `26${world.nextNumber()}`)
  },

  repushEleItinerary({ ticketNumber }: { ticketNumber: string }, world) {
    // Changes nothing: it succeeds silently for an issued ticket and refuses any other.
    if (!issued(world).has(ticketNumber))
      throw new Refusal('BIZ_ITINERARY_NOT_ISSUED', '该客票尚未开具电子行程单')
  },
}
