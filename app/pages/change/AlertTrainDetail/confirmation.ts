/** Confirming a held change: at once, or by paying what it still costs. */
import { i18n } from '@/core/i18n'
import type { TrainOrder, TrainPassenger } from '@/core/records/ticket'
import { isLegwork } from '@/core/records/train'
import { isRestrictedUser } from '@/core/stores/login'
import { rounded, sumInCents } from '@/data'
import { Dialog } from '@/lib'
import { decideOn } from '@/services/rules/refund/decide'
import { amountOwed, openRepayment } from '@/services/rules/refund/repayment'
import { queryTrainBcRepayAmount, submitConfirmChg, type queryBCApplyInfo } from '@/services/train'

const { t } = i18n.global

type Application = Awaited<ReturnType<typeof queryBCApplyInfo>>

const heldChange = (order: TrainOrder, passengers: TrainPassenger[]) => ({
  trainItemId: order.trainItemID,
  chgPsgIds: passengers.map(({ passengerId }) => passengerId ?? undefined),
  outTicketBillNo: order.outTicketBillNO,
})

export async function repayFirst(order: TrainOrder, passengers: TrainPassenger[], application: Application) {
  await Dialog.confirm({
    message: isLegwork(order) ? '本次改签需先支付费用才能提交改签申请' : t('tipTrainChangePay'),
    confirmText: t('tipTrainSurePay'),
  })
  const repayAmount = await amountOwed(
    await queryTrainBcRepayAmount({ ...heldChange(order, passengers), applyId: order.bcApplyId }),
  )
  const record = {
    journeyNo: order.journeyNo,
    trainItemVO: { ...order, passengerVOList: passengers },
    trainBCTktApplyVO: application,
    trainAlertRepayFlag: isLegwork(order),
    repayAmount,
  }
  await openRepayment(record, 'change')
}

function question(order: TrainOrder, passengers: TrainPassenger[], application?: Application) {
  const [first] = passengers
  const oldPrice = passengers.length > 1 ? order.price : first.trainPrice
  const prices = `新车票价${first.trainChangedTktPO?.price ?? ''}元，原车票价${oldPrice ?? ''}元`
  if (!isLegwork(order) || isRestrictedUser()) return `${prices}，请确认是否改签？`
  const fee = sumInCents(application?.trainChangeMarkup, application?.trainChangeRunErrandsFee)
  return `${prices}，跑腿改签服务费为${rounded(fee / passengers.length)}元x${passengers.length}人，请确认是否改签？`
}

export async function confirmAtOnce(
  order: TrainOrder,
  passengers: TrainPassenger[],
  application?: Application,
) {
  await Dialog.confirm(question(order, passengers, application))
  await decideOn(order, submitConfirmChg(heldChange(order, passengers)))
}
