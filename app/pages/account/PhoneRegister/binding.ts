import { defineStore } from 'pinia'

/** The binding form. It outlasts a look at the agreement, which is a page of its own. */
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
})
