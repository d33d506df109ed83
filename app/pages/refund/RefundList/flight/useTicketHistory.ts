/*
 * Queries the history of one ticket when its sheet is mounted, derives the approvals from the
 * answer, and puts the answer with the caller's configuration into the store as the current refund
 * ticket.
 */
import { computed, onMounted, shallowRef } from 'vue'
import { useRefundStore } from '@/core'
import type { Config, Ticket } from '@/core/records/ticket'
import { queryBcTktHis } from '@/services/bctkt'
import { approvalHistory } from '@/services/rules/refund/tickets'

/** The approvals of a listed ticket, which a sheet asks for as it opens. */
export function useTicketHistory({ journeyNo, ticketNo }: Ticket, bcConfigVo?: Config | null) {
  const current = shallowRef<Ticket>({})

  // Calling it with `{}` leaves `isOldSegmentEq` out of the query.
  async function loadHistory(segments: { isOldSegmentEq?: '0' } = { isOldSegmentEq: '0' }) {
    current.value = await queryBcTktHis({ ...segments, journeyNoEq: journeyNo, ticketNoEq: ticketNo })
    useRefundStore().updateRefundTicketVO({ ...current.value, bcConfigVo })
  }
  onMounted(() => loadHistory())

  return { approvals: computed(() => approvalHistory(current.value)), loadHistory }
}
