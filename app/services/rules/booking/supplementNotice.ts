import type { BookingParams } from '@/core/records/booking'
import { isRestrictedUser } from '@/core/stores/login'
import { rounded } from '@/data/money'

/** What a user of the restricted level may add to the company's price, and has left; the empty text for others. */
export function supplementNotice({ marlundSupplementAmount }: BookingParams) {
  if (!isRestrictedUser() || !marlundSupplementAmount) return ''
  const { minAmount, availableAmount } = marlundSupplementAmount
  const used = rounded(minAmount - availableAmount)
  return `补差金额：${minAmount}，已使用：${used}，剩余：${availableAmount}`
}
