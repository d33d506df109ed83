/** The links that approvers get in text messages. */
import { Refusal } from '../../refusal'
import { waitingStep } from './approvals'
import { toApprove } from '../samples/approvalSamples'
import { findJourney } from '../order/journeys'
import type { World } from '../world'

export const tokens = {
  /** Lets 陈静 decide, and is spent once she has. */
  toDecide: 'b7e1c94d52a8',
  toView: '3f60ad18c7e2',
}

/** What a token stands for. One for viewing names no approver. */
export function openLink(world: World, token: string) {
  const journey = findJourney(world, toApprove.byLink)
  const apverParId = 10_003
  if (token === tokens.toView) return { journey, apverParId: 0 }
  if (token === tokens.toDecide && waitingStep(journey, apverParId)) return { journey, apverParId }
  throw new Refusal('BIZ_TOKEN_INVALID', '链接已失效')
}
