/** What all reference tables have in common: one row a line, searched and grouped in table order. */

export const rowsOf = (table: string): readonly string[] => table.trimEnd().split('\n')

/** The texts of rows that are lists, kept since a search reads all of them at every key. */
const listTexts = new WeakMap<readonly unknown[], string>()

function searchText(row: string | readonly unknown[]) {
  if (typeof row === 'string') return row
  const text = listTexts.get(row) ?? String(row).toUpperCase()
  listTexts.set(row, text)
  return text
}

/** The rows that hold the query anywhere, in any case. Text rows are written in upper case already. */
export function searchRows<Row extends string | readonly unknown[]>(rows: readonly Row[], query: string) {
  const wanted = query.toUpperCase()
  return rows.filter((row) => searchText(row).includes(wanted))
}

/** The rows under their initials, both in table order. */
export function letterGroups<Row>(rows: readonly Row[], nameOf: (row: Row) => string) {
  const groups = new Map<string, Row[]>()
  for (const row of rows) {
    const letter = nameOf(row).charAt(0).toUpperCase()
    const group = groups.get(letter)
    if (group) group.push(row)
    else groups.set(letter, [row])
  }
  return groups
}
