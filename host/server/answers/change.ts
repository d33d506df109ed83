import type { Answers } from './answer'

export const change: Answers = {}
