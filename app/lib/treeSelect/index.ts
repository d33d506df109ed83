export { default as TreeSelect } from './TreeSelect.vue'
