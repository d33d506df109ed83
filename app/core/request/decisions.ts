import type { Envelope } from '@/lib/flowEnded'
import { hasSpoken } from './http'
import type { OperationName } from './operations'

/** An operation that has happened once it is sent, whether or not its page is still there. */
export type Decision = [
  /** What a user who has left is told of a success. An answer that leaves the result open gives no text. */
  done: string | ((answer: unknown) => string | false | undefined),
  /** Where the user can see what came of it. */
  seenAt: string,
  codes?: {
    /** A failure code that is a success for this request. */
    done?: string
    /** Refusals that the flow answers itself. It hears of no other: the road tells them all. */
    answered?: string[]
  },
]

/** A function where the request's fields have a say. */
type Row = Decision | ((request: Record<string, unknown>) => Decision | undefined)

/** A company that pays by itself has no order at Alipay. */
const paidByCompanyCode = 'BIZ_ALIPAY_VELMORAORDERNO_NULL'

/** The railway wants the user's 12306 account verified first. */
export const wantsSmsCheck = 'YEE_ERROR_108'
/** The 12306 account has to be linked anew. */
export const wantsNewLink = 'BIZ_PURCHASEACCOUNT_BUILDERROR_NEW'
/** The airline's own site can't do it; the agent may. */
export const wantsAgent = 'TMP_B2G_NOT_CHECK_ERROR'
export const isFareGone = 'BIZ_JOUR_CREATE_CHECKPRICEANDCABIN_FAIL'
export const isMemberWrong = 'BIZ_JOUR_CQH_CREATE_ORDER_ERROR'

const orders = '订单列表'
const order = '订单详情'
const approvals = '审批列表'
const refunds = '退票列表'
const changes = '改签列表'
const travelOrders = '出差单列表'
const ownPage = '原页面'
/** No list of orders shows a coach. */
const agency = '差旅管理员处'

const paid = '支付成功'
const passed = '审批已通过'
const rejected = '审批已拒绝'
const saved = '保存成功'

/** The operations that order, pay, submit, approve, refund, change, cancel or save. */
const decisions: Partial<Record<OperationName, Row>> = {
  // Ordering
  createJourney: [ordered, orders, { answered: [isFareGone, isMemberWrong] }],
  createCombinationJourney: [ordered, orders, { answered: [isFareGone, isMemberWrong] }],
  createTrainItem: [ordered, orders, { answered: [wantsSmsCheck, wantsNewLink] }],
  createTrainTransferItem: [ordered, orders, { answered: [wantsSmsCheck, wantsNewLink] }],
  createCarItem: [ordered, orders, { answered: ['BIZ_CAR_NONAIR_MSG'] }],
  createCoachItem: [(journeyNo) => isNumber(journeyNo) && `汽车票已预订，行程号${journeyNo}`, agency],
  bookHotel: [(answer) => ordered(fieldsOf(answer).journeyNo), orders],

  // An order
  submitOrder: ['订单已提交', order],
  approvalSubmit: ['订单已送审', order],
  approvalBack: ['送审已撤回', order],
  resendApvMail: [resent, order],
  resendApvSms: [resent, order],
  cancelJourney: ['订单已取消', order],
  coachOrderCancel: ['汽车票已取消', order],
  cancelRequirement: ['抢票已取消', order],
  applyCancel: ['取消申请已提交', order],
  updateOrderCarStatus: (request) => (onlyAsksForFee(request) ? undefined : ['取消申请已提交', order]),
  cancelHotelItem: ['酒店已取消', order],
  removeHotelItem: ['酒店已取消', order],
  carItemDel: ['用车已删除', order],
  updateJourneyHotelItem: ['修改已提交，请等待酒店确认', order],
  journeyAttachFile: [ifAnswered('附件已上传'), order],
  guaranteeComfirm: ['担保已确认', order],
  electronicItineraryPrint: ['电子行程单已申请', order],
  repushEleItinerary: ['电子行程单已申请', order],

  // Paying
  directVPay: [paid, order],
  directAliPay: [unpaid(order), order],
  directAliPayForApp: [unpaid(order), order],
  directPlatform: byPaymentMethod(order),
  trainPay: byPaymentMethod(changes),
  trainRefundPay: byPaymentMethod(refunds),
  marlundDirectFlightPayUrl: [unpaid(changes), changes],
  marlundDirectTrainPayUrl: [unpaid(changes), changes, { answered: [wantsSmsCheck] }],

  // Approving
  approvalPass: [passed, approvals],
  approvalPassSms: [passed, approvals],
  batchApprovalPass: [passed, approvals],
  bcApprovalPass: [passed, approvals],
  batchRefundApprovalPass: [passed, approvals],
  travelApvPass: [passed, approvals],
  approvalReject: [rejected, approvals],
  approvalRejectSms: [rejected, approvals],
  batchApprovalReject: [rejected, approvals],
  bcApprovalReject: [rejected, approvals],
  batchRefundApprovalReject: [rejected, approvals],
  travelApvReject: [rejected, approvals],

  // Travel orders
  travelOrderSave: [(slipId) => isNumber(slipId) && '出差单已保存', travelOrders],
  travelOrderUpdate: ['出差单已保存', travelOrders],
  travelApvSubmit: ['出差单已提交', travelOrders],
  travelApvBack: ['送审已撤回', travelOrders],

  // Refunds and changes
  applyTktSave: [refundResult, refunds],
  trainRefundTicket: ['退票申请已提交', refunds, { answered: [wantsSmsCheck] }],
  applyTktCancel: ['已申请取消退票', refunds],
  bckApprovalBack: ['送审已撤回', '退票或改签列表'],
  submitChgApply: [ifAnswered('改签申请已提交'), changes],
  submitB2GChgApply: [changeAtAirline, changes, { answered: [wantsAgent] }],
  trainSubmitChgApply: ['改签申请已提交', changes, { answered: [wantsSmsCheck] }],
  submitConfirmChg: ['改签已确认', changes],
  autoReIssueBSPTicketForNormalUser: ['改签已确认', changes],
  cancleChgApply: ['申请取消改签成功', changes],
  cancelChange: ['取消改签成功', changes],

  // The user's own data
  updatePar: [saved, ownPage],
  updateParForH5: [saved, ownPage],
  saveMemCard: [saved, ownPage],
  updateMemCard: [saved, ownPage],
  saveCert: [saved, ownPage],
  updateCert: [saved, ownPage],
  saveTempPsg: [saved, ownPage],
  updateTempPsg: [saved, ownPage],
  saveAdr: [saved, ownPage],
  updateAdr: [saved, ownPage],
  saveOrderEleHeaderCfg: [saved, ownPage],
  accountBuild: [saved, ownPage, { answered: [wantsSmsCheck] }],
  accountUpdateBuild: [saved, ownPage, { answered: [wantsSmsCheck] }],
  changePayPwd: [saved, ownPage],
  rChangePayPwd: [saved, ownPage],
  privacyStatus: [saved, ownPage],
  saveProblem: ['提交成功', ownPage],
  bindMobile: ['手机号绑定成功！', ownPage],
  unBindMobile: ['手机号解绑成功！', ownPage],
  uploadAvatar: [(path) => (path ? '头像已上传' : '上传失败!'), ownPage],
  feishuUnbind: [unbinding, ownPage],
  accountDeleteBuild: ['解绑成功', ownPage],
  changePwd: [ifAnswered('密码已修改'), '登录页'],
  delTempPsg: ['删除成功', ownPage],
  delAdr: ['删除成功', ownPage],
}

/** The loads that show what has been decided. */
export const showsDecided = new Set<OperationName>([
  'queryJourneyList',
  'queryJourDetailWithApvHisByNo',
  'queryJourDetailOthersWithApvHisByNo',
  'queryApvJourneyPagedResult',
  'queryApvApprovalPagedResult',
  'bckqueryApvDetail',
  'travelStateQueryPaged',
  'biztripPaged',
  'travelQueryBySlipId',
  'refundList',
  'trainRefundList',
  'trainApplyDetail',
  'queryParInfo',
])

export function decisionOf(name: OperationName, fields: unknown) {
  const row = decisions[name]
  return typeof row === 'function' ? row(fieldsOf(fieldsOf(fields).requestObject)) : row
}

/** What a decision is about. It can send just the id of a record, and a batch has several. */
export const subjectsOf = (fields: unknown) =>
  [fieldsOf(fields).requestObject].flat().flatMap((record) => {
    const ids: Record<string, unknown> = isNumber(record) ? { journeyNo: record } : fieldsOf(record)
    const id = idNames.map((name) => ids[name]).find(Boolean)
    // A train's ticket has no id but those of train and traveller.
    const travellers = [ids.passengerId ?? ids.chgPsgIds].flat()
    return id ? travellers.map((traveller) => `${id}/${traveller ?? ''}`) : []
  })

/** The narrowest first: the items and tickets of a journey can be decided side by side. */
const idNames = [
  'tktID',
  'tktId',
  'trainItemId',
  'applyId',
  'hotelItemId',
  'caritemId',
  'journeyNo',
  'slipId',
  'token',
]

export interface Result {
  kind: 'done' | 'refused' | 'unknown'
  /** What the user is told, unless the page that he is on says it better. */
  text: string
}

/** What has become of a decision. After a lost answer, or a success without its result, only the server knows. */
export function resultOf(envelope: Envelope, [done, seenAt, codes]: Decision): Result {
  const { messageCode, messageDescription, responseObject } = envelope
  if (messageCode === '1' || (messageCode && messageCode === codes?.done)) {
    const text = typeof done === 'string' ? done : done(messageCode === '1' ? responseObject : {})
    if (text) return { kind: 'done', text }
  } else if (hasSpoken(envelope)) {
    return { kind: 'refused', text: messageDescription || '操作未成功' }
  }
  // It must not invite a second try.
  return { kind: 'unknown', text: `未能获取操作结果，请先到${seenAt}确认，避免重复操作` }
}

// How the rows read a request or an answer

const fieldsOf = <Value = unknown>(record: unknown) => (record ?? {}) as Record<string, Value | undefined>

const isNumber = (answer: unknown) => Boolean(answer) && typeof answer !== 'object'

const onlyAsksForFee = ({ orderOperation }: Record<string, unknown>) => orderOperation === 'FEE_CAN_Q'

function ifAnswered(text: string) {
  return (answer: unknown) => Boolean(answer) && text
}

function ordered(journeyNo: unknown) {
  return isNumber(journeyNo) && '订单已生成，请到订单列表查看'
}

/** The server's own words, if it has any. */
export function resent(answer: unknown) {
  return (typeof answer === 'string' && answer) || '审批通知已重发'
}

function unpaid(seenAt: string) {
  return `支付尚未完成，请到${seenAt}继续支付`
}

/**
 * "1" is paid elsewhere, later. Any other is a platform, which has taken the money at once if it names no address;
 * the company's own money, "e", it always takes so.
 */
function byPaymentMethod(seenAt: string): Row {
  return ({ paymentMethod }) => {
    if (paymentMethod === '1') return [unpaid(seenAt), seenAt]
    if (paymentMethod === 'e') return [ifAnswered(paid), seenAt, { done: paidByCompanyCode }]
    return [(answer) => Boolean(answer) && (fieldsOf(answer).alipayReqUrl ? unpaid(seenAt) : paid), seenAt]
  }
}

/** Any other code has been taken in, too. */
function refundResult(result: unknown) {
  const known = { '0': '退票失败，请到退票列表查看', '1': '退票成功' }[String(result)]
  return known ?? (isNumber(result) && '退票申请已提交')
}

function changeAtAirline(answer: unknown) {
  if (!answer) return undefined
  return fieldsOf(answer).returnCode === '2'
    ? '您的改签申请已提交，需要差旅管理员为您支付费用'
    : '改签申请已提交'
}

function unbinding(answer: unknown) {
  if (!answer) return undefined
  const { code, msg } = fieldsOf<string>(answer)
  return code === '0' ? '撤销成功' : msg || '解绑失败'
}
