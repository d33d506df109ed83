export { default as TravellerList } from './TravellerList.vue'
