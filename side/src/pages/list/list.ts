/** The flights between two cities, page by page, or the legs of one flight number. */
import { shallowReactive } from 'vue'
import { sendRequest } from '../../bridge'
import {
  isFollowed,
  readRecord,
  type FlightStatus,
  type FollowedFlight,
  type JsonText,
  type ResultPage,
} from '../../records'
import { createPaging, type Direction, type Paging } from './paging'

export interface Row {
  /**
   * Counts on through every render and added page, so no two rows of one list share an id.
   */
  id: number
  flight: FlightStatus
  followed: boolean
}

const cityPairMode = '0'

export function createList() {
  // Shallow: only replacing a member such as `rows` redraws, not changing the array in place.
  const state = shallowReactive({
    isDrawn: false,
    rows: [] as Row[],
    /** Only between two cities. */
    paging: undefined as Paging | undefined,
  })
  let platform = ''
  let followedList: FollowedFlight[] = []
  let flightDate: string | undefined
  let lastId = 0

  const rowsOf = (flights?: FlightStatus[] | null) =>
    (flights ?? []).map((flight): Row => {
      // A match on either the searched date or the flight's own is enough. Missing dates are
      // dropped, or a followed entry without a date would match them.
      const dates = [flightDate, flight.pdate1].filter(Boolean)
      return { id: ++lastId, flight, followed: isFollowed(flight, followedList, dates) }
    })

  function render(kind: string, result?: JsonText, list?: JsonText, mode?: string, date?: string) {
    // Between two cities the flights come wrapped in a page; in any other mode the text is a bare
    // array of legs.
    const page = mode === cityPairMode ? readRecord<ResultPage>(result) : undefined
    const flights = mode === cityPairMode ? page?.pcont : readRecord<FlightStatus[]>(result)
    followedList = readRecord(list) ?? []
    platform = kind
    flightDate = date
    // `rowsOf` reads the followed list and the date, so both must be set before this.
    state.rows = rowsOf(flights)
    // The numbers may arrive as texts: page '2' with pageSize '3' starts at 2 of 3 pages. Without
    // a page there is no paging.
    state.paging = page && createPaging(Number(page.page), Number(page.pageSize), askForPage)
    state.isDrawn = true
  }

  const askForPage = (page: number, direction: Direction) =>
    sendRequest(platform, 'resultPage', page, direction)

  function addPage(direction: Direction, text: string) {
    const page: ResultPage = JSON.parse(text)
    const rows = rowsOf(page.pcont)
    // Earlier flights go in front and later ones behind, so the rows stay in page order.
    state.rows = direction === 'next' ? [...state.rows, ...rows] : [...rows, ...state.rows]
    // Ends the wait, so that the next pull can ask again, and takes over the latest number of
    // pages.
    state.paging?.arrived(direction, Number(page.pageSize))
  }

  function openFlight({ pflycode, pairport1, pairport2, airlineChnName }: FlightStatus) {
    // Missing fields go as empty texts, so the arguments after them keep their places.
    sendRequest(platform, 'flight', pflycode ?? '', pairport1 ?? '', pairport2 ?? '', airlineChnName ?? '')
  }

  const entries = {
    render,
    renderNextPage: (text: string) => addPage('next', text),
    renderPrevPage: (text: string) => addPage('previous', text),
  }
  return { state, entries, openFlight }
}

export type List = ReturnType<typeof createList>
