/*
 * Shifts one point from GCJ-02 to BD-09 and back, comparing rounded text because the way back is
 * only approximate.
 */
import { expect, it } from 'vitest'
import { bd09ToGcj, gcjToBd09 } from './coordinates'

it('moves a point to the other map and back', () => {
  const moved = gcjToBd09('116.404', 39.915)
  expect([moved.lng.toFixed(6), moved.lat.toFixed(6)]).toEqual(['116.410369', '39.921337'])
  const back = bd09ToGcj(moved.lng, moved.lat)
  expect([back.lng.toFixed(6), back.lat.toFixed(6)]).toEqual(['116.404000', '39.915000'])
})
