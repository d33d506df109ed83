import { resetBookingStores } from '@/core/stores/booking'
import { useClientStore } from '@/core/stores/client'
import { endFlow } from '@/core/visit'

type ShellObject = Record<string, ((...values: unknown[]) => void) | undefined>

declare global {
  interface Window {
    /** iOS: each handler takes one structured value. */
    webkit?: { messageHandlers?: Record<string, { postMessage(body: unknown): void } | undefined> }
    /** Android: methods that take texts. */
    velmoraAndroid?: ShellObject
    /** Android: takes the server requests. */
    setNetwork?: ShellObject
    velmoraHarmony?: ShellObject
  }
}

type Platform = 'ios' | 'android' | 'Harmony'

/**
 * The shell's method and the values it gets. The name alone passes the arguments on; a call without any must say so, or
 * the event of a pressed button would travel along.
 */
type Way<Args extends unknown[]> =
  | ((...args: Args) => [method: string, ...values: unknown[]])
  | (Args extends [] ? never : string)

export interface ShellCall<Args extends unknown[]> extends Partial<Record<Platform, Way<Args>>> {
  /** What the pages do themselves where the shell has no part in it. */
  page?: (...args: Args) => unknown
  /** Old shells of these platforms lack the method; then nothing happens. */
  mayLack?: Platform[]
  /** The shell goes on with pages of its own, so the flow in the pages is over. */
  endsFlow?: boolean
  /** Writes no console line. */
  silent?: boolean
}

/** A call from the pages to the shell: one row of the table in `calls.ts`. */
export function shellCall<Args extends unknown[] = []>(
  name: string,
  call: ShellCall<Args>,
  platformOf = namedPlatform,
) {
  return (...args: Args) => {
    const platform = platformOf()
    const way = platform && call[platform]
    if (!way) return call.page?.(...args)

    if (!call.silent) console.log(`${platform}; fn-toAPP: ${name}`)
    const [method, ...values] = typeof way === 'string' ? [way, ...args] : way(...args)
    const send = senders[platform](method)
    if (!send && call.mayLack?.includes(platform)) return
    if (!send) throw new Error('当前版本不支持该功能，请升级后重试')
    send(...values)
    if (!call.endsFlow) return
    endFlow(true)
    void resetBookingStores()
  }
}

const platforms: Record<string, Platform | undefined> = {
  VelmoraApp4iOS: 'ios',
  VelmoraApp4Android: 'android',
  VelmoraApp4Harmony: 'Harmony',
}

const namedPlatform = () => platforms[useClientStore().clientName]

/** For the time before the shell has told its name. */
export function visiblePlatform(): Platform | undefined {
  if (window.webkit?.messageHandlers?.trigger) return 'ios'
  if (window.velmoraAndroid) return 'android'
  if (window.velmoraHarmony) return 'Harmony'
}

const isRecord = (value: unknown) => typeof value === 'object' && value !== null
const asText = (value: unknown) => (isRecord(value) ? JSON.stringify(value) : value)
/** Reactive records can't leave the web view. */
const asPlain = (value: unknown) => (isRecord(value) ? JSON.parse(JSON.stringify(value)) : value)

/** Each finds a method of its shell. The shells' objects refuse calls of methods taken from them. */
const senders: Record<Platform, (method: string) => ((...values: unknown[]) => void) | undefined> = {
  ios(method) {
    const handler = window.webkit?.messageHandlers?.[method]
    // oxlint-disable-next-line unicorn/require-post-message-target-origin -- a handler of the shell, no window
    return handler && ((body) => handler.postMessage(asPlain(body)))
  },
  android(method) {
    const shell = method === 'hybridHttp' ? window.setNetwork : window.velmoraAndroid
    return shell?.[method] && ((...values) => shell[method]?.(...values.map(asText)))
  },
  Harmony(method) {
    const shell = window.velmoraHarmony
    return shell?.[method] && ((...values) => shell[method]?.(...values))
  },
}
