export { default as CellGroup } from './CellGroup.vue'
