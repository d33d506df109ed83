/** What the approval form of a booking in the Marlund edition says against a place; nothing when it allows the place. */
import { useHotelStore, useTrainStore } from '@/core'
import { isMarlundUser, isRestrictedUser } from '@/core/stores/login'
import { hotelCityName } from '@/data'
import { stationCity } from './places'

export function hotelRefusal(row: string) {
  const { marlundControlCitys: allowed } = useHotelStore().hotelParams
  if (!isMarlundUser() || !allowed?.length) return undefined
  if (allowed.includes(row.split('|')[1])) return undefined
  return `由于审批单限制，您只能选择${allowed.map(hotelCityName).join('、')}城市的酒店`
}

/** The codes of the form's two cities. */
export interface FormCities {
  departureCityCode?: string
  arrivalCityCode?: string
}

export function stationRefusal(station: string, { departureCityCode, arrivalCityCode }: FormCities) {
  const { isFromMarlundApvOrder, approvalStation } = useTrainStore().trainParams
  if (!isFromMarlundApvOrder || !isRestrictedUser()) return undefined
  const city = stationCity(station)
  const isAllowed = [departureCityCode, arrivalCityCode].some(
    // The forms know Yiwu by a code of its own; its stations stand under Jinhua.
    (code) => code !== undefined && (city.includes(code) || (code === 'YIW' && city === 'JHA')),
  )
  if (isAllowed) return undefined
  const { departureCityName, arrivalCityName } = approvalStation ?? {}
  return `抱歉：根据您审批单信息，您仅可选择 ${departureCityName} 和 ${arrivalCityName} 的火车站，暂不可选择其他火车站点。`
}
