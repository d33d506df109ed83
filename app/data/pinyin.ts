/** Its dictionary is large, so the index doesn't offer this module: the page that needs it imports it. */
import { customPinyin, pinyin } from 'pinyin-pro'

// Places that its dictionary would put under a wrong letter.
customPinyin({
  单县: 'shàn xiàn',
  涡阳: 'guō yáng',
  歙县: 'shè xiàn',
  浚县: 'xùn xiàn',
  蔚县: 'yù xiàn',
  尉犁: 'yù lí',
  筠连: 'jūn lián',
  宕昌: 'tàn chāng',
  曾都: 'zēng dū',
  召陵: 'shào líng',
})

/** Reads the text as a whole, so a character with two readings gets the one of its word: 重庆 is "chongqing". */
export const getPinyin = (text: string, separator = '', withTone = false) =>
  pinyin(text, { separator, toneType: withTone ? 'symbol' : 'none', nonZh: 'consecutive' })

globalThis.pinyinUtil = { getPinyin }
