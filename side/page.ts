import '@/lib/base.css'
import '@/lib/icons/icons.css'
import { createApp, type Component } from 'vue'
import { FlowEnded } from '@/lib/flowEnded'

/** Puts a page's entries on `window`, where the shell calls them by name, and shows the page. */
export function startPage(page: Component, props: Record<string, unknown>, entries: object) {
  Object.assign(window, entries)
  const app = createApp(page, props)
  // Escape ends the flow behind a dialog, which is no fault.
  app.config.errorHandler = (error) => error instanceof FlowEnded || console.error(error)
  app.mount('#app')
}
