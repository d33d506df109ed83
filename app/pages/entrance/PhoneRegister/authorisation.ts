import { addressWithoutReturn, authorisationReturn, leaveTo, stopWithAlert } from '@/core'
import { settings } from '@/settings'

const stateKey = 'feishuState'

/** Four random numbers from 10000 to 20000, then the time. */
function freshState() {
  const fractions = [...crypto.getRandomValues(new Uint32Array(4))].map((random) => random / 2 ** 32)
  return fractions.map((fraction) => Math.round((fraction + 1) * 10_000)).join('') + Date.now()
}

/** Feishu's page takes the place of this one, and comes back with a code. */
export async function authorise() {
  const { authorizeUrl, appId } = settings.feishu
  if (!authorizeUrl || !appId) await stopWithAlert('授权登录失败')
  const state = freshState()
  sessionStorage.setItem(stateKey, state)

  const address = new URL(authorizeUrl, location.href)
  address.searchParams.set('redirect_uri', addressWithoutReturn())
  address.searchParams.set('app_id', appId)
  address.searchParams.set('state', state)
  await leaveTo(address.href, { replace: true })
}

/**
 * The code that Feishu came back with, if this session asked for it: a link with somebody else's code would bind their
 * Feishu to the reader's account. It is given once, since the server takes it once.
 */
export function takeCode() {
  const { undecodedCode, state } = authorisationReturn()
  if (!undecodedCode || state !== sessionStorage.getItem(stateKey)) return undefined
  sessionStorage.removeItem(stateKey)
  return undecodedCode
}

export const callBackUri = () => encodeURIComponent(`${location.href.split('?')[0]}#/phoneRegister`)
