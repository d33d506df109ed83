import { createI18n } from 'vue-i18n'
import { keepTrying } from '@/data/keepTrying'

const catalogues = {
  zh: () => import('./messages/zh'),
  en: () => import('./messages/en'),
}

export const i18n = createI18n({
  legacy: false,
  locale: 'zh',
  fallbackLocale: false,
  missingWarn: false,
  messages: {} as Record<string, Record<string, string>>,
})

/** Adds a catalogue; the language shown stays Chinese. Until it has come, a text shows as its key. */
export async function loadLanguage(lang: keyof typeof catalogues) {
  const { default: messages } = await keepTrying(async () => catalogues[lang]())
  i18n.global.setLocaleMessage(lang, messages)
}

void loadLanguage('zh')
