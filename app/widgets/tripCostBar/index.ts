export { default as TripCostBar } from './TripCostBar.vue'
