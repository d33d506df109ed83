/*
 * Creates the search state and starts its page with the entries.
 */
import { startPage } from '../../../page'
import { createSearch } from './search'
import SearchPage from './SearchPage.vue'

const search = createSearch()
startPage(SearchPage, { search }, search.entries)
