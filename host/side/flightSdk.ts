/** The flight-status SDK: it keeps one followed list, whichever of its pages is open. */
import type { FlightStatus } from '../../side/src/records'
import { delayedFlight, findLegs, followedText, resultPage, statusReply, today, twoLegs } from './flights'
import type { WebView } from './webView'

/** The SDK's ways out of a page. */
export interface Screens {
  openDetail(legs: FlightStatus[]): void
  openAndroidDetail(legs: FlightStatus[]): void
  mention(text: string): void
}

/**
 * All pages share and change this one array, so a flight followed on one page shows on the next.
 * Flights are compared by identity, so what goes in has to be an object from flights.ts, not a
 * copy.
 */
const followed = [delayedFlight, twoLegs[0]]

/**
 * A list opens on the middle page, so that page 1 can be asked for as an earlier one and page 3 as
 * a later one.
 */
const startPage = 2

const platformOf = (view: WebView) => (view.isIos ? 'iphone' : 'android')

/** Takes the requests of a page. `shown` is the flight of a detail page. */
function listen(view: WebView, screens: Screens, shown?: FlightStatus) {
  function follow() {
    const isNew = !followed.includes(shown!)
    if (isNew) followed.push(shown!)
    view.call('showFollowResult', 'subscribe', isNew ? '1' : '-2')
  }

  // Without a position it drops the page's own flight. The check for 0 or more matters: `indexOf`
  // gives -1 for a flight that isn't followed, and `splice(-1, 1)` would remove the last one. A
  // position past the end removes nothing and answers "0".
  function unfollow(position = followed.indexOf(shown!)) {
    const isDone = position >= 0 && followed.splice(position, 1).length > 0
    view.call('showFollowResult', 'cancelSubscribe', isDone ? '1' : '0')
  }

  // A position past the end gives an empty status list, not an error.
  const refresh = (position: number) =>
    view.call('refreshPage', position, statusReply(followed.slice(position, position + 1)))
  const turnPage = (page: number) =>
    view.call(page < startPage ? 'renderPrevPage' : 'renderNextPage', JSON.stringify(resultPage(page)))
  const openFlight = (flightNo: string, from: string) => screens.openDetail(findLegs(flightNo, from))
  const openAirport = (code: string) => screens.mention(`The SDK shows the airport ${code}.`)

  const addresses: Record<string, (values: Record<string, string>) => void> = {
    'flightstatus.airport': ({ code }) => openAirport(code),
    'flightstatus.subscribe/subscribe': follow,
    'flightstatus.subscribe/cancelSubscribe': ({ index }) => unfollow(index ? Number(index) : undefined),
    'flightstatus.subscribe/refresh': ({ index }) => refresh(Number(index)),
    'flightstatus.search/byArea': ({ page }) => turnPage(Number(page)),
    'flightstatus.search/byFlightNo': ({ flightno, dep }) => openFlight(flightno, dep),
  }
  const requests: Record<string, (...values: never[]) => void> = {
    attentionService: follow,
    cancelAttentionService: unfollow,
    refreshBg: refresh,
    refresh,
    service: turnPage,
    go: openFlight,
  }

  if (view.isIos) {
    view.catchScheme('quillmarsdk', ({ host, pathname, searchParams }) =>
      addresses[host + pathname](Object.fromEntries(searchParams)),
    )
  } else {
    view.offer('jsInterface', {
      onNativeFunction: (name: string, ...values: never[]) => requests[name](...values),
    })
    // No departure airport comes with this call, so a flight number with two legs opens with both.
    view.offer('quillmarsdk', {
      go: (flightNo: string) => screens.openAndroidDetail(findLegs(flightNo)),
      goAirport: openAirport,
    })
  }
}

/**
 * Only the first followed flight comes with its status; `refresh` answers for the others by
 * position.
 */
export function attendCards(view: WebView, screens: Screens) {
  listen(view, screens)
  view.whenLoaded(() =>
    view.call('render', platformOf(view), statusReply(followed.slice(0, 1)), followedText(followed)),
  )
}

export function attendList(view: WebView, screens: Screens, search: 'cityPair' | 'flightNo') {
  // A city pair is rendered from a result page, a flight number from a bare array of legs; the
  // mode tells the page which it got.
  const [result, mode] = search === 'cityPair' ? [resultPage(startPage), '0'] : [twoLegs, '1']
  listen(view, screens)
  view.whenLoaded(() =>
    view.call('render', platformOf(view), JSON.stringify(result), followedText(followed), mode, today()),
  )
}

/**
 * Following and unfollowing act on the first leg only. The followed list is read at load, so it
 * includes changes made on earlier pages.
 */
export function attendDetail(view: WebView, screens: Screens, legs: FlightStatus[], ...flags: string[]) {
  listen(view, screens, legs[0])
  view.whenLoaded(() =>
    view.call('render', platformOf(view), statusReply(legs), followedText(followed), ...flags),
  )
}

/** A page of the Android shell alone, whose entry is called once with each of the texts. */
export function attendAndroidPage(view: WebView, screens: Screens, entry: string, texts: string[]) {
  listen(view, screens)
  view.whenLoaded(() => texts.forEach((text) => view.call(entry, text)))
}
