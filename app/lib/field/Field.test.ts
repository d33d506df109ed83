/*
 * Mounts the field and compares what its control shows with what it emits. Masking depends on the
 * focus, so the first case walks through focus, typing, an outside change and blur in that order.
 * The others cover a page that rewrites its input, the multi-line counter and a read-only opener.
 */
import { mount } from '@vue/test-utils'
import { defineComponent, nextTick } from 'vue'
import { expect, it, vi } from 'vitest'
import { Field } from '.'

it('masks while unfocused, and always reports the plain text', async () => {
  // Writes each emitted text back into the prop, as `v-model` would; otherwise the prop would stay
  // at the first number.
  const field = mount(Field, {
    props: {
      modelValue: '13812345678',
      encrypt: true,
      encrypt_s: '3',
      encrypt_e: '2',
      'onUpdate:modelValue': (modelValue: string) => field.setProps({ modelValue }),
    },
  })
  const input = field.get('input')
  expect(input.element.value).toBe('138******78')

  await input.trigger('focus')
  expect(input.element.value).toBe('13812345678')
  await input.setValue('13987654321')
  // A value set by the page during the focus shows in plain form and adds no event of its own, so
  // the list of updates below holds the typed number alone.
  await field.setProps({ modelValue: '13987650000' })
  expect(input.element.value).toBe('13987650000')

  await input.trigger('blur')
  expect(input.element.value).toBe('139******00')
  expect(field.emitted('update:modelValue')).toEqual([['13987654321']])
  expect([field.emitted('focus'), field.emitted('blur')]).toEqual([[[]], [[]]])
})

it('shows what the page holds when the page drops a character', async () => {
  const page = mount(
    defineComponent({
      components: { Field },
      // The page ends on "12", the value it began with, so the control has to lose the "a"
      // although the bound value is the same as before.
      data: () => ({ pin: '12' }),
      template: `<Field v-model="pin" @input="pin = pin.replace(/\\D/g, '')" />`,
    }),
  )
  await page.get('input').setValue('12a')
  await nextTick()
  expect(page.get('input').element.value).toBe('12')
})

it('counts the characters of a multi-line field against 100, and never masks it', () => {
  const field = mount(Field, {
    props: { type: 'textarea', modelValue: 'x'.repeat(30), maxlength: 200, encrypt: true },
  })
  // Compares `textContent`, since `text()` would trim the trailing space. The 200 of `maxlength`
  // doesn't alter the count's 100.
  expect(field.get('.velmora-field-textarea-num').element.textContent).toBe('30/100 ')
  expect(field.get('textarea').element.value).toBe('x'.repeat(30))
})

it('holds a multi-line field to the limit that it counts against', () => {
  const field = mount(Field, { props: { type: 'textarea', modelValue: '出差', limit: 500 } })
  expect(field.get('.velmora-field-textarea-num').text()).toBe('2/500')
  expect(field.get('textarea').attributes('maxlength')).toBe('500')
})

it('opens a picker from a read-only field by tap and by key', async () => {
  const open = vi.fn()
  const field = mount(Field, { props: { readonly: true }, attrs: { onClick: open } })
  await field.get('input').trigger('click')
  await field.get('input').trigger('keydown', { key: 'Enter' })
  expect(open).toHaveBeenCalledTimes(2)
})
