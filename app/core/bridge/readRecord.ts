import { handEscapeChr } from '@/data/texts'

/** What the shell hands over: a record, or its JSON text with raw characters in it. */
export const readRecord = <T>(value: unknown): T =>
  typeof value === 'string' ? JSON.parse(handEscapeChr(value)) : (value as T)
