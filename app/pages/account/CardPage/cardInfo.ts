import type { CertCard } from '@/core/records/certificate'
import type { MemCard } from '@/core/records/person'
import { handOver } from '@/services/rules/handedRecord'

/** The page that edits a certificate or a card; without a record it adds one. */
export function cardEditor(name: 'IDCardPage' | 'AirCardPage', record?: CertCard & MemCard) {
  const ids = record && handOver(record, { certId: record.certId, memId: record.memId })
  return { name, query: { cardInfo: JSON.stringify(ids ?? '') } }
}
