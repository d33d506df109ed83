/*
 * Shows the details of the flights that the Android shell passes to `showDetail` as JSON text.
 * Each reply is parsed and mapped first, then added to the reactive list that the mounted page was
 * given, so a later call appends and does not replace.
 */
import { shallowReactive } from 'vue'
import { startPage } from '../../page'
import { addLoaderEvent } from './addLoaderEvent'
import DetailPage from './DetailPage.vue'
import { detailOf, flightsIn, type FlightDetail } from './flights'

const flights = shallowReactive<FlightDetail[]>([])

function showDetail(statusReply: string) {
  flights.push(...flightsIn(statusReply, 'pflystatus').map(detailOf))
}

startPage(DetailPage, { flights }, { showDetail, addLoaderEvent })
