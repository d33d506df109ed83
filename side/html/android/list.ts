/*
 * Shows the flight rows that the Android shell passes to `showList` as a page of results in JSON.
 * Further pages are appended to the same reactive list, which the mounted page reads.
 */
import { shallowReactive } from 'vue'
import { startPage } from '../../page'
import { addLoaderEvent } from './addLoaderEvent'
import { flightsIn, rowOf, type FlightRow } from './flights'
import ListPage from './ListPage.vue'

const rows = shallowReactive<FlightRow[]>([])

function showList(resultPage?: string | null) {
  // Only a missing page is answered with false. An empty text goes on to the parser and throws,
  // with the rows unchanged.
  if (resultPage === undefined || resultPage === null) return false
  rows.push(...flightsIn(resultPage, 'pcont').map(rowOf))
}

startPage(ListPage, { rows }, { showList, addLoaderEvent })
