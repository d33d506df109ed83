export { default as Picker } from './Picker.vue'
