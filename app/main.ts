import { createPinia } from 'pinia'
import { createApp } from 'vue'
import '@/lib/base.css'
import '@/core/bridge'
import '@/core/request/questions'
import { ignoreEndedFlows } from '@/core/flow'
import { i18n } from '@/core/i18n'
import { router } from '@/core/router'
import { settings } from '@/settings'
import App from './App.vue'

window._AMapSecurityConfig = { securityJsCode: settings.mapSecurityCode }

const app = createApp(App)
ignoreEndedFlows(app)
app.use(createPinia()).use(router).use(i18n).mount('#app')

// The tables of places are large, and nearly every page looks something up in them: they come right behind the first one.
void router.isReady().then(() => import('@/data/places'))
