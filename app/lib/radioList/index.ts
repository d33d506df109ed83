export { default as RadioList, type RadioAction } from './RadioList.vue'
