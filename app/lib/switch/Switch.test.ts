/*
 * Checks that a tap emits the new value and moves the knob at once, while `aria-checked` changes
 * only when the page has set `modelValue`.
 */
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { Switch } from '.'

it('moves the knob at a tap; the track waits for the page', async () => {
  const control = mount(Switch, { props: { modelValue: false } })
  await control.trigger('click')
  expect(control.emitted('update:modelValue')).toEqual([[true]])
  expect(control.find('.velmora-switch-knob-on').exists()).toBe(true)
  expect(control.attributes('aria-checked')).toBe('false')

  await control.setProps({ modelValue: true })
  expect(control.attributes('aria-checked')).toBe('true')
  await control.setProps({ disabled: true })
  await control.trigger('click')
  // Still the one event of the first tap: a disabled switch emits nothing.
  expect(control.emitted('update:modelValue')).toHaveLength(1)
})
