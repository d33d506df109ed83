export { default as BookPsgBlock } from './BookPsgBlock.vue'
