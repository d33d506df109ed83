export { default as CertTypePicker } from './CertTypePicker.vue'
export { default as GenderPicker } from './GenderPicker.vue'
export { default as HourPicker } from './HourPicker.vue'
export { default as NationPicker } from './NationPicker.vue'
