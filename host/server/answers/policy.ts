import { apvRules, bizTripSlipConfig, departments, policies, projects, travelPurposes } from '../company'
import { page, type Answers } from './answer'

interface Filter {
  departmentIdEq?: number | string
  numPerPage?: number
  currentPage?: number
}

const forDepartment = <T extends { departmentIds: number[] }>(rows: T[], { departmentIdEq }: Filter) =>
  rows.filter(({ departmentIds }) => !departmentIdEq || departmentIds.includes(Number(departmentIdEq)))

const ruleById = (id: number | string) => apvRules.find(({ apvRuleId }) => apvRuleId === Number(id))

/** Cost centres and the rules that come with them. */
export const policy: Answers = {
  queryCostCenters: () => departments,
  queryItemCostCenters: () => projects,

  queryTravelPolicy: (filter: Filter) => page(forDepartment(policies, filter), filter),
  queryItemTravelPolicy: () => policies,
  queryTravelPolicyById: (id: number | string) =>
    policies.find(({ travelPolicyId }) => travelPolicyId === Number(id)),

  queryApvRule: (filter: Filter) => page(forDepartment(apvRules, filter), filter),
  queryItemApvRule: () => apvRules,
  queryApvRuleById: ruleById,
  queryApvRuleWithApverById: ruleById,
  queryApverList: ({ apvRuleIdEq, ...filter }: Filter & { apvRuleIdEq: number | string }) =>
    page(ruleById(apvRuleIdEq)?.apverVOList ?? [], filter),

  queryTravelTarget: () => travelPurposes,
  bizTripSlipConfig: (filter: Filter) => page([bizTripSlipConfig], filter),
}
