/*
 * Picks a single icon class for a booked flight by walking an ordered table of conditions, drawn
 * from the item, its segment and the current language.
 */
import { i18n } from '@/core/i18n'
import { isGovernmentFare } from '@/core/records/flight'
import type { AirItem, AirSegment } from '@/core/records/journey'

/** The class of the mark for the agreement under which a flight was booked. */
export function itemFareMark(item: AirItem, { protocolType, fliggy }: AirSegment = {}) {
  const { accountCode, issueBy } = item
  const isEnglish = i18n.global.locale.value === 'en'
  // Order is priority: the first condition that holds wins, and none gives undefined. A missing
  // `issueBy` parses to NaN, so it never equals 12.
  const marks: [mark: string, applies: unknown][] = [
    ['velmora-icon-dazhengcai', isGovernmentFare(item)],
    ['velmora-icon-b2g', Number.parseInt(`${issueBy}`, 10) === 12],
    ['velmora-icon-houfanxieyijia', accountCode && Number(protocolType) === 1 && isEnglish],
    ['velmora-icon-xinxieyijia', accountCode && protocolType === '0'],
    ['velmora-icon-feizhu', fliggy],
  ]
  return marks.find(([, applies]) => applies)?.[0]
}
