/*
 * Follows the shared `i18n` object from before its first catalogue to after its second.
 */
import { expect, it, vi } from 'vitest'
import { i18n, loadLanguage } from '.'

it('shows a key until its text has come, and stays Chinese with the English texts beside it', async () => {
  const { t, locale, messages } = i18n.global
  expect(t('login')).toBe('login')
  // Nobody asks for Chinese here: importing the module has already started that load.
  await vi.waitFor(() => expect(t('login')).toBe('登 录'), 4000)
  await loadLanguage('en')
  expect(Object.keys(messages.value)).toEqual(['zh', 'en'])
  expect([locale.value, t('login'), t('请输入退票说明')]).toEqual(['zh', '登 录', '请输入退票说明'])
})
