import type { Component } from 'vue'

type PageLoader = () => Promise<Component>

const pages = import.meta.glob<Component>(['../pages/*/index.vue', '../../pages/*/*/index.vue'], {
  import: 'default',
})

const loaderOf = (folder: string): PageLoader | undefined =>
  pages[
    folder.startsWith('core/') ? `../pages/${folder.slice(5)}/index.vue` : `../../pages/${folder}/index.vue`
  ]

/** The page in a folder of the route table; the not-found page while there is none. */
export const loadPageOf = (folder: string): PageLoader => loaderOf(folder) ?? loaderOf('core/notFound')!
