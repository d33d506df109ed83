import type { BookingPassenger } from '@/core/records/passenger'
import type { ApvRule, CostCenter, TravelPolicy } from '@/core/records/person'
import { costCenterOf, type CostCenterForm } from '@/core/records/travelPlan'
import { firstFault } from '@/data'
import { companyRootFault, costCenterKinds, type CostCenterType } from '@/services/costCenter'

/** What the company offers: its cost centres, and the policies and rules of the chosen one. */
export interface Offer {
  centers: CostCenter[]
  policies: TravelPolicy[]
  rules: ApvRule[]
}

/** A traveller's cost centre; only its id is known. */
export const formOf = ({ departmentId, apvrule, travelProxy }: BookingPassenger = {}): CostCenterForm => ({
  consterVO: { depId: departmentId ?? undefined, itemId: departmentId ?? undefined },
  apvrule,
  travelProxy,
})

/** Finds the cost centre anew in the company's list. Only without an id the company itself will do. */
export function findCenter(centers: CostCenter[], type: CostCenterType, known?: CostCenter | null) {
  const { idOf } = costCenterKinds[type]
  const id = known && String(idOf(known) ?? '')
  return centers
    .filter((center) => String(idOf(center) ?? '') === id && (center.depLevel !== 0 || !id))
    .at(-1)
}

/** Loads the offer, and what of the choice so far is still in it. */
export async function loadOffer(type: CostCenterType, corpCode: string | undefined, form: CostCenterForm) {
  const kind = costCenterKinds[type]
  const centers = await kind.queryCenters(corpCode)
  const consterVO = findCenter(centers, type, form.consterVO)
  const policies = consterVO ? await kind.queryPolicies(consterVO) : []
  const rules = consterVO ? await kind.queryRules(consterVO) : []
  const travelProxy = policies.find(
    ({ travelPolicyId }) => travelPolicyId === form.travelProxy?.travelPolicyId,
  )
  const apvrule = rules.find(({ apvRuleId }) => apvRuleId === form.apvrule?.apvRuleId)
  return { offer: { centers, policies, rules }, form: { consterVO, travelProxy, apvrule } }
}

/** What the user still has to choose. */
export const choiceFault = (
  { consterVO, travelProxy, apvrule }: CostCenterForm,
  { centers, policies, rules }: Offer,
  type: CostCenterType,
) =>
  firstFault([
    [!consterVO && centers.length > 0, `请选择${costCenterKinds[type].name}成本中心`],
    [!travelProxy && policies.length > 0, '请选择差旅政策'],
    [!apvrule && rules.length > 0, '请选择审批规则'],
  ]) ?? companyRootFault(consterVO)

/** What the choice changes in each traveller. The policy alone says whether it is for international travel. */
export function travellerFields(form: CostCenterForm, type: CostCenterType): BookingPassenger {
  const { consterVO, travelProxy = null, apvrule = null } = form
  return {
    ...(travelProxy?.international === '1'
      ? { inTravelProxy: travelProxy, inApvrule: apvrule }
      : { travelProxy, apvrule }),
    ...(consterVO && costCenterOf(consterVO, type)),
  }
}
