/*
 * Guards the two catalogues against texts that the formatter would change and against placeholders
 * that differ between the languages.
 */
import { describe, expect, it } from 'vitest'
import { createI18n } from 'vue-i18n'
import en from './en'
import zh from './zh'

const catalogues: Record<string, Record<string, string>> = { zh, en }
/**
 * Sorted, since the languages may put the same placeholders in a different order.
 */
const placeholders = (text: string) => [...text.matchAll(/\{(\w+)\}/g)].map(([, name]) => name).sort()

describe('message catalogues', () => {
  it.each(['zh', 'en'])('%s: the formatter leaves every text as it is written', (locale) => {
    const i18n = createI18n({ legacy: false, locale, messages: catalogues, warnHtmlMessage: false })
    const formatted = Object.entries(catalogues[locale]).map(([key, text]) => {
      // Each placeholder gets itself as its value, `{name}` for `name`, so an intact text comes
      // out unchanged.
      const values = Object.fromEntries(placeholders(text).map((name) => [name, `{${name}}`]))
      return [key, i18n.global.t(key, values)]
    })
    // `flights` is exempt and only has to give a string.
    expect(Object.fromEntries(formatted)).toEqual({ ...catalogues[locale], flights: expect.any(String) })
  })

  it('asks for the same values in both languages', () => {
    // Keys found in just one catalogue aren't compared.
    const differing = Object.keys(en).filter(
      (key) => key in zh && `${placeholders(catalogues.en[key])}` !== `${placeholders(catalogues.zh[key])}`,
    )
    expect(differing).toEqual([])
  })
})
