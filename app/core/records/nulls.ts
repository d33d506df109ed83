/** A record as the server sends it: each optional field, at any depth, may also be null. */
export type WithNulls<T> = T extends object
  ? { [Field in keyof T]: WithNulls<T[Field]> | (undefined extends T[Field] ? null : never) }
  : T

/** These stay as they came, in whatever record they stand. */
const untouched = new Set([
  // A journey without a pay status is submitted, one whose status is null is paid.
  'airItemPayStatus',
  // These go back to the server.
  'travelProxy',
  'inTravelProxy',
  'apvrule',
  'inApvrule',
  'feishuUserInfo',
])

/** A copy without the fields and list entries that are null. */
export function withoutNulls(value: unknown): unknown {
  if (Array.isArray(value)) return value.filter((entry) => entry !== null).map(withoutNulls)
  if (typeof value !== 'object' || value === null) return value
  return Object.fromEntries(
    Object.entries(value).flatMap(([field, content]) => {
      if (untouched.has(field)) return [[field, content]]
      return content === null ? [] : [[field, withoutNulls(content)]]
    }),
  )
}
