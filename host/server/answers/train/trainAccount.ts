/*
 * Links, lists and removes the railway account that trainAccounts holds under each user's parId.
 * Its `wants` mark makes the search for transfers refuse, until a verified code or a new link
 * clears it.
 */
import { Refusal } from '../../refusal'
import { railwayCode, trainAccounts } from '../../world/train/trainAccounts'
import type { Answers } from '../answer'

/** The railway sends a code before it lets this user name be linked. */
const guardedAccountNo = 'yanzheng'

function checkRailwayCode(randCode: string) {
  if (randCode !== railwayCode) throw new Refusal('BIZ_PURCHASEACCOUNT_CODE_ERROR', '验证码错误或已过期')
}

/** A user has one account, so a new one takes the place of the old. */
const link: Answers['accountBuild'] = (
  {
    accountNo,
    randCode,
    purchaseAccountId,
  }: { accountNo: string; randCode?: string; purchaseAccountId?: string },
  world,
  { user },
) => {
  // A code that is sent must be right for any user name; only the guarded name may not come
  // without one.
  if (randCode) checkRailwayCode(randCode)
  else if (accountNo === guardedAccountNo) throw new Refusal('YEE_ERROR_108', '12306账号需要短信核验')
  // The new record has no `wants`, so linking again also ends a demand for it.
  trainAccounts(world).set(user.parId, {
    accountNo,
    purchaseAccountId: Number(purchaseAccountId ?? world.nextNumber()),
  })
}

export const trainAccount: Answers = {
  queryAccounts(_fields, world, { user }) {
    const account = trainAccounts(world).get(user.parId)
    // Copies just two fields, which keeps `wants` out of the answer.
    return account ? [{ purchaseAccountId: account.purchaseAccountId, accountNo: account.accountNo }] : []
  },

  accountBuild: link,
  accountUpdateBuild: link,
  accountDeleteBuild: (_fields, world, { user }) => void trainAccounts(world).delete(user.parId),

  verifyReceiptCode({ randCode }: { randCode: string }, world, { user }) {
    checkRailwayCode(randCode)
    const account = trainAccounts(world).get(user.parId)
    // A code does not settle 'relink', which stays until the account is linked again.
    if (account?.wants === 'code') delete account.wants
  },
}
