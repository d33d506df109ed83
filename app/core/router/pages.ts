import type { Component } from 'vue'
import { withNeedsChecked } from './needs'

type PageLoader = () => Promise<Component>

const pages = import.meta.glob<Component>(['../pages/*/index.vue', '../../pages/*/*/index.vue'], {
  import: 'default',
})

const loaderOf = (folder: string): PageLoader | undefined =>
  pages[
    folder.startsWith('core/') ? `../pages/${folder.slice(5)}/index.vue` : `../../pages/${folder}/index.vue`
  ]

/** The page in a folder of the route table; the not-found page while there is none. */
export function loadPageOf(folder: string): PageLoader {
  const load = loaderOf(folder) ?? loaderOf('core/notFound')!
  return () => load().then(withNeedsChecked)
}
