import { mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { usePsgStore } from '@/core'
import { Dialog } from '@/lib'
import BookPsgBlock from './BookPsgBlock.vue'

it('shows the travellers by the names of their tickets, and takes one out after a question', async () => {
  setActivePinia(createPinia())
  const certCardVOAPPs = [
    { certName: '护照', certNO: 'E10203040' },
    { certName: '身份证', certNO: '110105199003070211', defaultCert: true },
  ]
  const store = usePsgStore()
  store.selectPsg = [
    { parId: 1, parChnName: '张伟', hostName: 'ZHANG/WEI', certCardVOAPPs },
    { seqId: 2, parChnName: '高远', hostName: '高远' },
  ]
  const block = mount(BookPsgBlock, { props: { fromType: 'FLIGHT', addJourney: true } })
  const rows = () => block.findAll('.velmora-row-main').map((row) => row.text().replace(/\s+/g, ' '))
  expect(rows()).toEqual(['ZHANG/WEI 身份证 110*************11', '高远 临客'])

  const confirm = vi.spyOn(Dialog, 'confirm').mockResolvedValue()
  await block.get('[aria-label="删除ZHANG/WEI"]').trigger('click')
  await vi.waitFor(() => expect(rows()).toEqual(['高远 临客']))
  expect(confirm).toHaveBeenCalledWith('是否删除该乘客?')
  expect(store.selectPsg).toHaveLength(2)
  expect(block.get('header').text()).toContain('添加乘客')
})
