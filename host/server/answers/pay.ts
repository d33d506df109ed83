import { findJourney, payJourney } from '../journeys'
import type { Answers } from './answer'

export const pay: Answers = {
  /** The company's account pays at once. */
  directVPay({ journeyNo }: { journeyNo: number }, world) {
    payJourney(findJourney(world, journeyNo))
  },
}
