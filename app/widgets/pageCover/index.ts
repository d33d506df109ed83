export { default as PageCover } from './PageCover.vue'
