export { default as defaultAvatarUrl } from './avatar.svg'
export { default as HomeMallBlock } from './HomeMallBlock.vue'
export { useGreyMode } from './useGreyMode'
