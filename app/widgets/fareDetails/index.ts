export { default as EnjoyFlyingDetailPopup } from './EnjoyFlyingDetailPopup.vue'
export { default as LccDetailPopup } from './LccDetailPopup.vue'
export { default as OperateRule } from './OperateRule.vue'
export { default as PremiumFareDetailPopup } from './PremiumFareDetailPopup.vue'
