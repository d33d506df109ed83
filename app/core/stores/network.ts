import { defineStore } from 'pinia'
import { serviceUrls, type OperationName } from '@/core/request/operations'

type Slots = Record<OperationName, unknown>
type Commits = Record<`commit_${OperationName}`, (this: Slots, envelope: unknown) => void>

const names = Object.keys(serviceUrls) as OperationName[]

/** The latest answer to each operation, null while a request of it is open. Only the road to the server looks here. */
export const useHybridNetworkStore = defineStore('useHybridNetworkStore', {
  state: () => Object.fromEntries(names.map((name) => [name, null])) as Slots,
  actions: Object.fromEntries(
    names.map((name) => [
      `commit_${name}`,
      function (this: Slots, envelope: unknown) {
        this[name] = envelope
      },
    ]),
  ) as Commits,
})
