/** A row of a wheel: a plain value, or a record that shows its `name`. */
export type WheelRow = string | number | WheelRecord

export interface WheelRecord {
  name?: string
  /** Dimmed; the wheel doesn't rest on it. */
  disabled?: boolean
}

export const isRecord = <T>(row: T): row is T & object => typeof row === 'object' && row !== null

export const rowText = (row: WheelRow) => String((isRecord(row) && row.name) || row)

export const isDisabled = (row: WheelRow) => isRecord(row) && !!row.disabled
