import { bringItemsAlong } from './order/journeys'
import { addApprovalSamples } from './samples/approvalSamples'
import { addChangeSamples } from './samples/changeSamples'
import { addFirstJourneys } from './samples/firstJourneys'
import { addJourneysToSubmit } from './samples/journeysToSubmit'
import { addMixedJourneys } from './samples/mixedJourneys'
import { addOrders } from './samples/orders'
import { addTicketAbroad, addTicketSamples } from './samples/ticketSamples'
import { addTrainJourneys } from './train/trainItems'
import { addUnpaidJourneys } from './samples/unpaidJourneys'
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
  addTicketAbroad,
]

export function createWorld() {
  const world = emptyWorld()
  for (const add of history) add(world)
  world.journeys.forEach(bringItemsAlong)
  world.journeys.sort((one, other) => other.createtime - one.createtime)
  return world
}
