export { default as BookContactBlock } from './BookContactBlock.vue'
