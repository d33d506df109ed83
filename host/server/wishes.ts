/*
 * Offers named changes to a world, and tells which of them are in force. Most wishes come from
 * `turn`, which writes fixed values into the state that one subject keeps and can later compare
 * them. The railway account wishes go through all accounts instead, and the two that settle open
 * work only act. heldWishes then compares a given world with a fresh one.
 */
import { carTrade } from './world/cars'
import { salesSite, settleFlightChanges } from './world/refund/flightChanges'
import { workOffRailChanges } from './world/refund/railChanges'
import { allRailOrders, payRailRefunds } from './world/refund/railOrders'
import { refundDesk, workOff } from './world/refund/ticketApplications'
import { allTickets } from './world/refund/tickets'
import { hotelTrade } from './world/hotel/hotels'
import { billing } from './world/order/journeys'
import { paymentPlatforms } from './world/order/payments'
import { trainAccounts, type TrainAccount } from './world/train/trainAccounts'
import { trainSales } from './world/train/trainSales'
import { emptyWorld, type World } from './world/world'

interface Wishable {
  /**
   * Called on the wish object, whereas heldWishes takes `holds` out of the object before calling
   * it; so `holds` must not rely on `this`.
   */
  grant(world: World): void
  /** Whether the world is so just now. What happens once has nothing to tell. */
  holds?(world: World): boolean
}

/** Changes what a subject keeps. */
const turn = <State extends object>(subject: (world: World) => State, terms: Partial<State>): Wishable => ({
  // Merges into the existing state object, so terms that are not named keep their values. The
  // subject is fetched anew from the world given at each call.
  grant: (world) => void Object.assign(subject(world), terms),
  // Holds only when every named term matches strictly. A term wished as undefined, as in 'refunds:
  // go by the ticket', also holds where the property was never set.
  holds: (world) =>
    Object.entries(terms).every(([term, value]) => subject(world)[term as keyof State] === value),
})

const railwayWants = (wants: TrainAccount['wants']): Wishable => ({
  // Reaches only the accounts that exist at this moment; one added later is untouched, and with no
  // accounts the wish does nothing.
  grant: (world) => trainAccounts(world).forEach((account) => (account.wants = wants)),
  // One matching account is enough, so 'code' and 'relink' can both hold when accounts differ.
  holds: (world) => [...trainAccounts(world).values()].some((account) => account.wants === wants),
})

function workOffRefunds(world: World) {
  workOff(allTickets(world))
  payRailRefunds(allRailOrders(world))
}

function workOffChanges(world: World) {
  // Flight changes are settled first, because the next step reads the tickets' statuses afresh and
  // must see what this one has left. Only tickets then at bcAppStatus '5' are worked off, while
  // workOffRefunds passes on all of them.
  settleFlightChanges(world, allTickets(world))
  workOff(allTickets(world).filter(({ bcAppStatus }) => bcAppStatus === '5'))
  workOffRailChanges(allRailOrders(world))
}

/** What a person at the shell's screen, or a test, can ask of the world. */
export const wishes = {
  'business journeys: are paid online': turn(billing, { isOnline: true }),
  'business journeys: go on account': turn(billing, { isOnline: false }),
  'payments: by the platforms "h" and "i"': turn(paymentPlatforms, { codes: 'hi' }),
  'payments: by the platforms "g" and "e"': turn(paymentPlatforms, { codes: 'ge' }),
  'hotels: the agency guarantees': turn(hotelTrade, { agencyGuarantees: true }),
  'hotels: the guest guarantees': turn(hotelTrade, { agencyGuarantees: false }),
  'trains: bought by the agent': turn(trainSales, { ticketModel: '0' }),
  'trains: bought with an own account': turn(trainSales, { ticketModel: '1' }),
  'trains: bought either way': turn(trainSales, { ticketModel: '2' }),
  'trains: night': turn(trainSales, { isNight: true }),
  'trains: day': turn(trainSales, { isNight: false }),
  'trains: accounts need an SMS code': railwayWants('code'),
  'trains: accounts need a new link': railwayWants('relink'),
  'cars: none is free': turn(carTrade, { hasCars: false }),
  'cars: free again': turn(carTrade, { hasCars: true }),
  'refunds: fail': turn(refundDesk, { result: '0' }),
  'refunds: are paid at once': turn(refundDesk, { result: '1' }),
  'refunds: go to the agent': turn(refundDesk, { result: '2' }),
  'refunds: answer an unknown code': turn(refundDesk, { result: '7' }),
  'refunds: answer nothing': turn(refundDesk, { result: '' }),
  'refunds: go by the ticket': turn(refundDesk, { result: undefined }),
  'refunds: the agent settles what is open': { grant: workOffRefunds },
  'changes: B2G goes through at once': turn(salesSite, { answer: 'changed' }),
  'changes: B2G waits for the administrator to pay': turn(salesSite, { answer: 'unpaid' }),
  'changes: B2G is refused': turn(salesSite, { answer: 'refused' }),
  'changes: the agent settles what is open': { grant: workOffChanges },
} satisfies Record<string, Wishable>

/**
 * `satisfies` checks each entry without widening the keys, so this is the union of the exact names
 * above and not just string.
 */
export type Wish = keyof typeof wishes

/** The wishes that make this world another than a new one. */
export function heldWishes(world: World) {
  // The yardstick: a wish that already holds in an empty world is not listed. If isNight starts as
  // false, 'trains: day' is left out and 'trains: night' appears once granted. Wishes without
  // `holds` never appear.
  const fresh = emptyWorld()
  return Object.entries<Wishable>(wishes)
    .filter(([, { holds }]) => holds?.(world) && !holds(fresh))
    .map(([name]) => name)
}
