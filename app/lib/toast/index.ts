/*
 * Builds a notice by hand in the body and takes it away in two steps: its class changes first, and
 * the element goes after `fade` ms.
 */
import { watchEffect } from 'vue'
import { plainMarkup } from '../markup'
import { nextZIndex } from '../stacking'
import './toast.css'

const fade = 200

/** A short notice near the bottom of the screen, above everything, for `duration` ms (2000 unless given). */
export function Toast(notice: string | { message: string; duration?: number }): void {
  const { message, duration } = typeof notice === 'string' ? { message: notice } : notice
  const toast = document.createElement('div')
  toast.className = 'velmora_toast velmora_toast_show velmora_toast__bottom'
  toast.setAttribute('role', 'alert')
  toast.style.zIndex = `${nextZIndex() + 1}`
  // Runs again when reactive state read by `plainMarkup` changes, so `stop` has to end it with the
  // notice.
  const stop = watchEffect(() => (toast.innerHTML = plainMarkup(message)))
  document.body.append(toast)

  // A `duration` of 0 counts as not given.
  setTimeout(() => {
    toast.classList.replace('velmora_toast_show', 'velmora_toast_hide')
    setTimeout(() => {
      stop()
      toast.remove()
    }, fade)
  }, duration || 2000)
}
