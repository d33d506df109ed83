/** Changes to the signed-in user's record. They go through a committed copy, which a reload finds again. */
import type { ParInfo, UserVO } from '@/core/records/user'
import { useLoginStore } from '@/core/stores/login'

export function commitUser(changes: UserVO) {
  const login = useLoginStore()
  login.COMMIT_USERVO({ ...login.userVO, ...changes })
}

export const commitPerson = (changes: ParInfo) =>
  commitUser({ parInfo: { ...useLoginStore().userVO.parInfo, ...changes } })
