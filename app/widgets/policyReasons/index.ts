export { default as ViolationReasonPopup } from './ViolationReasonPopup.vue'
