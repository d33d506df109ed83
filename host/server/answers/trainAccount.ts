/*
 * Answers about the railway account that the world keeps under the signed-in user's parId: reading
 * it, dropping it, and clearing its demand for a code.
 */
import { Refusal } from '../refusal'
import { railwayCode, trainAccounts } from '../world/trainAccounts'
import type { Answers } from './answer'

export const trainAccount: Answers = {
  queryAccounts(_fields, world, { user }) {
    const account = trainAccounts(world).get(user.parId)
    return account ? [{ purchaseAccountId: account.purchaseAccountId, accountNo: account.accountNo }] : []
  },

  accountDeleteBuild: (_fields, world, { user }) => void trainAccounts(world).delete(user.parId),

  verifyReceiptCode({ randCode }: { randCode: string }, world, { user }) {
    if (randCode !== railwayCode) throw new Refusal('BIZ_PURCHASEACCOUNT_CODE_ERROR', '验证码错误或已过期')
    const account = trainAccounts(world).get(user.parId)
    // Clears only 'code'; an account that wants 'relink' still wants it after a right code.
    if (account?.wants === 'code') delete account.wants
  },
}
