/*
 * Draws a flat map into an element and lets a finger or mouse move it. Everything hangs on the
 * centre and the zoom: draw turns points into pixels from the centre and places markers, landmark
 * names and routes anew. Whatever changes the view or its contents therefore has to end in draw,
 * directly or through slide, which also moves the background. Listeners hear of 'complete' and
 * 'dragend' through an inner EventTarget.
 */
import type {
  MapApi,
  MapMarker,
  MapMarkerOptions,
  MapPixel,
  MapPoint,
  MapPosition,
  MapView,
} from '../../app/core/bridge/map'
import { cityAt, landmarksOf, mapCities } from './places'

/** One square of town that repeats: blocks, parks, a river, streets and two main roads. */
const town = `<svg xmlns="http://www.w3.org/2000/svg" width="512" height="512" fill="none">
  <path fill="#f3f1ec" d="M0 0h512v512H0z"/>
  <path fill="#e9e6df" d="M10 10h70v60H10zM190 90h80v70h-80zM370 260h60v70h-60zM100 440h70v60h-70zM450 180h54v60h-54z"/>
  <path fill="#d3eac8" d="M290 10h60v60h-60zM10 180h160v60H10zM370 440h130v60H370z"/>
  <path stroke="#b5d8f3" stroke-width="22" d="M-20 384H0c90 0 130 26 230 20s170-20 282-20h20"/>
  <path stroke="#fff" stroke-width="5" d="M0 80h512M0 170h512M0 340h512M0 430h512M0 0h512M0 512h512M0 0v512M512 0v512M90 0v170M90 250v262M280 0v512M360 0v512M440 80v350"/>
  <path stroke="#f0d9a0" stroke-width="11" d="M0 250h512M180 0v512"/>
  <path stroke="#fdeebf" stroke-width="8" d="M0 250h512M180 0v512"/>
</svg>`

const toPoint = ([lng, lat]: MapPosition): MapPoint => ({ lng: Number(lng), lat: Number(lat) })

/** How far a finger may slip in a tap. */
const slip = 5

export class Marker implements MapMarker {
  readonly point: MapPoint
  readonly offset: MapPixel
  readonly element: HTMLElement

  constructor({ position, content, offset = { x: 0, y: 0 } }: MapMarkerOptions) {
    this.point = toPoint(position)
    this.offset = offset
    this.element = (content?.ownerDocument ?? document).createElement('div')
    // The layer it goes into has no width of its own, so without max-content a text would wrap at
    // every chance.
    this.element.style.cssText = 'position:absolute;z-index:1;width:max-content'
    this.element.append(content ?? '📍')
  }

  on(event: 'click', listener: () => void) {
    this.element.addEventListener(event, listener)
  }

  setTop(isTop: boolean) {
    this.element.style.zIndex = isTop ? '2' : '1'
  }
}

/** A flat map in an element: it can be dragged, and shows markers and routes. */
export class View implements MapView {
  private center: MapPoint
  private zoom: number
  private readonly markers = new Set<Marker>()
  /**
   * Routes are told apart by their array, so the function that showRoute returns removes just its
   * own.
   */
  private readonly routes = new Set<MapPoint[]>()
  private readonly events = new EventTarget()
  private readonly ground: HTMLElement
  /** Its corner is the middle of the map. */
  private readonly layer: HTMLElement
  private readonly drawing: HTMLElement
  /**
   * The sum of all slides in pixels. It moves only the background; markers and routes follow the
   * centre.
   */
  private slid: MapPixel = { x: 0, y: 0 }

  constructor(...[element, options]: ConstructorParameters<MapApi['Map']>) {
    this.center = options.center ? toPoint(options.center) : mapCities[0].center
    this.zoom = options.zoom
    this.ground = element.appendChild(element.ownerDocument.createElement('div'))
    // touch-action keeps the browser from taking a drag for scrolling, and z-index 0 keeps the
    // markers' own z-indexes inside the map. The picture must be encoded, as its quotes would end
    // the url and the "#" of a colour would start a fragment.
    this.ground.style.cssText = `position:relative;z-index:0;height:100%;overflow:hidden;touch-action:none;
      user-select:none;cursor:grab;background:url("data:image/svg+xml,${encodeURIComponent(town)}")`
    this.layer = this.ground.appendChild(element.ownerDocument.createElement('div'))
    this.layer.style.cssText = 'position:absolute;left:50%;top:50%'
    this.drawing = this.layer.appendChild(element.ownerDocument.createElement('div'))
    this.ground.addEventListener('pointerdown', (event) => this.drag(event))
    this.draw()
    // Delayed so that a listener added right after the constructor still hears it.
    setTimeout(() => this.events.dispatchEvent(new Event('complete')))
  }

  on(event: string, listener: () => void) {
    this.events.addEventListener(event, listener)
  }

  getCenter() {
    return { ...this.center }
  }

  setCenter(center: MapPosition) {
    this.center = toPoint(center)
    this.draw()
  }

  add(markers: Marker[]) {
    for (const marker of markers) {
      this.markers.add(marker)
      this.layer.append(marker.element)
    }
    this.draw()
  }

  remove(markers: Marker[]) {
    for (const marker of markers) {
      this.markers.delete(marker)
      marker.element.remove()
    }
  }

  setFitView(markers: Marker[], _immediately: boolean, margins: number[]) {
    const points = markers.map(({ point }) => point)
    // Without markers the view stays as it is, since the span of no values is infinite.
    if (points.length) this.fit(points, margins)
  }

  destroy() {
    this.ground.remove()
  }

  /** Gives the function that takes the route away again. */
  showRoute(route: MapPoint[]) {
    this.routes.add(route)
    this.draw()
    return () => {
      this.routes.delete(route)
      this.draw()
    }
  }

  fit(points: MapPoint[], [top, bottom, left, right]: number[]) {
    const [west, east] = span(points.map(({ lng }) => lng))
    const [south, north] = span(points.map(({ lat }) => lat))
    // At least 100 pixels, so that an element without a size or with wide margins cannot make the
    // room zero or negative, which has no usable logarithm.
    const width = Math.max(this.ground.clientWidth - left - right, 100)
    const height = Math.max(this.ground.clientHeight - top - bottom, 100)
    // Set before the scale is asked for, because that depends on the centre's latitude.
    this.center = { lng: (west + east) / 2, lat: (south + north) / 2 }
    const { x, y } = this.pixelsPerDegree()
    // How many times larger the points could be drawn. Each zoom step doubles the scale: points
    // 100 pixels apart in a width of 400 have room for 4 and gain two steps. A single point gives
    // Infinity, which the limit of 17 catches.
    const room = Math.min(width / ((east - west) * x), height / ((north - south) * y))
    this.zoom = Math.min(this.zoom + Math.log2(room), 17)
    // Moves the points to the middle of what the margins leave free: 80 above and 60 below shift
    // them down by 10. This also draws the new zoom.
    this.slide((left - right) / 2, (top - bottom) / 2)
  }

  private pixelsPerDegree(): MapPixel {
    // The world is 256 pixels wide at zoom 0 and doubles with each step, so zoom 10 has about 728
    // pixels to a degree of longitude. A degree of latitude is stretched by the cosine, to twice
    // that at 60° north, which keeps shapes true around the centre.
    const x = (256 * 2 ** this.zoom) / 360
    return { x, y: x / Math.cos((this.center.lat * Math.PI) / 180) }
  }

  private pixelOf({ lng, lat }: MapPoint): MapPixel {
    const { x, y } = this.pixelsPerDegree()
    return { x: (lng - this.center.lng) * x, y: (this.center.lat - lat) * y }
  }

  private slide(right: number, down: number) {
    const { x, y } = this.pixelsPerDegree()
    // When the ground goes right, the centre goes west; when it goes down, the centre goes north.
    this.center = { lng: this.center.lng - right / x, lat: this.center.lat + down / y }
    this.slid = { x: this.slid.x + right, y: this.slid.y + down }
    this.draw()
  }

  private drag(start: PointerEvent) {
    const page = this.ground.ownerDocument
    // Stays the start until the pointer has gone 5 pixels, and so also tells whether this is a
    // drag. A shorter way is a tap, which moves nothing and sends no 'dragend'. The first slide
    // then makes up the whole way from the start.
    let last = start
    const move = (event: PointerEvent) => {
      const right = event.clientX - last.clientX
      const down = event.clientY - last.clientY
      if (last === start && Math.hypot(right, down) < slip) return
      last = event
      this.slide(right, down)
    }
    const end = () => {
      page.removeEventListener('pointermove', move)
      if (last !== start) this.events.dispatchEvent(new Event('dragend'))
    }
    // Listened for on the document, so that a drag goes on when the pointer leaves the map.
    page.addEventListener('pointermove', move)
    page.addEventListener('pointerup', end, { once: true })
  }

  private draw() {
    this.ground.style.backgroundPosition = `${this.slid.x}px ${this.slid.y}px`
    for (const { element, point, offset } of this.markers) {
      const { x, y } = this.pixelOf(point)
      element.style.transform = `translate(${x + offset.x}px, ${y + offset.y}px)`
    }
    // Only the city nearest to the centre has its landmarks named, and far from every city there
    // are none.
    const city = cityAt(this.center)
    const names = (city ? landmarksOf(city) : []).map(({ name, location }) => {
      const { x, y } = this.pixelOf(location)
      return `<text x="${x}" y="${y + 16}" text-anchor="middle" font-size="11" fill="#5d6b7a">${name}</text>`
    })
    const lines = [...this.routes].map((route) => {
      const points = route.map((point) => this.pixelOf(point)).map(({ x, y }) => `${x},${y}`)
      return `<polyline points="${points.join(' ')}" fill="none" stroke="#2f8cf0" stroke-width="6" stroke-linejoin="round"/>`
    })
    // One pixel in size with visible overflow, because the coordinates count from the middle of
    // the map and may be negative. The routes come after the names and so lie over them.
    this.drawing.innerHTML = `<svg aria-hidden="true" width="1" height="1" style="position:absolute;overflow:visible">${[...names, ...lines].join('')}</svg>`
  }
}

const span = (values: number[]) => [Math.min(...values), Math.max(...values)]
