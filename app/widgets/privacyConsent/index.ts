export { default as OperatorContact } from './OperatorContact.vue'
export { default as PrivacyPolicy } from './PrivacyPolicy.vue'
export { usePrivacyPolicy } from './usePrivacyPolicy'
