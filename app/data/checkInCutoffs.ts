import { rowsOf } from './rows'
import table from './tables/check-in-cutoffs.tsv?raw'

/** When check-in closes at the domestic airports: province, airport, and the minutes before departure as a text. */
export const checkInCutoffs = rowsOf(table).map((row) => {
  const [city, name, time] = row.split('\t')
  return { city, name, time }
})
