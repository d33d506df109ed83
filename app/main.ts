import { createPinia } from 'pinia'
import { createApp } from 'vue'
import '@/lib/base.css'
import '@/core/bridge'
import { ignoreEndedFlows } from '@/core/flow'
import { i18n } from '@/core/i18n'
import { isTakenOnOutside } from '@/core/outside'
import { router } from '@/core/router'
import { settings } from '@/settings'
import App from './App.vue'

window._AMapSecurityConfig = { securityJsCode: settings.mapSecurityCode }
// The road to the server comes with the first page that asks. An answer before that is for the pages before a reload.
window.getNetwork ??= { hybridResponse() {} }

if (!isTakenOnOutside()) {
  const app = createApp(App)
  ignoreEndedFlows(app)
  app.use(createPinia()).use(router).use(i18n).mount('#app')

  // Nearly every page looks up a place. The tables are large, so the first page gets on the screen before they come.
  void router.isReady().then(() => setTimeout(() => import('@/data/places'), 500))
}
