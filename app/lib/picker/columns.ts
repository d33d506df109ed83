import { isRecord, rowText, type WheelRecord, type WheelRow } from '../wheels/row'

/** One wheel of plain entries, a wheel for each `values` list, or up to three linked wheels of `children`. */
export type PickerColumn = string | number | PickerEntry

interface PickerEntry extends WheelRecord {
  value?: unknown
  values?: readonly WheelRow[]
  children?: readonly PickerEntry[]
}

/** What `confirm` carries. A single wheel gives its entry's `value`, or the entry itself when that is missing or empty. */
export type PickerAnswer<C> = [Extract<keyof C, 'values' | 'children'>] extends [never]
  ? [result: C extends { value: infer V } ? V : C, row: number]
  : [texts: string[], rows: number[]]

const isSingle = (columns: readonly PickerColumn[]) =>
  columns.some((entry) => !isRecord(entry) || 'value' in entry)

function valueOf(entry: PickerColumn) {
  const value = isRecord(entry) ? (entry.value ?? '') : ''
  return value === '' ? entry : value
}

/** A wheel whose list has become shorter rests on the last row. */
export const rowIn = (list: readonly unknown[], row = 0) => Math.max(0, Math.min(row, list.length - 1))

function linkedWheels(entries: readonly PickerEntry[], rows: readonly number[]) {
  const wheels: (typeof entries)[] = []
  let list: typeof entries | undefined = entries
  while (list?.length && wheels.length < 3) {
    const row = rowIn(list, rows[wheels.length])
    wheels.push(list)
    list = list[row]?.children
  }
  return wheels
}

/** The wheels that `columns` give while they stand on `rows`. */
export function wheelsFor(columns: readonly PickerColumn[], rows: readonly number[]) {
  const entries = columns.filter(isRecord)
  const wheels: (readonly WheelRow[])[] = isSingle(columns) ? [columns] : []
  wheels.push(...entries.flatMap(({ values }) => (values ? [values] : [])))
  if (entries.some(({ children }) => children))
    wheels.push(...linkedWheels(entries, rows.slice(wheels.length)))
  return wheels
}

/** The answer of the wheels on their rows; nothing when there is nothing to choose from. */
export function answerOf<C extends PickerColumn>(
  columns: readonly C[],
  wheels: readonly (readonly PickerColumn[])[],
  rows: readonly number[],
): PickerAnswer<C> | undefined {
  if (!wheels.length) return undefined
  const chosen = wheels.map((list, i) => list[rows[i]!] ?? '')
  const answer = isSingle(columns) ? [valueOf(chosen[0]!), rows[0]] : [chosen.map(rowText), rows]
  return answer as PickerAnswer<C>
}
