/*
 * Mounts the gallery on the page's #app element, with the base styles loaded.
 */
import { createApp } from 'vue'
import '@/lib/base.css'
import Gallery from './Gallery.vue'

createApp(Gallery).mount('#app')
