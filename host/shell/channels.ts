/** The ways in which the pages can be opened, with the client name that the shell hands over. */
export const clientNames = {
  ios: 'VelmoraApp4iOS',
  android: 'VelmoraApp4Android',
  harmony: 'VelmoraApp4Harmony',
  browser: 'H5',
}

export type Client = keyof typeof clientNames

/** A call of the pages to the shell, by the name that its platform gives it. */
export interface ShellCall {
  name: string
  args: unknown[]
}

/** What the shell objects of each platform offer. */
const offers: Record<Client, { [object: string]: string[] }> = {
  ios: {
    messageHandlers: [
      'trigger',
      'hybridHttp',
      'nativeMethod',
      'callAliPayForApp',
      'pushToOrderFinish',
      'pushToNewOrderDetail',
      'getLocation',
      'openBrowserUrl',
      'approvelOrderBook',
      'approverBook',
      'wxShare',
      'makeACall',
      'getPassengerFromNative',
      'updateLoginUser',
      'navigation',
    ],
  },
  android: {
    velmoraAndroid: [
      'loadPage',
      'backHome',
      'hybridBack',
      'timeOut',
      'callAliPayForApp',
      'toOrderFinish',
      'pushToNewOrderDetail',
      'openBrowserUrl',
      'approvelOrderBook',
      'approverBook',
      'weChatShare',
      'callPhone',
      'getPassengerFromNative',
      'updateLoginUser',
      'navi',
    ],
    setNetwork: ['hybridHttp'],
  },
  harmony: {
    velmoraHarmony: [
      'loadPage',
      'callAliPayForApp',
      'openBrowserUrl',
      'pushtoCancelPrivacyPolicy',
      'pushtoModifyPwd',
      'pushtoLoginOut',
      'pushtoScanCode',
    ],
  },
  browser: {},
}

type Receive = (call: ShellCall) => void

/** Puts the objects of a platform's shell on the window of the pages, and takes those of the others away. */
export function installShell(pages: Window, client: Client, receive: Receive) {
  const target = pages as unknown as Record<string, unknown>
  for (const name of ['webkit', 'velmoraAndroid', 'setNetwork', 'velmoraHarmony']) delete target[name]
  for (const [object, names] of Object.entries(offers[client])) {
    const methods = Object.fromEntries(names.map((name) => [name, method(client, name, receive)]))
    if (client === 'ios') target.webkit = { [object]: methods }
    else target[object] = methods
  }
}

function method(client: Client, name: string, receive: Receive) {
  // A message handler takes one structured value. It throws, as here, when the value can't be copied.
  if (client === 'ios')
    return { postMessage: (body: unknown) => receive({ name, args: [structuredClone(body)] }) }
  return (...args: unknown[]) => {
    if (client === 'android' && args.some((arg) => typeof arg === 'object')) {
      throw new Error(`${name} takes texts and numbers only`)
    }
    receive({ name, args })
  }
}

/** A web view that nobody sees is hidden to its pages, as any page is in a window that is hidden itself. */
export function installVisibility(pages: Window, isSeen: () => boolean) {
  const isHidden = () => document.hidden || !isSeen()
  Object.defineProperties(pages.document, {
    hidden: { get: isHidden },
    visibilityState: { get: () => (isHidden() ? 'hidden' : 'visible') },
  })
}

export const tellVisibility = (pages: Window) =>
  pages.document.dispatchEvent(new Event('visibilitychange', { bubbles: true }))

interface Pages {
  jsMethod: Record<string, (...args: unknown[]) => unknown>
  getNetwork: { hybridResponse(path: string, envelope: unknown): void }
}

/** Calls an entry of the pages. Records go as they are on iOS and in a browser, elsewhere as JSON texts. */
export function callPages(pages: Window, client: Client, entry: string, ...args: unknown[]) {
  const handOver = client === 'android' || client === 'harmony' ? plainJson : structuredClone
  const given = args.map((arg) => (typeof arg === 'object' ? handOver(arg) : arg))
  return (pages as unknown as Pages).jsMethod[entry](...given)
}

export function deliver(pages: Window, path: string, envelope: unknown) {
  ;(pages as unknown as Pages).getNetwork.hybridResponse(path, envelope)
}

const controls: Record<string, string> = { n: '\n', r: '\r', t: '\t', b: '\b', f: '\f' }

/**
 * JSON without escapes: the pages double every backslash before they parse, so the shell leaves control characters and
 * backslashes as they are. A quote inside a text has no way through; a typographic one stands for it.
 */
const plainJson = (value: unknown) =>
  JSON.stringify(value, (_, inner) =>
    typeof inner === 'string' ? inner.replaceAll('"', '”') : inner,
  ).replace(/\\(.)/g, (_, character: string) => controls[character] ?? character)
