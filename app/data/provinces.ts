/** Not in the index of `data/`, so that the table loads only with the page that asks for a region. */
import { rowsOf } from './rows'
import table from './tables/provinces.txt?raw'

interface Province {
  name: string
  city: { name: string; area: string[] }[]
}

export function provinceTable() {
  const provinces: Province[] = []
  for (const row of rowsOf(table)) {
    const [province, city, areas] = row.split('|')
    if (provinces.at(-1)?.name !== province) provinces.push({ name: province, city: [] })
    provinces.at(-1)!.city.push({ name: city, area: areas.split(',') })
  }
  return provinces
}
