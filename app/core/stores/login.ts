import { defineStore } from 'pinia'
import type { UserVO } from '@/core/records/user'

export const useLoginStore = defineStore('useLoginStore', {
  state: () => ({
    userVO: {} as UserVO,
    /** The WeChat sign-in answer with the entry's `targetType`. */
    wx_authInfo: null as Record<string, unknown> | null,
  }),
  actions: {
    COMMIT_USERVO(userVO: UserVO) {
      this.userVO = userVO
    },
    COMMIT_WX_AUTH_INFO(info: Record<string, unknown>) {
      this.wx_authInfo = info
    },
  },
})
