import { createApp } from 'vue'
import Stage from './Stage.vue'

createApp(Stage).mount('#stage')
