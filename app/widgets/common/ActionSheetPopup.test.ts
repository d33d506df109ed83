import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import ActionSheetPopup from './ActionSheetPopup.vue'

const action = [{ name: '全部', selected: true }, { name: '待审批' }]

function open() {
  const sheet = mount(ActionSheetPopup, {
    props: {
      modelValue: true,
      action,
      'onUpdate:modelValue': (modelValue: boolean) => sheet.setProps({ modelValue }),
    },
  })
  return sheet
}

it('reports the choice, then the closing', async () => {
  const sheet = open()
  await sheet.findAll('li button')[1].trigger('click')
  expect(sheet.emitted('change')).toEqual([[action[1]], [null]])
  expect(sheet.props('modelValue')).toBe(false)
})

it('reports a tap beside it as a closing alone, and a closing by the page not at all', async () => {
  const sheet = open()
  await sheet.get('.velmora-overlay').trigger('click')
  expect(sheet.emitted('change')).toEqual([[null]])
  await sheet.setProps({ modelValue: true })
  await sheet.setProps({ modelValue: false })
  expect(sheet.emitted('change')).toHaveLength(1)
})
