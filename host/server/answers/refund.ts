import type { Answers } from './answer'

export const refund: Answers = {}
