import type { Component } from 'vue'
import { withNeedsChecked } from './needs'

type Modules<T> = Record<string, () => Promise<{ default: T }>>

const corePages = import.meta.glob('../pages/*/index.vue') as Modules<Component>

/** Each area lists its own pages, with all the files that they need: the first page doesn't wait for the other lists. */
const areas = import.meta.glob('../../pages/*/pages.ts') as Modules<Modules<Component>>

async function importPage(area: string, name: string) {
  if (area === 'core') return corePages[`../pages/${name}/index.vue`]()
  const { default: pages } = await areas[`../../pages/${area}/pages.ts`]()
  return pages[`./${name}/index.vue`]()
}

/** The page in a folder of the route table. */
export const loadPageOf = (folder: string) => async () => {
  const [area, name] = folder.split('/')
  const { default: page } = await importPage(area, name)
  return withNeedsChecked(page)
}
