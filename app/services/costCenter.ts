/** The company's cost centres: departments ("1") and projects ("2"), each with its travel policies and approval rules. */
import type { CostCenter } from '@/core/records/person'
import {
  queryApvRule,
  queryCostCenters,
  queryItemApvRule,
  queryItemCostCenters,
  queryItemTravelPolicy,
  queryTravelPolicy,
} from '@/core/request/people'

export const costCenterKinds = {
  '1': {
    name: '部门',
    /** Where `useCostCenterStore` keeps the choice. */
    form: 'form_item',
    idOf: ({ depId }: CostCenter) => depId,
    queryCenters: queryCostCenters,
    queryPolicies: ({ topDepId }: CostCenter) => queryTravelPolicy({ departmentIdEq: topDepId }),
    queryRules: ({ topDepId }: CostCenter) => queryApvRule({ departmentIdEq: topDepId }),
  },
  '2': {
    name: '项目',
    form: 'form_proj',
    idOf: ({ itemId }: CostCenter) => itemId,
    queryCenters: queryItemCostCenters,
    queryPolicies: ({ itemId }: CostCenter) => queryItemTravelPolicy({ itemIdEq: itemId }),
    queryRules: ({ itemId }: CostCenter) => queryItemApvRule({ itemIdEq: itemId }),
  },
} as const

export type CostCenterType = keyof typeof costCenterKinds

/** Some companies charge nothing to themselves as a whole. */
export const companyRootFault = (center?: CostCenter | null) =>
  center?.depLevel === 0 && ['korhalt', 'korhaltjx'].includes(center.corpCode ?? '')
    ? '请选择公司下属的部门（或项目）成本中心!'
    : undefined
