export { default as FilterSortBar } from './FilterSortBar.vue'
export { startState, type FilterColumn, type FilterSortState } from './state'
