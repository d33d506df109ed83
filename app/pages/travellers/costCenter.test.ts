/*
 * Drives the cost centre page in a started app whose server answers can be set, then checks the
 * helper functions on plain data. The page tests fill the stores before they open the address, tap
 * controls by their visible text, and read the outcome from the stores, the recorded requests and
 * the route. The last three tests need no app.
 */
import { expect, it } from 'vitest'
import { useCostCenterStore, useLoginStore, usePsgStore, useTravelStore } from '@/core'
import { companyRootFault } from '@/services/costCenter'
import { asked, dialog, goBack, host, openPage, outside, route, startApp, tap, text } from '@host/testing'
import { findCenter, travellerFields } from './Costcenter/choice'
import { levelsAround } from './CostcenterList/levels'

/**
 * The depth is the number of slashes in the name: "北辰" lies at 0, "A/B/x" at 2.
 */
const center = (costCenterName: string, depId?: number) => ({
  costCenterName,
  depId,
  depLevel: costCenterName.split('/').length - 1,
})

it('charges all travellers to the cost centre that was chosen in the tree', async () => {
  startApp({ user: 'liuyang' })
  const store = usePsgStore()
  store.COMMIT_SELECT_PSG([useLoginStore().userVO.parInfo!, { seqId: 1 }])
  useTravelStore().travelList[0].psg = [{ parId: 5 }]
  await openPage('/costcenter?fromPage=travel')
  expect(text()).toContain('北辰科技/研发中心')

  await tap('部门名称')
  await tap('北辰科技')
  await tap('北辰科技/市场部')
  await tap('保 存')
  expect(dialog()).toBe('北辰科技/市场部')
  await tap('确定')
  // The rule of department 2 was asked for before that of the chosen department 3. Both arrays
  // must have the same length, so a further request would fail here too.
  expect(asked('queryApvRule')).toMatchObject([{ departmentIdEq: 2 }, { departmentIdEq: 3 }])
  await tap('项目成本中心')
  await tap('保 存')
  expect(dialog()).toBe('请选择项目成本中心')
  await tap('确认')

  await tap('部门成本中心')
  // The department picked earlier has outlasted the visit to the project tab, so it is saved
  // without being picked again.
  await tap('保 存')
  const charged = {
    costCenter: '北辰科技/市场部',
    costCenterType: '1',
    departmentId: 3,
    departmentName: '市场部',
  }
  expect(store.selectPsg).toMatchObject([
    { parId: 10002, ...charged, apvrule: { apvRuleId: 401 } },
    { seqId: 1, ...charged, travelProxy: { travelPolicyId: 301 } },
  ])
  // The journey has its own list of travellers, and parId 5 is not among the selected ones above.
  expect(useTravelStore().travelList[0].psg).toMatchObject([{ parId: 5, ...charged }])
  expect(route().path).toBe(outside)
})

it('saves nothing while the cost centres are missing, and forgets the choice with the page', async () => {
  startApp({ user: 'liuyang' })
  usePsgStore().COMMIT_SELECT_PSG([useLoginStore().userVO.parInfo!])
  host.trouble('queryTravelPolicy', { code: 'BIZ_BUSY', text: '系统繁忙' })
  await openPage('/costcenter')
  expect(text()).not.toContain('保 存')
  // Lifts the failure before the reload, which would otherwise run into it again.
  host.trouble('queryTravelPolicy')
  await tap('确认')
  await tap('重新加载')
  expect(text()).toContain('保 存')
  // Checked first, so that the null after going back proves a clearing.
  expect(useCostCenterStore().costCenter).not.toBeNull()
  await goBack()
  expect(useCostCenterStore().costCenter).toBeNull()
})

it('offers no saving where there are no cost centres, which would take the policy away', async () => {
  startApp({ user: 'liuyang' })
  host.answers.queryItemCostCenters = () => []
  await openPage('/costcenter?costCenterType=2')
  // Shows that the page was drawn; otherwise the absent button would prove nothing.
  expect(text()).toContain('项目名称')
  expect(text()).not.toContain('保 存')
})

it('forgets the choice when the user goes home', async () => {
  await openPage('/costcenter')
  expect(useCostCenterStore().costCenter).not.toBeNull()
  await tap('首页')
  expect(useCostCenterStore().costCenter).toBeNull()
})

it('finds a cost centre by its id, and the company only where there is none', () => {
  const centers = [center('北辰'), center('北辰/研发', 2), center('北辰/市场', 3)]
  expect(findCenter(centers, '1', { depId: '3' })).toBe(centers[2])
  // An unknown id finds nothing. Only a record without an id falls back to the company, and a null
  // record finds nothing either.
  expect(findCenter(centers, '1', { depId: 9 })).toBeUndefined()
  expect(findCenter(centers, '1', {})).toBe(centers[0])
  expect(findCenter(centers, '1', null)).toBeUndefined()
  expect(companyRootFault({ ...centers[0], corpCode: 'korhaltjx' })).toBe(
    '请选择公司下属的部门（或项目）成本中心!',
  )
})

it('lets the policy alone say whether both are for international travel', () => {
  const travelProxy = { travelPolicyId: 1, international: '1' }
  const apvrule = { apvRuleId: 2, international: '0' }
  expect(travellerFields({ travelProxy, apvrule }, '1')).toEqual({
    inTravelProxy: travelProxy,
    inApvrule: apvrule,
  })
  // toEqual tells null from a missing field, so both fields must really be set to null.
  expect(travellerFields({}, '1')).toEqual({ travelProxy: null, apvrule: null })
})

it('shows the way to a cost centre and what begins with its name', () => {
  const centers = ['A', 'A/B', 'A/C', 'A/B/x', 'A/BC/x', 'A/C/x'].map((name) => center(name))
  const names = levelsAround(centers[1], centers).map((level) => level.map((one) => one.costCenterName))
  // Level two holds "A/B" without its sibling "A/C". Level three goes by the leading text alone,
  // so "A/BC/x" is in and "A/C/x" is out.
  expect(names).toEqual([['A'], ['A/B'], ['A/B/x', 'A/BC/x']])
})
