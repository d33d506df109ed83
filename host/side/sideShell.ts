/** The pages that the stand-in shell opens by themselves, and what it does for each. */
import type { FlightStatus } from '../../side/src/records'
import { log, shell } from '../shell/shell'
import { attendDashboard } from './dashboard'
import { attendAndroidPage, attendCards, attendDetail, attendList, type Screens } from './flightSdk'
import { delayedFlight, resultPage, statusReply } from './flights'
import { emptyFootprint, longFootprint } from './footprints'
import { createWebView, type WebView } from './webView'

interface SidePage {
  /** Below `side/`. */
  path: string
  /** Where the iOS shell opens another. */
  iosPath?: string
  /**
   * Such a page gets the Android objects even while the shell plays the iOS client.
   */
  isAndroidOnly?: boolean
  /**
   * Left out where a page needs nothing from the shell, as with the PDF viewer; no web view is
   * made for it then.
   */
  attend?(view: WebView): void
}

/**
 * The functions name `detail` and `androidDetail`, which are defined further down. That works
 * because they run only on a page's request, after the module has loaded.
 */
const screens: Screens = {
  openDetail: (legs) => show(detail(legs)),
  openAndroidDetail: (legs) => show(androidDetail(legs)),
  mention: (text) => (shell.notice = text),
}

const dashboard = (route: string): SidePage => ({
  path: `chart/index-android.html${route}`,
  iosPath: `chart/index-ios.html${route}`,
  attend: attendDashboard,
})

const list = (search: 'cityPair' | 'flightNo'): SidePage => ({
  path: 'src/pages/list/index.html',
  attend: (view) => attendList(view, screens, search),
})

const detail = (legs: FlightStatus[], ...flags: string[]): SidePage => ({
  path: 'src/pages/detail/index.html',
  attend: (view) => attendDetail(view, screens, legs, ...flags),
})

/**
 * The entry is called once for each text, so without texts it's never called. The first check-in
 * page relies on this: it loads and hears nothing from the shell.
 */
const androidPage = (path: string, entry: string, ...texts: string[]): SidePage => ({
  path,
  isAndroidOnly: true,
  attend: (view) => attendAndroidPage(view, screens, entry, texts),
})

const androidDetail = (legs: FlightStatus[]) =>
  androidPage('html/android/detail.html', 'showDetail', statusReply(legs))

/**
 * The call waits for the load event, by which time the page's ordinary scripts have run and can
 * have defined the entry.
 */
const footprint = (record: object): SidePage => ({
  path: 'html/myFoot_new/index.html',
  attend: (view) => view.whenLoaded(() => view.call('loadDate', record)),
})

const allResultPages = [1, 2, 3].map((page) => JSON.stringify(resultPage(page)))

/**
 * `satisfies` checks each page but keeps the exact keys, from which `SidePageName` is made. A
 * plain type annotation would widen the names to any string.
 */
export const sidePages = {
  Dashboard: dashboard(''),
  'Dashboard: login': dashboard('#/login'),
  'Flights: followed': { path: 'src/pages/search/index.html', attend: (view) => attendCards(view, screens) },
  'Flights: city pair': list('cityPair'),
  'Flights: flight number': list('flightNo'),
  'Flights: detail': detail([delayedFlight]),
  'Flights: detail for the assistant': detail([delayedFlight], 'false', 'true'),
  'Flights: nothing found': detail([]),
  'Android: flight list': androidPage('html/android/list.html', 'showList', ...allResultPages),
  'Android: flight detail': androidDetail([delayedFlight]),
  'Android: no check-in': androidPage('html/checkin/index.html', 'loaddata'),
  'Android: no check-in, with the version': androidPage('html/checkin/index.html', 'loaddata', ''),
  'Android: no check-in, FlightList': androidPage('html/checkin/FlightList.html', 'loaddata'),
  Footprint: footprint(longFootprint),
  'Footprint: empty': footprint(emptyFootprint),
  PDF: { path: 'pdf/index.html?/outside/policy.pdf?edition=2&title=%E5%B7%AE%E6%97%85' },
} satisfies Record<string, SidePage>

export type SidePageName = keyof typeof sidePages

/**
 * Links the two halves of opening a page: `show` sets it, and `welcome` reads it once the new page
 * reports.
 */
let current: SidePage | undefined
/**
 * Grows at each opening, so that showing the same address again still gives a different screen.
 */
let opened = 0

/** HarmonyOS and a browser have no side pages of their own, and get Android's. */
const isIos = (page: SidePage) => shell.client === 'ios' && !page.isAndroidOnly

function show(page: SidePage) {
  current = page
  // The iOS path counts only if the page has one and runs as iOS: the dashboard then opens
  // `index-ios.html`, while the footprint keeps its one path for both.
  const path = (isIos(page) && page.iosPath) || page.path
  shell.screen = { name: 'side', address: `/side/${path}`, view: ++opened }
}

export const openSidePage = (name: SidePageName) => show(sidePages[name])

/** A side page calls it before any script of its own runs. */
function welcome(page: Window) {
  // In place of the script that the flight-status app serves.
  Object.assign(page, { getclientversion: () => '4.2.0' })
  // Runs at each entry of a page, so one that reloads is attended afresh with a new web view, as
  // the page last shown.
  current?.attend?.(createWebView(page, isIos(current), log))
}

declare global {
  interface Window {
    sideShell?: { enter: typeof welcome; open: typeof openSidePage }
  }
}

// Side pages find this through `parent`, so it has to stand on the shell's own window.
window.sideShell = { enter: welcome, open: openSidePage }
