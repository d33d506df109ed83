import { company } from '../company'
import { loginRecord } from '../loginRecord'
import { password } from '../users'
import type { Answers } from './answer'

export const account: Answers = {
  login(fields: { corpCode?: string; userNameEq?: string; passWord?: string }, world, session) {
    const user = world.users.find(({ userName }) => userName === fields.userNameEq)
    if (!user || fields.corpCode !== company.corpCode || fields.passWord !== password) {
      return { wrongPwdTimes: 1 }
    }
    session.user = user
    return loginRecord(world, user)
  },

  /** "1" is consent, "0" takes it back. */
  privacyStatus(status: string, _world, { user }) {
    user.privacyStatus = status
  },

  queryIsCanSubmitApproval: ({ parIds }: { parIds: number[] }, world) =>
    world.people
      .filter(({ parId }) => parIds.map(Number).includes(parId))
      .map(({ parId, parChnName }) => ({ parId, parChnName, emergentApprove: '1' })),
}
