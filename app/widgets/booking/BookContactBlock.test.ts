import { mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { router, usePsgStore } from '@/core'
import BookContactBlock from './BookContactBlock.vue'

it('shows the contact of the booking and names only its place to be edited', async () => {
  setActivePinia(createPinia())
  const contact = { contact_index: 1, parChnName: '陈静', mobile: '13800010003', defaultContact: true }
  usePsgStore().contactPsg = [
    { ...contact, contact_index: 0, parChnName: '张伟', defaultContact: false },
    { ...contact, certCardVOAPPs: [{ type: '2', certNO: 'E12345678' }] },
  ]
  const push = vi.spyOn(router, 'push').mockResolvedValue(undefined)
  const row = mount(BookContactBlock).get('button.velmora-row')
  expect(row.text()).toBe('陈静138******03')
  await row.trigger('click')
  expect(push).toHaveBeenCalledWith({
    name: 'BookModifyContact',
    query: { contactInfo: '{"contact_index":1}' },
  })
})
