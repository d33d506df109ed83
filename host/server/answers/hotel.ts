/*
 * Exports an empty set of answers, so spreading it adds no operations.
 */
import type { Answers } from './answer'

export const hotel: Answers = {}
