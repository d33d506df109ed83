import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { h } from 'vue'
import { usePaged } from '@/core'
import { groupByMonth } from '@/data'
import PagedList from './PagedList.vue'

function openList(query: Parameters<typeof usePaged<string>>[0]) {
  const list = usePaged(query)
  const render = () =>
    h(
      PagedList<string>,
      {
        list,
        months: groupByMonth(list.rows.value, (day) => day),
        monthTitle: (month) => `下单日期：${month}`,
      },
      { default: ({ rows }: { rows: string[] }) => h('p', rows.join()) },
    )
  return { list, page: mount(() => h('main', render()), { global: { config: { errorHandler() {} } } }) }
}

it('heads a month once, though it spans two pages', async () => {
  const pages = [['2026-03-02'], ['2026-03-01', '2026-02-27']]
  const { list, page } = openList(async (number) => ({ resultList: pages[number - 1], totalPage: 2 }))
  await flushPromises()
  await list.load()
  await flushPromises()

  expect(page.findAll('section').map((month) => month.text())).toEqual([
    '下单日期：2026-032026-03-02,2026-03-01',
    '下单日期：2026-022026-02-27',
  ])
})

it('tells a failed list from an empty one, and asks again', async () => {
  const query = vi.fn().mockRejectedValueOnce(new Error('busy')).mockResolvedValue({ resultList: [] })
  const { page } = openList(query)
  await flushPromises()
  expect(page.get('.velmora-state p').text()).toBe('加载失败')

  await page.get('.velmora-state button').trigger('click')
  await flushPromises()
  expect(page.get('.velmora-state p').text()).toBe('暂无订单')
  expect(query.mock.calls).toEqual([[1], [1]])
})
