/** Checks and questions that the orders of several products share. What fails or is cancelled ends the flow. */
import { stopWithAlert } from '@/core/flow'
import type { BookingPassenger } from '@/core/records/passenger'
import { checkRealPar } from '@/core/request/people'
import { useLoginStore } from '@/core/stores/login'
import { isIdCardType } from '@/data/certificates'
import { assertDistinctCertificates } from '@/data/travellers'
import { Dialog } from '@/lib/dialog'
import { defaultCertificate } from '@/services/travellers'

/** Who has an account is booked by it. `nameField` holds the name that the product prints on its tickets. */
export async function checkTempPassengers(
  travellers: BookingPassenger[],
  nameField: 'hostName' | 'parChnName',
) {
  const { corpCode } = useLoginStore().userVO
  const strangers = travellers.flatMap((traveller) => {
    const { type, certNO: idCardNo } = defaultCertificate(traveller) ?? {}
    return traveller.parId || !isIdCardType(type)
      ? []
      : [{ parName: traveller[nameField], idCardNo, corpCode }]
  })
  if (!strangers.length) return
  const known = await checkRealPar(strangers)
  if (!known.length) return
  const names = known.map(({ parName }) => parName).join(',')
  await stopWithAlert(`乘客 ${names} 为当前企业的常客, 不能视为临客进行预订`)
}

export async function checkCertificatesDiffer(travellers: BookingPassenger[], product: 'flight' | 'train') {
  try {
    assertDistinctCertificates(travellers, product)
  } catch (error) {
    await stopWithAlert((error as Error).message)
  }
}

/** Users of the restricted level pay themselves what lies above the company's price. */
export async function confirmOwnShare({ usedSuppAmount }: { usedSuppAmount?: string | number } = {}) {
  if (!(Number(usedSuppAmount) > 0)) return
  await Dialog.confirm(
    `您本次差旅预订需个人承担的升级补差${usedSuppAmount}元，将从您本次差旅补贴中扣除。点击确认则进行补差订票，点击取消则重新选择订票。`,
  )
}
