import { inject, provide, type InjectionKey } from 'vue'

const key: InjectionKey<() => void> = Symbol('update-load-refresh')

export const provideListReload = (reload: () => void) => provide(key, reload)

/** How a sheet ends whose ticket has changed. It is no event, since a sheet that was closed during its save emits none. */
export function useRefresh(close: () => void) {
  const reload = inject(key)
  return () => {
    close()
    reload?.()
  }
}
