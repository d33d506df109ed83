export { default as DatePicker } from './DatePicker.vue'
