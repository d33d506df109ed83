/** The two ways to a journey's approval: as the signed-in user, or with the token of a text message. */
import { queryApverList, queryApvRuleById } from '@/core'
import type { JourneyVO } from '@/core/records/journey'
import type { Approver, ApvRule, Id } from '@/core/records/person'
import type { CorpPref } from '@/core/records/user'
import {
  approvalPass,
  approvalPassSms,
  approvalReject,
  approvalRejectSms,
  queryApverListSms,
  queryApvRuleByIdSms,
  queryCorpPrefWhenMsgApv,
  queryJourDetailWithApvHisByNo,
  queryJourDetailWithApvHisByNoSms,
} from '@/services/journey'
import { whole } from '../deciding/decisions'
import { needApv, ownWaitingStep, waitsAsShown } from './rules'

/**
 * A non-empty `token` decides the way in, and `journeyNo` is then not used for any request here.
 */
export interface Visit {
  journeyNo: string
  token?: string
  isViewOnly: boolean
}

/**
 * Both ways offer the same calls, so the caller needn't know which one it has.
 */
interface Access {
  journey(): Promise<JourneyVO>
  rule(journey: JourneyVO): Promise<ApvRule | undefined>
  approvers(journey: JourneyVO, rule: ApvRule): Promise<{ resultList: Approver[] }>
  /** Whether the journey as it is now awaits the user whom it was shown to. */
  isAwaited(now: JourneyVO, shown: JourneyVO): boolean
  /** Nothing where the user's own preferences apply. */
  preferences(): Promise<CorpPref | undefined>
  pass(journey: JourneyVO, apvComm: string, nextApvParId?: Id | null): Promise<unknown>
  reject(journey: JourneyVO, apvComm: string): Promise<unknown>
}

/**
 * The id is '' when no own step waits, as on a journey in approval without a history, which
 * anybody may decide.
 */
const decider = (journey: JourneyVO) => ({
  curApvParId: ownWaitingStep(journey)?.apverParId ?? '',
  journeyNo: journey.journeyNo,
})

const asUser = (journeyNo: string): Access => ({
  journey: () => queryJourDetailWithApvHisByNo(journeyNo),
  // Without an `apvruleId` nothing is asked, and with no rule there is no next approver to choose.
  rule: async ({ apvruleId }) => (apvruleId ? queryApvRuleById(apvruleId) : undefined),
  // Asks for the level above the journey's own: `apvLevel` '1' gives 2.
  approvers: ({ apvLevel }, { apvRuleId }) =>
    queryApverList({ numPerPage: 10, apvRuleIdEq: apvRuleId, apverLevel: whole(apvLevel) + 1 }),
  isAwaited: needApv,
  preferences: async () => undefined,
  pass: (journey, apvComm, nextApvParId) => approvalPass({ ...decider(journey), nextApvParId, apvComm }),
  reject: (journey, apvComm) => approvalReject({ ...decider(journey), apvComm }),
})

/**
 * The token stands for journey, rule and approvers alike, so the journeys passed in are ignored.
 */
const byToken = (token: string): Access => ({
  journey: () => queryJourDetailWithApvHisByNoSms(token),
  rule: () => queryApvRuleByIdSms(token),
  approvers: () => queryApverListSms(token),
  isAwaited: waitsAsShown,
  // A failure becomes `undefined`, which sends the caller to the user record's preferences. Left
  // rejected, it would end every decision that awaits it.
  preferences: () => queryCorpPrefWhenMsgApv(token).catch(() => undefined),
  pass: (_journey, apvComm, nextApvParId) => approvalPassSms({ apvComm, token, nextApvParId }),
  reject: (_journey, apvComm) => approvalRejectSms({ apvComm, token }),
})

export const accessOf = ({ journeyNo, token }: Visit) => (token ? byToken(token) : asUser(journeyNo))
