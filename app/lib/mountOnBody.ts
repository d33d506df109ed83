import { createApp, type Component } from 'vue'

let mounted = 0

/** Mounts a component outside the page's own tree, at the end of the body. Gives what takes it away at once. */
export function mountOnBody(component: Component, props?: Record<string, unknown>) {
  const app = createApp(component, props)
  app.config.idPrefix = `velmora-${++mounted}`
  const element: Element = app.mount(document.createElement('div')).$el
  document.body.append(element)
  return () => {
    app.unmount()
    element.remove()
  }
}
