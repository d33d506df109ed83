import { queryApverList, queryApvRuleById, useLoginStore } from '@/core'
import { bcApprovalPass, bcApprovalReject, type ApprovalDetail } from '@/services/bctkt'
import { namesAllLevels } from '@/services/rules/approval/levels'
import { askReason, whole, type ChooseApprover, type Decision } from '../deciding/decisions'

export function isWaitApproval({ bcApvHistoryVOList: [step] = [] }: ApprovalDetail) {
  return step?.apvState === '1' && Number(step.apverParId) === Number(useLoginStore().userVO.parId)
}

/** The approvers of refunds and of changes, by `applyType`. */
const apverTypes: Record<string, number> = { 0: 2, 1: 3 }

/** Nobody at the last level, and where the applicant has named the approvers of all levels. */
async function nextApprover({ bcTktPO, bcChangFlightVO }: ApprovalDetail, choose: ChooseApprover) {
  const { apvLevel, highestApvLevel } = bcChangFlightVO?.bcApplyInfoPO ?? {}
  if (whole(apvLevel) === whole(highestApvLevel)) return undefined
  const rule = bcTktPO?.apvRuleId ? await queryApvRuleById(bcTktPO.apvRuleId) : undefined
  if (!rule) return choose([])
  if (namesAllLevels(rule)) return undefined
  const candidates = await queryApverList({
    numPerPage: 10,
    apvRuleIdEq: rule.apvRuleId,
    currentPage: 1,
    apverLevel: whole(apvLevel) + 1,
    apverTypeEq: apverTypes[bcChangFlightVO?.applyType ?? ''],
  })
  return choose(candidates.resultList)
}

/** Asks for the reason, and for the next approver where there is a choice, and sends the decision. */
export async function decideApplication(decision: Decision, detail: ApprovalDetail, choose: ChooseApprover) {
  const reason = await askReason(decision, '此订单')
  const request = {
    journeyNo: detail.bcTktPO?.journeyNo || undefined,
    apvComm: reason || undefined,
    curApvParId: useLoginStore().userVO.parId,
    tktId: detail.bcChangFlightVO?.bcApplyInfoPO?.tktID,
    applyId: detail.bcApvHistoryVOList?.[0]?.applyId,
  }
  if (decision === '拒绝') return bcApprovalReject(request)
  const next = await nextApprover(detail, choose)
  return bcApprovalPass({ ...request, nextApvParId: next?.apverParId })
}
