export { default as FlightWay } from './FlightWay.vue'
