/*
 * Shows the traveller's footprint and updates it whenever the shell calls `loadDate` with a
 * record. The reactive object starts with the empty values, and each record is merged over what is
 * shown.
 */
import { shallowReactive } from 'vue'
import { startPage } from '../../page'
import { emptyFootprint, readFootprint, type FootprintRecord } from './footprint'
import FootprintPage from './FootprintPage.vue'

/**
 * A copy, because writes to a reactive object reach the object behind it, and `emptyFootprint`
 * still serves as the source of fallback texts.
 */
const footprint = shallowReactive({ ...emptyFootprint })

function loadDate(record: FootprintRecord) {
  // The new values are complete before the first is written, so the merge reads only old ones.
  // Assigning into the same object keeps the one that the page holds.
  Object.assign(footprint, readFootprint(record, footprint))
}

startPage(FootprintPage, { footprint }, { loadDate })
