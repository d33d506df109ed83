/*
 * Checks the popup's events, the visibility of its mask and panel, where the focus goes, and its
 * order against a dialog.
 */
import { mount } from '@vue/test-utils'
import { expect, it, onTestFinished, vi } from 'vitest'
import { Dialog } from '../dialog'
import { Popup } from '.'

it('tells of every change, and hides its mask ahead of the page', async () => {
  const popup = mount(Popup, {
    props: { show: false },
    attrs: { style: { zIndex: 5 } },
    attachTo: document.body,
  })
  // Names come in the order of their first event, each with its count so far.
  const events = () => Object.entries(popup.emitted()).map(([name, calls]) => [name, calls.length])
  const [mask, panel] = [
    popup.find<HTMLElement>('.velmora-overlay'),
    popup.find<HTMLElement>('.velmora-popup'),
  ]
  const shown = () => [mask.isVisible(), panel.isVisible()]

  await popup.setProps({ show: true })
  // `close` is emitted on opening as well, so it stands at 1 before anything has closed.
  expect(events()).toEqual([['close', 1]])
  expect(shown()).toEqual([true, true])
  expect([Number(mask.element.style.zIndex) > 5, panel.element.style.zIndex]).toEqual([true, '5'])

  await mask.trigger('click')
  expect(events()).toEqual([
    ['close', 2],
    ['update:show', 1],
  ])
  expect(popup.emitted('update:show')).toEqual([[false]])
  // The page hasn't answered `update:show` yet, so `show` is still true: the mask goes at once and
  // the panel waits for the prop.
  expect(shown()).toEqual([false, true])

  await popup.setProps({ show: false })
  expect(shown()).toEqual([false, false])
})

it('gives the focus back, also after a tap on the mask', async () => {
  const opener = document.body.appendChild(document.createElement('button'))
  opener.focus()
  const popup = mount(Popup, { props: { show: true }, attachTo: document.body })
  const panel = popup.get<HTMLElement>('.velmora-popup').element
  await vi.waitFor(() => expect(document.activeElement).toBe(panel))
  // Leaves the focus on neither the panel nor the opener, as a tap on the mask does. Closing must
  // still return it to the opener.
  panel.blur()
  await popup.setProps({ show: false })
  expect(document.activeElement).toBe(opener)
})

it('stays below a later dialog when it is reopened at once', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const popup = mount(Popup, { props: { show: true }, attachTo: document.body })
  await popup.setProps({ show: false })
  await popup.setProps({ show: true })
  void Dialog.alert('请选择原因')
  // Lets anything that the quick closing and reopening left on a timer run out; it must not lift
  // the popup above the dialog.
  await vi.advanceTimersByTimeAsync(300)
  const order = (element: Element | null) => Number((element as HTMLElement).style.zIndex)
  expect(order(popup.get('.velmora-popup').element)).toBeLessThan(
    order(document.querySelector('.velmora-dialog')),
  )
})
