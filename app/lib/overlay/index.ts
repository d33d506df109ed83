export { default as Overlay } from './Overlay.vue'
