import { defineStore } from 'pinia'
import { currentUser } from '@/core/visit'

/** The binding form. It outlasts a look at the agreement, which is a page of its own, but no change of user. */
export const useBindingStore = defineStore('useFeishuBindingStore', {
  state: () => ({
    /** The server has been asked, and knows no account of this Feishu user. */
    isOpen: false,
    feishuUserInfo: undefined as unknown,
    mobile: '',
    code: '',
    codeSentAt: 0,
    agree: false,
  }),
  actions: {
    open(feishuUserInfo: unknown) {
      this.feishuUserInfo = feishuUserInfo
      this.isOpen = true
      currentUser().addEventListener('abort', () => this.$reset())
    },
  },
})
