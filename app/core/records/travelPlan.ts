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

/** What a traveller notes of the cost centre; the project's id stands as `departmentId`, too. */
export function costCenterOf(center: CostCenter, costCenterType?: string | null) {
  const { costCenterName: costCenter, depId, depName, itemId, itemName } = center
  const [departmentId, departmentName] = costCenterType === '1' ? [depId, depName] : [itemId, itemName]
  return { costCenter, costCenterType, departmentId, departmentName }
}

export const costCenterFields = (form: CostCenterForm): ParInfo => ({
  travelProxy: form.travelProxy,
  apvrule: form.apvrule,
  costCenterType: form.costCenterType,
  ...(form.consterVO && costCenterOf(form.consterVO, form.costCenterType)),
})
