import type { CostCenter, Id, ParInfo } from './person'
import type { BookingPassenger } from './passenger'

export type TravelType = '飞机' | '火车' | '酒店'

export interface PlanCity {
  /** Beijing is "BJS". */
  cityCode: string
  name: string
  /** Only a city that the user has just picked has one. */
  enName?: string
}

/** One plan of a travel order. */
export interface TravelPlan {
  psg: BookingPassenger[]
  /** "YYYY-MM-DD" or empty. */
  date: { start: string; end: string }
  travelType: TravelType
  /** A hotel stands in the city at the start. */
  travelPlace: { start?: PlanCity; end?: PlanCity }
  /** Of a hotel: "不限", "现付" or "预付". */
  payment: string
  /** The server's item, on a plan of a saved order. */
  airId?: Id
  hotelId?: Id
  trainId?: Id
}

export const blankPlan = (): TravelPlan => ({
  psg: [],
  date: { start: '', end: '' },
  travelType: '飞机',
  travelPlace: {},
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
