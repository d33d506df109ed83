/*
 * Checks where a row leaves out its line, and that a clickable cell answers to the keyboard.
 */
import { mount } from '@vue/test-utils'
import { defineComponent, nextTick } from 'vue'
import { expect, it, vi } from 'vitest'
import { Cell } from '.'
import { Field } from '../field'

it('draws no line under the last row of each kind', async () => {
  const rows = mount(
    defineComponent({
      components: { Cell, Field },
      template: '<div><Cell /><Cell /><Field /><Field title-class="wide" /></div>',
    }),
  )
  // Two ticks: `useLastInRun` waits for one before it decides, and the class it changes needs
  // another to be rendered.
  await nextTick()
  await nextTick()
  const isLast = [...rows.element.children].map((row) => /-last/.test(row.className))
  expect(isLast).toEqual([false, true, false, true])
})

it('is a button for the keyboard when the page listens, but leaves the keys of its content alone', async () => {
  const press = vi.fn()
  const cell = mount(Cell, { attrs: { onClick: press }, slots: { value: '<input>' } })
  // The key bubbles up from the input, so its target isn't the cell and no press follows.
  await cell.get('input').trigger('keydown', { key: ' ' })
  expect(press).not.toHaveBeenCalled()
  await cell.get('[role=button]').trigger('keydown', { key: ' ' })
  expect(press).toHaveBeenCalledOnce()
})
