import countries from './tables/countries.txt?raw'
import { rowsOf } from './rows'

/** Each row: Chinese name, English name, PINYIN and ISO code, joined by "|". */
export const countryTable = /* @__PURE__ */ rowsOf(countries)

const countryRow = (code?: string | null) =>
  countryTable.find((row) => code && row.endsWith(`|${code}`))?.split('|') ?? []

export const countryChineseName = (code?: string | null) => countryRow(code)[0] ?? ''

export const countryEnglishName = (code?: string | null) => countryRow(code)[1] ?? ''
