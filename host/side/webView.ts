/** The web view of a side page, as the stand-in shell sees it. */
export interface WebView {
  isIos: boolean
  /** Calls an entry of the page, such as "render" or "jsMethod.setMoreCharts", as soon as the page is free. */
  call(entry: string, ...args: unknown[]): void
  /** Puts an object of the shell on the page; its calls go to the log first. */
  offer(name: string, methods: Methods): void
  offerMessageHandlers(handlers: Methods): void
  /** Cancels each navigation to an address of this scheme, and hands over the address. */
  catchScheme(scheme: string, receive: (address: URL) => void): void
  whenLoaded(deed: () => void): void
}

type Methods = Record<string, (...args: never[]) => unknown>

type Log = (way: 'in' | 'out', name: string, details: unknown) => void

const mapValues = <From, To>(record: Record<string, From>, map: (value: From, name: string) => To) =>
  Object.fromEntries(Object.entries(record).map(([name, value]) => [name, map(value, name)]))

export function createWebView(page: Window, isIos: boolean, log: Log): WebView {
  const globals = page as unknown as Record<string, unknown>

  const logged = (methods: Methods) =>
    mapValues(methods, (method, name) => (...args: never[]) => {
      log('out', name, args)
      method(...args)
    })

  function enter(entry: string, args: unknown[]) {
    if (page.closed) return
    log('in', entry, args)
    const [name, owner] = entry.split('.').reverse()
    const entries = (owner ? globals[owner] : globals) as Methods
    entries[name](...(structuredClone(args) as never[]))
  }

  return {
    isIos,
    call: (entry, ...args) => void setTimeout(() => enter(entry, args)),
    offer: (name, methods) => void (globals[name] = logged(methods)),
    offerMessageHandlers(handlers) {
      globals.webkit = { messageHandlers: mapValues(logged(handlers), (postMessage) => ({ postMessage })) }
    },
    catchScheme(scheme, receive) {
      page.navigation.addEventListener('navigate', (event) => {
        const { url } = event.destination
        if (!url.startsWith(`${scheme}:`)) return
        event.preventDefault()
        log('out', decodeURI(url), [])
        receive(new URL(url))
      })
    },
    whenLoaded: (deed) => page.addEventListener('load', deed),
  }
}
