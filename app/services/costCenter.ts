/** The company's cost centres: departments ("1") and projects ("2"), each with its travel policies and approval rules. */
import type { RouteLocation } from 'vue-router'
import type { CostCenter } from '@/core/records/person'
import type { CostCenterForm } from '@/core/records/travelPlan'
import {
  queryApvRule,
  queryCostCenters,
  queryItemApvRule,
  queryItemCostCenters,
  queryItemTravelPolicy,
  queryTravelPolicy,
} from '@/core/request/people'
import { useCostCenterStore } from '@/core/stores/costCenter'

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

/** Changes the choice that is under way. */
export function changeCostCenterChoice(type: CostCenterType, fields: CostCenterForm) {
  const { form } = costCenterKinds[type]
  const store = useCostCenterStore()
  const forms = store.costCenter ?? { form_item: {}, form_proj: {} }
  store.COMMIT_COSTCENTER({ ...forms, [form]: { ...forms[form], ...fields } })
}

/** The two pages of the choice take turns; whoever leaves them for another one ends it. */
export function endCostCenterChoice({ name }: RouteLocation) {
  if (name !== 'Costcenter' && name !== 'CostcenterList') useCostCenterStore().COMMIT_COSTCENTER(null)
}

/** Some companies charge nothing to themselves as a whole. */
export const companyRootFault = (center?: CostCenter | null) =>
  center?.depLevel === 0 && ['korhalt', 'korhaltjx'].includes(center.corpCode ?? '')
    ? '请选择公司下属的部门（或项目）成本中心!'
    : undefined
