import { defineStore } from 'pinia'
import type { UserVO } from '@/core/records/user'

interface WeChatInfo {
  openId?: string
  targetType?: string
  [field: string]: unknown
}

export const useLoginStore = defineStore('useLoginStore', {
  state: () => ({
    userVO: {} as UserVO,
    /** The WeChat sign-in answer with the entry's `targetType`. */
    wx_authInfo: null as WeChatInfo | null,
  }),
  actions: {
    COMMIT_USERVO(userVO: UserVO) {
      this.userVO = userVO
    },
    COMMIT_WX_AUTH_INFO(info: WeChatInfo) {
      this.wx_authInfo = info
    },
  },
})
