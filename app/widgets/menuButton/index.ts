export { default as MenuButton } from './MenuButton.vue'
