/** Tests for missing and empty values, and small operations on lists and records. */

export const isNullOrUndefined = (value: unknown): value is null | undefined =>
  value === null || value === undefined

export const isNotNullOrUndefined = <T>(value: T): value is NonNullable<T> => !isNullOrUndefined(value)

/** A missing value, or a text or list without content; 0, false and records are not empty. */
export const isEmpty = (value: unknown) =>
  isNullOrUndefined(value) || ((typeof value === 'string' || Array.isArray(value)) && value.length === 0)

/** @spare */
export const isNotEmptyString = (value: unknown): value is string => typeof value === 'string' && value !== ''

export const isNotEmptyArray = (value: unknown): value is unknown[] =>
  Array.isArray(value) && value.length > 0

/** No member of its own: missing values, empty records, lists and texts, numbers and flags. */
export const isEmptyObject = (value: unknown) => Object.keys(value ?? {}).length === 0

/** True when the value does carry data. Only a missing value and a record without a set member carry none. */
export function ckeckoutDataIsNull(value: unknown) {
  if (isNullOrUndefined(value)) return false
  if (typeof value !== 'object' || Array.isArray(value) || value instanceof Date) return true
  return Object.values(value).some((member) => member !== undefined)
}

/** The server also sends a missing value as the text "null" or "undefined". */
export const hasValue = (value: unknown) =>
  !isNullOrUndefined(value) && value !== 'null' && value !== 'undefined'

export const nullStrToEmpty = <T>(value: T) => value ?? ''

export const nullStr = <T>(value: T) => (value === '--' ? '' : nullStrToEmpty(value))

/** Copies records, lists and dates; what was shared or circular in the source is so in the copy. */
export function deepCopy<T>(source: T): T {
  const copies = new Map<unknown, unknown>()
  function copy(value: unknown): unknown {
    if (typeof value !== 'object' || value === null) return value
    if (copies.has(value)) return copies.get(value)
    const target = (value instanceof Date ? new Date(value) : Array.isArray(value) ? [] : {}) as Record<
      string,
      unknown
    >
    copies.set(value, target)
    for (const [key, member] of Object.entries(value)) target[key] = copy(member)
    return target
  }
  return copy(source) as T
}

/** Runs the operation once a burst of calls has been quiet for `delay` milliseconds, with the last call's argument. */
function debounce<T = void>(operation: (argument: T) => void, delay: number) {
  let timer: ReturnType<typeof setTimeout>
  return (argument: T) => {
    clearTimeout(timer)
    timer = setTimeout(operation, delay, argument)
  }
}

/** Sorts the list itself by the number in the named member. */
export const arraySort = <T>(list: T[], member: keyof T, ascending = true) =>
  list.sort((a, b) => (Number(a[member]) - Number(b[member])) * (ascending ? 1 : -1))

export const unique = <T>(list: readonly T[]) => [...new Set(list)]

export { debounce as _debounce }

/** @spare Second names. */
export { isEmpty as isEmptyArray, isEmpty as isEmptyString, isNotNullOrUndefined as isNotUndefined }
