import { carTrade } from './world/cars'
import { salesSite, settleFlightChanges } from './world/refund/flightChanges'
import { workOffRailChanges } from './world/refund/railChanges'
import { allRailOrders, payRailRefunds } from './world/refund/railOrders'
import { refundDesk, workOff } from './world/refund/ticketApplications'
import { allTickets } from './world/refund/tickets'
import { hotelTrade } from './world/hotel/hotels'
import { billing } from './world/order/journeys'
import { trainAccounts, type TrainAccount } from './world/train/trainAccounts'
import { trainSales } from './world/train/trainSales'
import type { World } from './world/world'

const sellTrains = (terms: Partial<ReturnType<typeof trainSales>>) => (world: World) =>
  void Object.assign(trainSales(world), terms)

const railwayWants = (wants: TrainAccount['wants']) => (world: World) =>
  trainAccounts(world).forEach((account) => (account.wants = wants))

const refundsAnswer = (result?: string) => (world: World) => void (refundDesk(world).result = result)

function workOffRefunds(world: World) {
  workOff(allTickets(world))
  payRailRefunds(allRailOrders(world))
}

const salesSiteAnswers = (answer: ReturnType<typeof salesSite>['answer']) => (world: World) =>
  void (salesSite(world).answer = answer)

function workOffChanges(world: World) {
  settleFlightChanges(world, allTickets(world))
  workOff(allTickets(world).filter(({ bcAppStatus }) => bcAppStatus === '5'))
  workOffRailChanges(allRailOrders(world))
}

/** What a person at the shell's screen, or a test, can ask of the world. */
export const wishes = {
  'business journeys: are paid online': (world: World) => void (billing(world).isOnline = true),
  'business journeys: go on account': (world: World) => void (billing(world).isOnline = false),
  'hotels: the agency guarantees': (world: World) => void (hotelTrade(world).agencyGuarantees = true),
  'hotels: the guest guarantees': (world: World) => void (hotelTrade(world).agencyGuarantees = false),
  'trains: bought by the agent': sellTrains({ ticketModel: '0' }),
  'trains: bought with an own account': sellTrains({ ticketModel: '1' }),
  'trains: bought either way': sellTrains({ ticketModel: '2' }),
  'trains: night': sellTrains({ isNight: true }),
  'trains: day': sellTrains({ isNight: false }),
  'trains: accounts need an SMS code': railwayWants('code'),
  'trains: accounts need a new link': railwayWants('relink'),
  'cars: none is free': (world: World) => void (carTrade(world).hasCars = false),
  'cars: free again': (world: World) => void (carTrade(world).hasCars = true),
  'refunds: fail': refundsAnswer('0'),
  'refunds: are paid at once': refundsAnswer('1'),
  'refunds: go to the agent': refundsAnswer('2'),
  'refunds: answer an unknown code': refundsAnswer('7'),
  'refunds: answer nothing': refundsAnswer(''),
  'refunds: go by the ticket': refundsAnswer(),
  'refunds: the agent settles what is open': workOffRefunds,
  'changes: B2G goes through at once': salesSiteAnswers('changed'),
  'changes: B2G waits for the administrator to pay': salesSiteAnswers('unpaid'),
  'changes: B2G is refused': salesSiteAnswers('refused'),
  'changes: the agent settles what is open': workOffChanges,
}

export type Wish = keyof typeof wishes
