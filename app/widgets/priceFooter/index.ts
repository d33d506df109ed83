export { default as BookPriceFooter } from './BookPriceFooter.vue'
export type { PriceItem } from './prices'
