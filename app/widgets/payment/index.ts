export { default as PayMethods } from './PayMethods.vue'
export { usePayment } from './usePayment'
