import { addApprovalSamples } from './approvalSamples'
import { addChangeSamples } from './changeSamples'
import { addFirstJourneys } from './firstJourneys'
import { addJourneysToSubmit } from './journeysToSubmit'
import { addMixedJourneys } from './mixedJourneys'
import { addOrders } from './orders'
import { addTicketSamples } from './ticketSamples'
import { addTrainJourneys } from './trainItems'
import { addUnpaidJourneys } from './unpaidJourneys'
import { emptyWorld, type World } from './world'

/** What has happened before the server starts; each subject adds its journeys from a file of its own. */
const history: ((world: World) => void)[] = [
  // These two keep the lowest numbers.
  addFirstJourneys,
  addUnpaidJourneys,
  addJourneysToSubmit,
  addOrders,
  addMixedJourneys,
  addTicketSamples,
  addTrainJourneys,
  addApprovalSamples,
  addChangeSamples,
]

export function createWorld() {
  const world = emptyWorld()
  for (const add of history) add(world)
  world.journeys.sort((one, other) => other.createtime - one.createtime)
  return world
}
