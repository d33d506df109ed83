export { default as DetailMarqueeNotice } from './DetailMarqueeNotice.vue'
export { default as ListNotice } from './ListNotice.vue'
export { default as MarqueeNotice } from './MarqueeNotice.vue'
