import { h } from 'vue'
import { i18n } from '@/core/i18n'
import type { FlightSolution } from '@/core/records/flight'
import { Dialog } from '@/lib'
import { queryFlightRule } from '@/services/flight'
import FareRules from './FareRules.vue'

/** The rules of one flight, from 0, of a fare. */
export async function showFareRules(
  fare: FlightSolution,
  solutionGroupIndex?: number | null,
  flightIndex = 0,
) {
  const { solutionIndex, source } = fare
  const answer = await queryFlightRule({ isReturn: 0, flightIndex, solutionGroupIndex, solutionIndex })
  const lines = answer.flatMap(({ refundAndReissues }) =>
    Array.isArray(refundAndReissues) ? refundAndReissues : [],
  )
  const text =
    source === 'LCC_NDC' ? lines.map((line) => line.replace('#', ' - ')).join('') : lines.join('<br/>')
  const baggage = answer.flatMap(
    ({ baggageAllow }) => baggageAllow ?? i18n.global.t('baggageAllowanceDefault'),
  )
  await Dialog.alert({
    title: '退改签、行李额规则',
    // The server writes a missing line as "null".
    content: h(FareRules, { rules: text.replace(/(^|<br\s*\/?>)null/g, '$1'), baggage: baggage.join(',') }),
  })
}
