import type { Answers } from './answer'

export const car: Answers = {
  gauderCarRegistSign: () => null,
  gauderCar: (_fields, world) => `ride-${world.nextNumber()}`,
}
