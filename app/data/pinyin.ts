/** Its dictionary is large, so the index doesn't offer this module: the page that needs it imports it. */
import { pinyin } from 'pinyin-pro'

/** Reads the text as a whole, so a character with two readings gets the one of its word: 重庆 is "chongqing". */
export const getPinyin = (text: string, separator = '', withTone = false) =>
  pinyin(text, { separator, toneType: withTone ? 'symbol' : 'none', nonZh: 'consecutive' })

globalThis.pinyinUtil = { getPinyin }
