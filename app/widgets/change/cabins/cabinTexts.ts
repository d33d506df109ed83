/** How the cabin pages of a change put a fare into words. */
import { i18n } from '@/core/i18n'
import { isGovernmentFare, type Flight, type FlightSolution } from '@/core/records/flight'
import type { Config } from '@/core/records/ticket'
import { isExemptUser } from '@/core/stores/login'
import { airlineName, ckeckoutDataIsNull, rounded } from '@/data'
import { openBrand, openFareRight } from '@/widgets/flight/fares/detailPages'

const { t, locale } = i18n.global

/** Unlike the lists of flights, these pages take 0 for the full price, and don't round. */
export function cabinDiscount({ discount }: Flight) {
  const level = Number(discount ?? 0)
  return level > 9.99 || level === 0 ? t('fullPrice') : `${discount}${t('discount')}`
}

export const seatCount = ({ avSeats }: FlightSolution) => (avSeats === 'A' ? '>9' : String(avSeats ?? ''))

export const operatorText = ({ codeShareAirline, codeShareFltNo }: Flight) =>
  `${t('undertakeFlight')}:${[airlineName(codeShareAirline), codeShareAirline, codeShareFltNo].join('')}`

/** The class of the mark that says where a fare with extra rights comes from. */
export function sourceMark(right: FlightSolution) {
  const { flightTypeTag, accountCode } = right
  const [flight] = right.flightVOForAppList
  if (isExemptUser() || !ckeckoutDataIsNull(flightTypeTag)) return ''
  const isChinese = locale.value === 'zh'
  const marks: [applies: unknown, mark: string][] = [
    [right.fliggy, 'velmora-icon-feizhu'],
    [flightTypeTag === '2', 'velmora-icon-tongyong'],
    [flightTypeTag === '1' || flightTypeTag === '3', 'velmora-icon-dazhengcai'],
    [right.isB2GProtocal, 'velmora-icon-b2g'],
    [flight.isAfterProtocol && accountCode, isChinese ? '' : 'velmora-icon-houfanxieyijia'],
    [
      flight.fareType === 'PRO' && !isGovernmentFare(right),
      isChinese ? 'velmora-icon-xinxieyijia' : 'velmora-icon-xieyijia',
    ],
  ]
  return marks.find(([applies]) => applies)?.[1] ?? ''
}

/** What the change to a fare will cost, where the company shows that. */
export function feeEstimate({ reissueFee, differFare }: Flight, config: Config) {
  if (config.showCCommissionFlag !== '1') return undefined
  const fees = Object.entries({
    changeOprateFee: reissueFee || 0,
    updateFee: differFare || 0,
    ...(config.showCServiceFeeFlag === '1' && { changeServiceFee: config.cOperServiceFee || 0 }),
  })
  const total = rounded(fees.reduce((sum, [, fee]) => sum + Number(fee), 0))
  if (!total) return { detail: '', total: t('noFees') }
  return { detail: fees.map(([key, fee]) => `${t(key)}¥${fee}`).join(' '), total: `¥${total}` }
}

const cityStrOf = (flight: Flight) => [flight.departureCityName, flight.arrivalCityName].join('-')

export function showBrand(flight: Flight) {
  const { lccCustomerRegulationList: lccRegulationList, cabinCodeName } = flight
  return openBrand(cityStrOf(flight), { lccRegulationList, cabinCodeName })
}

export const showFareRight = (flight: Flight, right: FlightSolution) =>
  openFareRight(cityStrOf(flight), right.flightVOForAppList[0].fareLegalRightVO)
