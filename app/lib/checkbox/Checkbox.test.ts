/*
 * Checks which taps and keys toggle the checkbox, and what value it sends.
 */
import { mount } from '@vue/test-utils'
import { h } from 'vue'
import { expect, it } from 'vitest'
import { Checkbox } from '.'

it('toggles by its label and by key, but not by a link that keeps its tap', async () => {
  const checkbox = mount(Checkbox, {
    slots: {
      default: () => ['同意', h('a', { onClick: (event: Event) => event.stopPropagation() }, '条款')],
    },
  })
  await checkbox.get('a').trigger('click')
  expect(checkbox.emitted()).not.toHaveProperty('update:modelValue')
  await checkbox.get('span').trigger('click')
  // Plays the part of the page's `v-model`: now that the value is true, the key has to send false.
  await checkbox.setProps({ modelValue: true })
  await checkbox.get('[role=checkbox]').trigger('keydown', { key: ' ' })
  expect(checkbox.emitted('update:modelValue')).toEqual([[true], [false]])
})
