import { rowsOf } from '@/data/rows'
import type { City, Footprint } from '../footprint'
import table from './positions.tsv?raw'

const positions = new Map(
  rowsOf(table)
    .map((row) => row.split('\t'))
    .map(([code, east, north]) => [code, [Number(east), Number(north)]]),
)

const positionOf = (city: City) => positions.get((typeof city === 'string' ? city : city?.cityCode) ?? '')

/** The two ends of each trip, as longitude and latitude. A trip with an unknown end is left out. */
export const tripLines = (trips: Footprint['trips']) =>
  trips.flatMap((trip) => {
    const [from, to] = trip.map(positionOf)
    return from && to ? [[from, to]] : []
  })
