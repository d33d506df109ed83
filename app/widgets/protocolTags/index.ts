export { default as FlightProtocolTags } from './FlightProtocolTags.vue'
export { default as OrderProtocolTags } from './OrderProtocolTags.vue'
