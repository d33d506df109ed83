/*
 * Runs two overlapping notices on a fake clock and reads their text and stacking from the
 * document.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { Toast } from '.'

const shown = () =>
  [...document.querySelectorAll<HTMLElement>('.velmora_toast_show')].map((toast) => toast.innerHTML)

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

it('each notice ends on its own time, and the newest lies on top', () => {
  document.body.innerHTML = '<div style="z-index: 40"></div>'
  Toast('第一行<br>第二行')
  vi.advanceTimersByTime(500)
  Toast({ message: '定位失败', duration: 5000 })
  expect(shown()).toEqual(['第一行<br>第二行', '定位失败'])
  const orders = [...document.querySelectorAll<HTMLElement>('.velmora_toast')].map(
    (toast) => toast.style.zIndex,
  )
  // The div at 40 is the highest at first, so the notices take 42 and then 44.
  expect(orders).toEqual(['42', '44'])

  vi.advanceTimersByTime(1500)
  expect(shown()).toEqual(['定位失败'])
  // Now at 6000 ms: the second notice ended at 5500 and left the document after its fade.
  vi.advanceTimersByTime(4000)
  expect(document.querySelector('.velmora_toast')).toBeNull()
})
