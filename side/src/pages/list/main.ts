/*
 * Creates the list state and starts its page with the entries.
 */
import { startPage } from '../../../page'
import { createList } from './list'
import ListPage from './ListPage.vue'

const list = createList()
startPage(ListPage, { list }, list.entries)
