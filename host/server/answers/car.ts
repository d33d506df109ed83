import type { Answers } from './answer'

export const car: Answers = {}
