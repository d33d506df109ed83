/*
 * Holds an answer table with no entries, so it answers nothing.
 */
import type { Answers } from './answer'

export const flight: Answers = {}
