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

/** A user of the Marlund edition, of any level. */
export const isMarlundUser = (user = useLoginStore().userVO) => Boolean(user.cfgUserLevel)

/** The edition's restricted level: sees no fees, and needs a right for each ticket to refund or change it. */
export const isRestrictedUser = (user = useLoginStore().userVO) => user.cfgUserLevel === '0'

/** Books outside of approval rules, travel policies and cost centres. */
export const isExemptUser = (user = useLoginStore().userVO) => user.userManageType === '1'

/** Some companies choose the flight first, and the travellers after it. */
export const choosesFlightFirst = (user = useLoginStore().userVO) =>
  user.corpPrefConfig?.commonBookConfig === '0'

/** Such a company takes its cars from the map provider's own pages. */
export const hailsRidesInstead = (user = useLoginStore().userVO) => user.corpConfigVO?.amapCarFlag === '1'
