export { default as TravellerFold } from './TravellerFold.vue'
