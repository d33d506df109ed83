export { default as TrainDetailInfoShowForPay } from './TrainDetailInfoShowForPay.vue'
