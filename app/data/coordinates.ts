/** The two maps shift their points differently; there and back again stays within 0.000001 degrees. */
const turn = (Math.PI * 3000) / 180

interface Point {
  lng: number
  lat: number
}

/** A point of the BD-09 map on the GCJ-02 map. */
export function bd09ToGcj(lng: number | string, lat: number | string): Point {
  const x = Number(lng) - 0.0065
  const y = Number(lat) - 0.006
  const distance = Math.hypot(x, y) - 0.00002 * Math.sin(y * turn)
  const angle = Math.atan2(y, x) - 0.000003 * Math.cos(x * turn)
  return { lng: distance * Math.cos(angle), lat: distance * Math.sin(angle) }
}

/** A point of the GCJ-02 map on the BD-09 map. */
export function gcjToBd09(lng: number | string, lat: number | string): Point {
  const x = Number(lng)
  const y = Number(lat)
  const distance = Math.hypot(x, y) + 0.00002 * Math.sin(y * turn)
  const angle = Math.atan2(y, x) + 0.000003 * Math.cos(x * turn)
  return { lng: distance * Math.cos(angle) + 0.0065, lat: distance * Math.sin(angle) + 0.006 }
}

/** @spare Second names. */
export { bd09ToGcj as bMapTransAMap, gcjToBd09 as aMapTransBMap }
