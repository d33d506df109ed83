export { default as LetterList, type LetterGroup, type LetterRow } from './LetterList.vue'
