import { createApp, type Component } from 'vue'

let mounted = 0

/** Mounts a component outside the page's own tree, at the end of the body. */
export function mountOnBody(component: Component, props?: Record<string, unknown>) {
  const app = createApp(component, props)
  app.config.idPrefix = `velmora-${++mounted}`
  document.body.append(app.mount(document.createElement('div')).$el)
  return app
}
