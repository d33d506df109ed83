import { createPinia } from 'pinia'
import { createApp, h } from 'vue'
import { createI18n } from 'vue-i18n'
import { createRouter, createWebHashHistory, RouterView } from 'vue-router'

/** The least that a page can be on the libraries of the pages: one route that shows a word. */
const router = createRouter({
  history: createWebHashHistory(),
  routes: [{ path: '/:any(.*)*', component: () => import('./page') }],
})

createApp({ render: () => h(RouterView) })
  .use(createPinia())
  .use(router)
  .use(createI18n({ legacy: false, locale: 'zh', messages: {} }))
  .mount('#app')
