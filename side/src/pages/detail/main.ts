/*
 * Creates the detail state and starts its page with the entries.
 */
import { startPage } from '../../../page'
import { createDetail } from './detail'
import DetailPage from './DetailPage.vue'

const detail = createDetail()
startPage(DetailPage, { detail }, detail.entries)
