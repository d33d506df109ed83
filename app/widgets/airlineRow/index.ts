export { default as AirlineList } from './AirlineList.vue'
