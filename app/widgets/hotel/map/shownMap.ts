import type { InjectionKey, Ref } from 'vue'
import type { MapApi, MapMarker, MapPosition, MapView } from '@/core'
import type { Hotel } from '@/core/records/hotel'
import { bd09ToGcj } from '@/data'

/** A map that is ready, with the markers on it. */
export interface ShownMap {
  api: MapApi
  map: MapView
  markers: Set<MapMarker>
}

export const shownMapKey: InjectionKey<Ref<ShownMap | undefined>> = Symbol('shown map')

/** Pixels of the 375 wide design on this screen. */
export const scaled = (pixels: number) => (pixels * document.documentElement.clientWidth) / 375

/** The server speaks BD-09, the map GCJ-02. Nothing for a hotel without a place. */
export function positionOf({ longitude, latitude }: Hotel): MapPosition | undefined {
  if (!Number(longitude) || !Number(latitude)) return undefined
  const { lng, lat } = bd09ToGcj(longitude!, latitude!)
  return [lng, lat]
}
