export { default as ApvOrderCell } from './ApvOrderCell.vue'
export { default as MarlundApvFormCell } from './MarlundApvFormCell.vue'
export { isApvOrderCellShown } from './requirement'
