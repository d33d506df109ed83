import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it } from 'vitest'
import { useLoginStore } from '@/core/stores/login'
import { isConsistentCostCenter, isJourneyAgainstPolicy, isSameCostCenterAsUser } from './consistency'
import { groupTrainTicketsByPassenger } from '@/services/rules/train/tickets'

beforeEach(() => {
  setActivePinia(createPinia())
  useLoginStore().COMMIT_USERVO({ parInfo: { costCenter: 'A', costCenterType: '1' } })
})

const unbind = () => useLoginStore().COMMIT_USERVO({ userManageType: '1' })

it('compares the travellers’ cost centre with the user’s, the type only where both have one', () => {
  expect(isSameCostCenterAsUser([{ costCenter: 'A' }, { costCenter: 'A', costCenterType: '1' }])).toBe(true)
  expect(isSameCostCenterAsUser([{ costCenter: 'A', costCenterType: '2' }])).toBe(false)
  expect(isSameCostCenterAsUser([{ costCenter: 'B' }])).toBe(false)
  unbind()
  expect(isSameCostCenterAsUser([{ costCenter: 'B' }])).toBe(true)
})

it('wants one cost centre, approval rule and travel policy for all', () => {
  const traveller = { costCenter: 'A', apvrule: { apvRuleId: 1 }, travelProxy: { travelPolicyId: 2 } }
  const isConsistent = (other: object) => isConsistentCostCenter([traveller, { ...traveller, ...other }])
  expect(isConsistentCostCenter([])).toBe(true)
  expect(isConsistent({})).toBe(true)
  expect(isConsistentCostCenter([{ costCenter: 'A' }, { costCenter: 'A', apvrule: null }])).toBe(true)
  const others = [
    { costCenter: 'B' },
    { costCenterType: '2' },
    { apvrule: null },
    { travelProxy: { travelPolicyId: 3 } },
  ]
  expect(others.filter(isConsistent)).toEqual([])
  unbind()
  expect(others.filter(isConsistent)).toEqual(others)
})

it('finds an item against the policy; hotels say it the other way round', () => {
  expect(isJourneyAgainstPolicy({ hotelItemVOList: [{ isDenyTravelPolicy: '1' }] })).toBe(false)
  expect(isJourneyAgainstPolicy({ hotelItemVOList: [{ isDenyTravelPolicy: '0' }] })).toBe(true)
  expect(isJourneyAgainstPolicy({ airItemVOList: [{}], carItemVOList: [{ contrPolicy: '1' }] })).toBe(true)
})

const ticket = (
  psgParId: number,
  trainSequenceNo: number | undefined,
  trainBox: string,
  trainSeatNo: string,
) => ({
  psgParId,
  trainSequenceNo,
  trainBox,
  trainSeatNo,
})

it('gives each passenger one train ticket with all seats', () => {
  const rows = groupTrainTicketsByPassenger([
    ticket(-3, undefined, '01', '1F'),
    ticket(300, 2, '07', '11C'),
    ticket(25, 2, '05', '12F'),
    ticket(300, 1, '03', '01A'),
    { ...ticket(1000, undefined, '05', '12F'), trainChangedTktPO: { trainBox: '08', trainSeatNo: '2A' } },
    { ...ticket(2000, undefined, '05', '12F'), trainChangedTktPO: {} },
  ])
  expect(rows.map(({ psgParId, siteInfo }) => [psgParId, siteInfo])).toEqual([
    [25, '/05车12F'],
    [300, '03车01A/07车11C'],
    [1000, '08车2A'],
    [2000, ''],
    [-3, '01车1F'],
  ])
})
