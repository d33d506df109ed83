export { default as CityPicker } from './CityPicker.vue'
export type { FlightPlace } from './places'
