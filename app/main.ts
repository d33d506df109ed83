import { createPinia } from 'pinia'
import { createApp } from 'vue'
import '@/lib/base.css'
import '@/core/bridge'
import { ignoreEndedFlows } from '@/core/flow'
import { i18n } from '@/core/i18n'
import { isTakenOnOutside } from '@/core/outside'
import { router } from '@/core/router'
import { loadAhead } from '@/core/router/loadAhead'
import { settings } from '@/settings'
import App from './App.vue'

window._AMapSecurityConfig = { securityJsCode: settings.mapSecurityCode }
// The road to the server comes with the first page that asks. An answer before that is for the pages before a reload.
window.getNetwork ??= { hybridResponse() {} }

if (!isTakenOnOutside()) {
  const app = createApp(App)
  ignoreEndedFlows(app)
  app.use(createPinia()).use(router).use(i18n).mount('#app')

  loadAhead().catch(console.warn)
}
