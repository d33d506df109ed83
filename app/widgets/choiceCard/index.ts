export { default as ChoiceCard } from './ChoiceCard.vue'
