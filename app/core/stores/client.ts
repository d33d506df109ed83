import { defineStore } from 'pinia'

export const useClientStore = defineStore('useClientStore', {
  state: () => ({
    /** "VelmoraApp4iOS", "VelmoraApp4Android", "VelmoraApp4Harmony" or "H5"; every shell call chooses its way by it. */
    clientName: '',
    /** The entry type with which the shell opened the current flow. */
    appFirstPage: '',
    appVersion: '',
    /** The shell has called `setUserInfo` since the pages were loaded. */
    hasHandedOver: false,
  }),
  getters: {
    isInShell: ({ clientName }) => Boolean(clientName?.startsWith('VelmoraApp')),
  },
  actions: {
    COMMIT_CLIENT_INFO(name: string) {
      this.clientName = name
    },
    COMMIT_APP_VERSION(version: string) {
      this.appVersion = version
    },
  },
})
