import { afterEach, expect, it, vi } from 'vitest'
import { copyText } from './clipboard'

afterEach(() => vi.unstubAllGlobals())

it.each([
  ['by the command where there is no clipboard object', true, undefined, true],
  ['by the clipboard object when the command is refused', false, { writeText: async () => {} }, true],
  ['nothing when both refuse', false, { writeText: () => Promise.reject(new Error('denied')) }, false],
  ['nothing when the only way is refused', false, undefined, false],
])('copies %s', async (_, commandWorks, clipboard, copied) => {
  let offered: string | undefined
  document.execCommand = () => {
    offered = document.querySelector('textarea')?.value
    return commandWorks
  }
  vi.stubGlobal('navigator', { clipboard })

  expect(await copyText('781-2345678901')).toBe(copied)
  expect(offered).toBe('781-2345678901')
  expect(document.querySelector('textarea')).toBeNull()
})
