import { subject } from '../world'

/** How the company buys train tickets just now. */
export const trainSales = subject(() => ({
  /** "0" through the agent, "1" with the traveller's own account, "2" either. */
  ticketModel: '2',
  channel: '2',
  /** The railway is closed. It doesn't go by the clock, so that tests also pass at night. */
  isNight: false,
}))

/** For one ticket, whatever it costs. */
export const flatFees = { trainPurchaseFee: 20, sameWayServiceFee: 2, grabFee: 15 }

/** Dear tickets cost more to manage. */
export const feesOf = (ticketPrice: number) => ({
  ticketPrice,
  hasServiceFee: '1',
  serviceFee: ticketPrice > 800 ? 10 : 5,
  hasAgentServiceFee: ticketPrice > 1500 ? '1' : '0',
  agentServiceFee: ticketPrice > 1500 ? 8 : 0,
})
