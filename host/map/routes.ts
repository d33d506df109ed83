/*
 * Makes the router classes of the map, which differ only in their speed. A search measures a way
 * with one corner, and after it has returned, it replaces the router's former route on the View
 * and gives the answer.
 */
import type { MapApi, MapRouter, MapRouterOptions } from '../../app/core/bridge/map'
import { metresBetween } from './places'
import type { View } from './view'

/** Every way goes along one street and then along another. */
const routerAt = (metresPerSecond: number): MapApi['Driving'] =>
  class implements MapRouter {
    private hide?: () => void

    constructor(private options: MapRouterOptions) {}

    search: MapRouter['search'] = ([fromLng, fromLat], [lng, lat], answer) => {
      const from = { lng: fromLng, lat: fromLat }
      // The way runs east or west at the start's latitude first, then north or south.
      const corner = { lng, lat: fromLat }
      const to = { lng, lat }
      const distance = metresBetween(from, corner) + metresBetween(corner, to)
      const map = this.options.map as View
      setTimeout(() => {
        this.clear()
        this.hide = map.showRoute([from, corner, to])
        if (this.options.autoFitView) map.fit([from, to], [80, 60, 60, 60])
        answer('complete', {
          info: 'ok',
          routes: [{ distance, time: Math.round(distance / metresPerSecond) }],
        })
      })
    }

    clear() {
      this.hide?.()
    }
  }

/**
 * In metres per second: 2400 m take 300 s by car and 1920 s on foot.
 */
export const Driving = routerAt(8)
export const Walking = routerAt(1.25)
