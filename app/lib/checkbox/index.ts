export { default as Checkbox } from './Checkbox.vue'
export { default as Mark } from './Mark.vue'
