import type { JourneyVO } from '@/core/records/journey'
import type { Id } from '@/core/records/person'
import { queryIsCanSubmitApproval } from '@/services/account'

/** Whether each of these persons may be sent for urgent approval. Without any, the server isn't asked. */
export async function mayAllBeUrgent(parIds: Id[], hideLoading?: boolean) {
  if (!parIds.length) return false
  const users = await queryIsCanSubmitApproval({ parIds }, hideLoading)
  return users.length === parIds.length && users.every(({ emergentApprove }) => emergentApprove !== '0')
}

/** The same for the journey's travellers who are of the company. */
export function emergencyAudit({ passengerVOList = [] }: JourneyVO, hideLoading?: boolean) {
  const parIds = passengerVOList.flatMap(({ psgParId, isTempPsg }) =>
    psgParId && isTempPsg === '0' ? [psgParId] : [],
  )
  return mayAllBeUrgent(parIds, hideLoading)
}
