import { createApp } from 'vue'
import { signIn } from './shell'
import Stage from './Stage.vue'

// The pages of an address ask the server as soon as they stand.
void signIn().then(() => createApp(Stage).mount('#stage'))
