/** What both the cabin page and the booking form ask before they take a fare; a cancelled question ends the flow. */
import { Dialog } from '@/lib/dialog'

export const acceptSpecialCabin = () =>
  Dialog.confirm(
    '您所选择的舱位为特殊舱位（可能为头等舱、公务舱或经济舱，具体以航司规定为准），预订前建议咨询您的差旅顾问。是否继续？',
  )

export const acceptPlainTicketing = () =>
  Dialog.confirm('您所选择的价格不支持政采出票，可能会影响您的报销，是否继续？')
