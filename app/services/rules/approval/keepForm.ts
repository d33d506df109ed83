import { useApvOrderStore } from '@/core'

/** Going home ends the flow, but a form that was chosen on the way is for whatever is booked next. */
export function keepFormOver(endFlow: () => unknown) {
  const store = useApvOrderStore()
  const { apvorder, externalApvorder, apvorderItem } = store
  endFlow()
  Object.assign(store, { apvorder, externalApvorder, apvorderItem })
}
