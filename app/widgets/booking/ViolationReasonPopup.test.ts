import { mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, it } from 'vitest'
import { useLoginStore } from '@/core'
import ViolationReasonPopup from './ViolationReasonPopup.vue'

it('offers the reasons of the product, or words of the user', async () => {
  setActivePinia(createPinia())
  const reason = { reasonCategory: '1', saveReasonType: '1', chineseDesc: '客户指定' }
  useLoginStore().userVO.saveReasonList = [
    { ...reason, reasonCategory: '2', chineseDesc: '酒店已满房' },
    { ...reason, saveReasonType: '2', chineseDesc: '已停用' },
    reason,
  ]
  const own = { chineseDesc: '其他', saveReasonType: 'other', content: '改期' }
  const block = mount(ViolationReasonPopup, {
    props: {
      bookType: '1',
      moduleParams: { contraryPolicy: own },
      policyVOList: [{ reasonDesc: 'A' }, 'B', 'C'],
    },
    attachTo: document.body,
  })
  expect(block.text()).toContain('A；B；C')
  expect(block.get('textarea').element.value).toBe('改期')

  const choose = async (name: string) => {
    await block.get('button.velmora-row').trigger('click')
    const rows = block.findAll('.wheel-item')
    expect(rows.map((row) => row.text())).toEqual(['客户指定', '其他'])
    await rows.find((row) => row.text() === name)!.trigger('click')
    await block.get('.confirm').trigger('click')
    return block.emitted('confirm')!.at(-1)![0]
  }
  expect(await choose('客户指定')).toEqual(reason)
  expect(block.find('textarea').exists()).toBe(false)
  expect(await choose('其他')).toEqual({ ...own, content: '' })
  await block.get('textarea').setValue('航班取消')
  expect(block.emitted('confirm')!.at(-1)).toEqual([{ ...own, content: '航班取消' }])
})
