export { default as CabinFlightHeader } from './CabinFlightHeader.vue'
export { default as CabinList } from './CabinList.vue'
export { default as FlightAntiFraudTips } from './FlightAntiFraudTips.vue'
