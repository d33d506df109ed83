import { Refusal } from '../../refusal'
import { password, type User } from './users'
import { subject, type World } from '../world'

/** What a user has set about his own login. */
interface Account {
  /** The one that counts, then those before it. */
  passwords: string[]
  loginMobile: string
  isBindLoginMobile: '0' | '1'
  /** The number that the last code for a binding went to. */
  codeSentTo?: string
  /** "1": his submissions ask for the transaction password. */
  isPayPwd: '0' | '1'
  /** Allows one reset of the transaction password. */
  resetProof?: string
}

const accounts = subject(() => new Map<number, Account>())

function firstAccount({ people }: World, { parId, hasNoMobile }: User): Account {
  return {
    passwords: [password],
    loginMobile: hasNoMobile ? '' : people.find((person) => person.parId === parId)!.mobile,
    isBindLoginMobile: hasNoMobile ? '0' : '1',
    isPayPwd: '0',
  }
}

export function accountOf(world: World, user: User) {
  const account = accounts(world).get(user.userId) ?? firstAccount(world, user)
  accounts(world).set(user.userId, account)
  return account
}

/** Every message and e-mail brings the same code. */
export const sentCode = '123456'

export function checkCode(code: string) {
  if (code !== sentCode) throw new Refusal('BIZ_CODE_WRONG', '验证码错误，请重新输入')
}
