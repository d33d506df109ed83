export { default as Uploader } from './Uploader.vue'
