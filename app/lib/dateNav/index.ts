export { default as DateNav } from './DateNav.vue'
