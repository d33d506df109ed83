import type { CostCenter, ParInfo } from './person'
import type { BookingPassenger } from './passenger'

/** One plan of the travel order that is being edited. */
export interface TravelPlan {
  psg: BookingPassenger[]
  date: { start: string; end: string }
  travelType: string
  travelPlace: { start: string; end: string }
  payment: string
}

export const blankPlan = (): TravelPlan => ({
  psg: [],
  date: { start: '', end: '' },
  travelType: '飞机',
  travelPlace: { start: '', end: '' },
  payment: '',
})

/** The cost centre as the user chose it on its form. */
export interface CostCenterForm extends Pick<ParInfo, 'travelProxy' | 'apvrule' | 'costCenterType'> {
  consterVO?: CostCenter | null
}

export function costCenterFields({
  travelProxy,
  apvrule,
  costCenterType,
  consterVO,
}: CostCenterForm): ParInfo {
  const rules = { travelProxy, apvrule, costCenterType }
  if (!consterVO) return rules
  const [departmentId, departmentName] =
    costCenterType === '1' ? [consterVO.depId, consterVO.depName] : [consterVO.itemId, consterVO.itemName]
  return { ...rules, costCenter: consterVO.costCenterName, departmentId, departmentName }
}
