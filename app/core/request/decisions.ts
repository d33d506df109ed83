import type { OperationName } from './operations'

/** An operation that has happened once it is sent, whether or not its page is still there. */
export interface Decision {
  /** What a user who has left is told of a success. An answer that leaves the result open gives nothing. */
  done: string | ((answer: unknown) => string | undefined)
  /** Where the user can see what came of it. */
  seenAt: string
  /** A failure code that is a success for this request. */
  doneCode?: string
}

const orders = '订单列表'
const order = '订单详情'
const approvals = '审批列表'
const refunds = '退票列表'
const changes = '改签列表'
const travelOrders = '出差单列表'
const ownPage = '原页面'

const refundResults: Record<string, string | undefined> = {
  '0': '退票失败，请到退票列表查看',
  '1': '退票成功',
  '2': '退票申请已提交',
}

const isNumber = (answer: unknown) => Boolean(answer) && typeof answer !== 'object'

const paid = '支付成功'
const unpaid = (seenAt: string) => `支付尚未完成，请到${seenAt}继续支付`

function unbinding(answer: unknown) {
  const { code, msg } = (answer ?? {}) as { code?: string; msg?: string }
  return code === '0' ? '撤销成功' : msg || '解绑失败'
}

const changeAtAirline = (answer: unknown) =>
  (answer as { returnCode?: string } | null)?.returnCode === '2'
    ? '您的改签申请已提交，需要差旅管理员为您支付费用'
    : '改签申请已提交'

const rows: [done: Decision['done'], seenAt: string, ...operations: OperationName[]][] = [
  [
    (journeyNo) => (isNumber(journeyNo) ? '订单已生成，请到订单列表查看' : undefined),
    orders,
    'createJourney',
    'createCombinationJourney',
    'createTrainItem',
    'createTrainTransferItem',
    'createCarItem',
    'createCoachItem',
  ],
  [
    (answer) =>
      isNumber((answer as { journeyNo?: unknown } | null)?.journeyNo)
        ? '订单已生成，请到订单列表查看'
        : undefined,
    orders,
    'bookHotel',
  ],
  ['订单已提交', order, 'submitOrder'],
  ['订单已送审', order, 'approvalSubmit'],
  ['送审已撤回', order, 'approvalBack'],
  [
    (answer) => (typeof answer === 'string' && answer) || '审批通知已重发',
    order,
    'resendApvMail',
    'resendApvSms',
  ],
  ['订单已取消', order, 'cancelJourney'],
  ['汽车票已取消', order, 'coachOrderCancel'],
  ['抢票已取消', order, 'cancelRequirement'],
  ['取消申请已提交', order, 'applyCancel', 'updateOrderCarStatus'],
  ['酒店已取消', order, 'cancelHotelItem', 'removeHotelItem'],
  ['用车已删除', order, 'carItemDel'],
  ['修改已提交，请等待酒店确认', order, 'updateJourneyHotelItem'],
  [(answer) => (answer ? '附件已上传' : undefined), order, 'journeyAttachFile'],
  ['担保已确认', order, 'guaranteeComfirm'],
  ['电子行程单已申请', order, 'electronicItineraryPrint', 'repushEleItinerary'],

  [paid, order, 'directVPay'],
  [unpaid(order), order, 'directAliPay', 'directAliPayForApp', 'directPlatform'],
  [unpaid(changes), changes, 'trainPay', 'marlundDirectFlightPayUrl', 'marlundDirectTrainPayUrl'],
  [unpaid(refunds), refunds, 'trainRefundPay'],

  [
    '审批已通过',
    approvals,
    'approvalPass',
    'approvalPassSms',
    'batchApprovalPass',
    'bcApprovalPass',
    'batchRefundApprovalPass',
    'travelApvPass',
  ],
  [
    '审批已拒绝',
    approvals,
    'approvalReject',
    'approvalRejectSms',
    'batchApprovalReject',
    'bcApprovalReject',
    'batchRefundApprovalReject',
    'travelApvReject',
  ],
  [(slipId) => (isNumber(slipId) ? '出差单已保存' : undefined), travelOrders, 'travelOrderSave'],
  ['出差单已保存', travelOrders, 'travelOrderUpdate'],
  ['出差单已提交', travelOrders, 'travelApvSubmit'],
  ['送审已撤回', travelOrders, 'travelApvBack'],

  [(result) => refundResults[String(result)], refunds, 'applyTktSave'],
  ['退票申请已提交', refunds, 'trainRefundTicket'],
  ['已申请取消退票', refunds, 'applyTktCancel'],
  ['送审已撤回', '退票或改签列表', 'bckApprovalBack'],
  [(result) => (result ? '改签申请已提交' : undefined), changes, 'submitChgApply'],
  [changeAtAirline, changes, 'submitB2GChgApply'],
  ['改签申请已提交', changes, 'trainSubmitChgApply'],
  ['改签已确认', changes, 'submitConfirmChg', 'autoReIssueBSPTicketForNormalUser'],
  ['申请取消改签成功', changes, 'cancleChgApply'],
  ['取消改签成功', changes, 'cancelChange'],

  [
    '保存成功',
    ownPage,
    'updatePar',
    'updateParForH5',
    'saveMemCard',
    'updateMemCard',
    'saveCert',
    'updateCert',
    'saveTempPsg',
    'updateTempPsg',
    'saveAdr',
    'updateAdr',
    'saveOrderEleHeaderCfg',
    'accountBuild',
    'accountUpdateBuild',
    'changePayPwd',
    'rChangePayPwd',
    'privacyStatus',
  ],
  ['提交成功', ownPage, 'saveProblem'],
  ['手机号绑定成功！', ownPage, 'bindMobile'],
  ['手机号解绑成功！', ownPage, 'unBindMobile'],
  [(path) => (path ? '头像已上传' : '上传失败!'), ownPage, 'uploadAvatar'],
  [unbinding, ownPage, 'feishuUnbind'],
  ['解绑成功', ownPage, 'accountDeleteBuild'],
  [(answer) => (answer ? '密码已修改' : undefined), ownPage, 'changePwd'],
  ['删除成功', ownPage, 'delTempPsg', 'delAdr'],
]

/** The operations that order, pay, submit, approve, refund, change, cancel or save. */
const decisions: Partial<Record<OperationName, Decision>> = Object.fromEntries(
  rows.flatMap(([done, seenAt, ...operations]) => operations.map((name) => [name, { done, seenAt }])),
)

/** A company that pays by itself has no order at Alipay. */
export const paidByCompanyCode = 'BIZ_ALIPAY_VELMORAORDERNO_NULL'

/** A platform that names no address has taken the money at once; the company's own money it always takes so. */
function onPlatform({ seenAt }: Decision, isCompany: boolean): Decision {
  const hasTaken = (answer: unknown) => isCompany || !(answer as { alipayReqUrl?: string }).alipayReqUrl
  return {
    done: (answer) => (answer ? (hasTaken(answer) ? paid : unpaid(seenAt)) : undefined),
    seenAt,
    doneCode: isCompany ? paidByCompanyCode : undefined,
  }
}

/** What a request decides. For a few operations that depends on its fields. */
export function decisionOf(name: OperationName, fields: unknown) {
  const { requestObject } = (fields ?? {}) as { requestObject?: Record<string, unknown> | null }
  const { orderOperation, paymentMethod } = requestObject ?? {}
  // It only asks what cancelling would cost.
  if (name === 'updateOrderCarStatus' && orderOperation === 'FEE_CAN_Q') return undefined
  const decision = decisions[name]
  const isOnPlatform =
    ['directPlatform', 'trainPay', 'trainRefundPay'].includes(name) && paymentMethod !== '1'
  return isOnPlatform ? onPlatform(decision!, paymentMethod === 'e') : decision
}

/** It must not invite a second try. */
export const unknownResult = ({ seenAt }: Decision) => `未能获取操作结果，请先到${seenAt}确认，避免重复操作`
