import type { Id } from '@/core/records/person'
import { listCall, voidCall } from '@/core/request/serverCall'

/** A linked account of the railway's sales site. */
export interface PurchaseAccount {
  purchaseAccountId: Id
  accountNo: string
}

interface AccountLink {
  accountNo: string
  accountPwd: string
  /** The last four characters of the holder's certificate number. */
  certLastFewDigits: string
  /** The code that the site has sent. */
  randCode?: string
}

/** The first account is the one in use. */
export const queryAccounts = listCall<object, PurchaseAccount>('queryAccounts', { quiet: true })
export const accountBuild = voidCall<AccountLink>('accountBuild')
export const accountUpdateBuild = voidCall<AccountLink & { purchaseAccountId: Id }>('accountUpdateBuild')
export const accountDeleteBuild = voidCall<{ purchaseAccountId: Id }>('accountDeleteBuild')
export const verifyReceiptCode = voidCall<PurchaseAccount & { randCode: string }>('verifyReceiptCode')
