import type { Answers } from './answer'

export const coach: Answers = {}
