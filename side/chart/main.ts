/*
 * Starts the charts page: hands `jsMethod` to the shell through `window`, then mounts the router's
 * view with Pinia. The routes live in the address's hash, so they also work in a document opened
 * as a file.
 */
import '@/lib/base.css'
import '@/lib/icons/icons.css'
import { createPinia } from 'pinia'
import { createApp } from 'vue'
import { createRouter, createWebHashHistory, RouterView } from 'vue-router'
import Charts from './Charts.vue'
import { jsMethod } from './entries'
import Login from './Login.vue'

Object.assign(window, { jsMethod })

console.log('version', '1.0.0')
console.log('build time', import.meta.env.BUILD_TIME)

const router = createRouter({
  history: createWebHashHistory(),
  routes: [
    { path: '/charts', name: 'Charts', component: Charts },
    { path: '/login', name: 'Login', component: Login },
    { path: '/:other(.*)*', redirect: '/charts' },
  ],
})

createApp(RouterView).use(createPinia()).use(router).mount('#app')
