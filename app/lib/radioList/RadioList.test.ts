/*
 * Taps rows of the list and compares the value that `confirm` carries.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { RadioList } from '.'

/**
 * Values start at 1 and rows at 0, so a tap on row 1 confirms 2.
 */
const actions = ['一', '二', '三'].map((name, index) => ({ name, value: index + 1 }))

function mountList(props: Record<string, unknown>) {
  const list = mount(RadioList, { props: { actions, ...props }, attachTo: document.body })
  return {
    list,
    tap: (row: number) => list.findAll('.radio-item')[row].trigger('click'),
    // Taps the confirm button and gives the first argument of the latest event, so it can be
    // called repeatedly in one test.
    async confirmed() {
      await list.get('.radio-header_confirm').trigger('click')
      return list.emitted('confirm')!.at(-1)![0]
    },
  }
}

it('confirms one value, or "" when none is chosen', async () => {
  const { list, tap, confirmed } = mountList({ actionIndex: -1 })
  await list.setProps({ show: true })
  expect(list.emitted()).toMatchObject({ 'update:show': [[true]], close: [[]] })
  expect(await confirmed()).toBe('')
  await tap(1)
  expect(await confirmed()).toBe(2)
  expect(list.emitted('update:show')!.at(-1)).toEqual([false])
  list.unmount()
})

it('confirms several values in the order chosen', async () => {
  const { list, tap, confirmed } = mountList({ isCheckbox: true })
  // The second tap on row 1 takes it out again, which leaves rows 2 and 0, that is, the values 3
  // and 1.
  for (const row of [2, 1, 0, 1]) await tap(row)
  expect(await confirmed()).toEqual([3, 1])
  list.unmount()
})

it('keeps the choice between openings unless told another one', async () => {
  const { list, tap, confirmed } = mountList({})
  await tap(2)
  // Row 2 stays chosen throughout. It counts as no choice while the list is too short or its
  // actions are disabled, and confirms 3 once the full list is back. Only a new `actionIndex`
  // replaces it.
  await list.setProps({ show: true, actions: actions.slice(0, 2) })
  expect(await confirmed()).toBe('')
  await list.setProps({ actions: actions.map((action) => ({ ...action, disabled: true })) })
  expect(await confirmed()).toBe('')
  await list.setProps({ show: false, actions })
  expect(await confirmed()).toBe(3)
  await list.setProps({ show: true, actionIndex: 0 })
  expect(await confirmed()).toBe(1)
  list.unmount()
})

it('shows the detail at a tap on a name and chooses at a tap beside it', async () => {
  const { list, tap, confirmed } = mountList({
    actions: [
      { name: '二等座', value: 'O', detail: '余票3张' },
      { name: '无座', value: 'W', disabled: true },
    ],
  })
  // A tap on the name of an action with a `detail` opens the dialog and leaves the choice empty.
  await list.get('.radio-item_name').trigger('click')
  await flushPromises()
  expect(document.querySelector('.velmora-dialog')?.textContent).toMatch(/二等座.*余票3张/)
  expect(await confirmed()).toBe('')
  // The row is disabled, so the tap chooses nothing.
  await tap(1)
  expect(await confirmed()).toBe('')
  await tap(0)
  expect(await confirmed()).toBe('O')
  list.unmount()
})
