export { default as TravelOrderCell } from './TravelOrderCell.vue'
