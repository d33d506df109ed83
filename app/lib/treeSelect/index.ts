export { default as TreeSelect, type TreeSelection } from './TreeSelect.vue'
