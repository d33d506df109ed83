export { default as PsgCell } from './PsgCell.vue'
export { default as TravellerRow } from './TravellerRow.vue'
