/** What was handed in with a journey: its purpose, the company's own fields, and attachments. */
import type { JourneyVO } from '@/core/records/journey'
import { pick } from '@/core/records/pick'

const attachmentFields = [
  'icsAttachment',
  'icsAttachment1',
  'icsAttachment2',
  'icsAttachment3',
  'icsAttachment4',
] as const

/** The paths of the attachments, up to the first empty field. */
export function storedPaths(journey: JourneyVO, { skipsEmptyFirst = false } = {}) {
  const paths = attachmentFields.map((field) => journey[field] ?? '')
  if (skipsEmptyFirst && !paths[0]) paths.shift()
  return paths.includes('') ? paths.slice(0, paths.indexOf('')) : paths
}

/** What `OrderApvInfo` reads. The whole record has certificate numbers, and doesn't belong in an address. */
export const approvalInfoOf = (journey: JourneyVO): JourneyVO => ({
  ...pick(journey, [
    'journeyNo',
    'orderByOthers',
    'costCenterInfo',
    'travelPurpose',
    'description',
    ...attachmentFields,
  ]),
  customFieldVals: journey.customFieldVals?.map((field) => pick(field, ['customNameChn', 'inputValueChn'])),
})
