import type { Answers } from './answer'

export const train: Answers = {}
