import type { Component } from 'vue'
import { withNeedsChecked } from './needs'

const pages = import.meta.glob<Component>(['../pages/*/index.vue', '../../pages/*/*/index.vue'], {
  import: 'default',
})

const fileOf = (folder: string) =>
  folder.startsWith('core/') ? `../pages/${folder.slice(5)}/index.vue` : `../../pages/${folder}/index.vue`

/** The page in a folder of the route table. */
export const loadPageOf = (folder: string) => () => pages[fileOf(folder)]().then(withNeedsChecked)
