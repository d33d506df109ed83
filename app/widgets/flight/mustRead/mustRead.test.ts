import { aFlightItem, aSegment, startApp } from '@host/testing'
import { expect, it } from 'vitest'
import type { AirItem } from '@/core/records/journey'
import { flightInfoOf } from '@/services/rules/order/detail/flights'
import { domesticBaggageLines, intlBaggageLines, ruleBlocks, type RuleKind } from './fareRules'
import { ticketingLine } from './notices'

const [one, two] = [aSegment(), aSegment({ marketFltNo: '5102' })]
const trip = (...segmentVOList: (typeof one)[]) => ({
  departureCityName: 'A',
  arrivalCityName: 'B',
  segmentVOList,
})

it.each<[isIntl: boolean, RuleKind, AirItem[], blocks: string[]]>([
  [true, 'refund', [{ listODAirItemVO: [trip(one, two)] }], ['单程A-B']],
  [
    true,
    'baggage',
    [{ listODAirItemVO: [trip(one, two)] }],
    ['单程A-B|第一段：东航 MU5101', '第二段：东航 MU5102'],
  ],
  [
    true,
    'refund',
    [{ jourType: 'MD', listODAirItemVO: [trip(one), trip(one, two)] }],
    ['多程A-B|第一段：东航 MU5101', 'A-B|第二段：东航 MU5101', 'A-B|第二段：东航 MU5102'],
  ],
  [false, 'refund', [{}], ['单程北京-上海 MU5101>']],
  [false, 'refund', [{ jourType: 'RT' }, { jourType: 'RT' }], ['去程北京-上海>', '返程北京-上海>']],
  [
    false,
    'baggage',
    [{ segmentVOList: [one, two] }],
    ['单程北京-上海|第一程：东航 MU5101>', '第二程：东航 MU5102'],
  ],
])('lists the rules abroad %s for %s (%#)', (isIntl, kind, fields, blocks) => {
  const items = fields.map((own) => flightInfoOf(aFlightItem(own), isIntl, {}))
  const written = ruleBlocks(items, kind, isIntl).map(({ lines }) =>
    lines.map(({ title = '', text, hasOriginal }) => title + text + (hasOriginal ? '>' : '')).join('|'),
  )
  expect(written).toEqual(blocks)
})

it('writes a dash for an allowance that is not given', () => {
  const baggage = { checkIn: { pieces: 0, weight: 20, weightUnit: 'kg', length: 100, width: 60 } }
  const baggageInfo = {
    MU5101: { checkIn: { piecesWeightLimit: { allowedPieces: 0 }, sizeLimit: { kg: 23 } } },
  }
  const segment = aSegment({ airFareRule: { baggage, baggageInfo } })
  expect(domesticBaggageLines(segment, 'checkIn')).toEqual(['行李件数：0', '行李重量：20KG', '尺寸限制：-'])
  expect(intlBaggageLines(segment, 'checkIn')).toEqual(['行李件数：-', '行李重量：23KG', '三边之和不超过 -'])
  expect(intlBaggageLines(segment, 'hand')).toBeUndefined()
})

it.each([
  ['1', '03T10:00', '提交订单后，预计1月4日 12:00前出票'],
  ['5', '03T10:00', '出票中，预计1月4日 12:00前出票'],
  ['5', '04T13:00', '请和您的差旅服务商联系，确认出票结果'],
  ['5', '05T09:00', '出票中，预计1月4日 12:00前出票'],
  ['6', '03T10:00', undefined],
])('in state %s on the %s says %s', (state, now, line) => {
  startApp({ now: `2026-01-${now}+08:00` })
  const item = flightInfoOf(aFlightItem({ tktl: Date.parse('2026-01-04T12:00+08:00') }), false, {})
  expect(ticketingLine([item], state)).toBe(line)
})
