import { mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { reactive } from 'vue'
import { router, useLoginStore, usePsgStore } from '@/core'
import { costCenterMismatchTip } from '@/services/codes/passenger'
import TripCostBar from './TripCostBar.vue'

beforeEach(() => {
  setActivePinia(createPinia())
  useLoginStore().userVO.parInfo = { costCenter: '研发中心' }
  usePsgStore().selectPsg = [{ costCenter: '市场部', costCenterType: '2' }]
  vi.spyOn(router, 'push').mockResolvedValue(undefined)
})

const search = (fields?: object) =>
  reactive({ showPrivateBook: true, showCostCenter: true, privateBook: '1', ...fields })

it('leaves the cost centre alone on a private trip', async () => {
  const renderData = search()
  const bar = mount(TripCostBar, { props: { renderData } })
  const [business, personal, costCenter] = bar.findAll('button')
  expect(bar.text()).toContain(costCenterMismatchTip)
  await personal.trigger('click')
  await costCenter.trigger('click')
  expect(bar.text()).not.toContain(costCenterMismatchTip)
  expect(router.push).not.toHaveBeenCalled()

  await business.trigger('click')
  await costCenter.trigger('click')
  expect(renderData.privateBook).toBe('1')
  expect(router.push).toHaveBeenCalledWith({ name: 'Costcenter', query: { costCenterType: '2' } })
})

it.each(['addJourney', 'changeJourney', 'firstQueryFilght'])(
  'warns of no other cost centre with %s',
  (mark) => {
    const bar = mount(TripCostBar, { props: { renderData: search({ [mark]: true }) } })
    expect(bar.text()).not.toContain(costCenterMismatchTip)
  },
)
