export { default as RadioList } from './RadioList.vue'
