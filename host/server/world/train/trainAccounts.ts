import { Refusal } from '../../refusal'
import type { User } from '../account/users'
import { subject, type World } from '../world'

/** A user's linked account at the railway's sales site. */
export interface TrainAccount {
  purchaseAccountId: number
  accountNo: string
  /** What the railway wants before it takes another order: a code by SMS, or a new link. */
  wants?: 'code' | 'relink'
}

/** The code of every message that the railway sends. */
export const railwayCode = '123456'

/** By `parId`; everybody begins with one. */
export const trainAccounts = subject(
  ({ users }) =>
    new Map<number, TrainAccount>(
      users.map(({ parId }) => [
        parId,
        {
          purchaseAccountId: 12_306_000 + parId,
          accountNo: `1380013${String(parId).slice(-4).padStart(4, '0')}`,
        },
      ]),
    ),
)

const relinkText =
  '1、您的12306账号密码已变更；\n2、账号在其他设备上登录过；\n3、账号的身份核验已过期。\nTips：解绑后重新绑定即可继续预订。'

/** Every operation that goes to the railway with the user's own account passes here first. */
export function checkTrainAccount(world: World, { parId }: User) {
  const wants = trainAccounts(world).get(parId)?.wants
  if (wants === 'code') throw new Refusal('YEE_ERROR_108', '12306账号需要短信核验')
  if (wants === 'relink') throw new Refusal('BIZ_PURCHASEACCOUNT_BUILDERROR_NEW', relinkText)
}
