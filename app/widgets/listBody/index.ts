export { default as ListBody } from './ListBody.vue'
