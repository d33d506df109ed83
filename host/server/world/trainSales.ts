import { subject } from './world'

/** How the company buys train tickets just now. */
export const trainSales = subject(() => ({
  /** "0" through the agent, "1" with the traveller's own account, "2" either. */
  ticketModel: '2',
  channel: '2',
  /** The railway is closed. It doesn't go by the clock, so that tests also pass at night. */
  isNight: false,
}))
