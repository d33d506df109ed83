import type { Journey } from './order/journeyRecord'
import { createAddresses, createPeople, createTempPassengers } from './people'
import { createUsers } from './account/users'

/**
 * What all subjects know: one company with its people, its rules (company.ts) and their journeys, the newest first. What
 * one answer changes here, the next one finds.
 */
export function emptyWorld() {
  let number = 80_000
  return {
    users: createUsers(),
    people: createPeople(),
    tempPassengers: createTempPassengers(),
    addresses: createAddresses(),
    journeys: [] as Journey[],
    /** Between two cities. */
    flightsADay: 60,
    /** A number that nothing else has. */
    nextNumber: () => ++number,
  }
}

export type World = ReturnType<typeof emptyWorld>

/** What a subject keeps for itself, made once for each world: `const cards = subject(() => [])`, then `cards(world)`. */
export function subject<State>(create: (world: World) => State) {
  const states = new WeakMap<World, State>()
  return (world: World) => {
    if (!states.has(world)) states.set(world, create(world))
    return states.get(world)!
  }
}
