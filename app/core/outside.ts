import { isWebAddress } from '@/data/validators'

/** How long a site may take to show; some web views stay on the page when they can't reach it. */
const patience = 10_000

/**
 * Leaves these pages for a site outside; with `replace` it takes their place in the history. It settles when they are out
 * of sight: until then a button stays locked.
 */
export async function leaveTo(address = '', { replace = false } = {}) {
  if (!isWebAddress(address)) return
  if (replace) location.replace(address)
  else location.assign(address)
  await new Promise((resolve) => {
    document.addEventListener('visibilitychange', resolve, { once: true })
    setTimeout(resolve, patience)
  })
}

/**
 * Whether another site has led its frame back to these pages, and the page around it takes the user on by `homecoming`.
 * They don't begin inside the frame then: a shell answers the outer ones alone.
 */
export const isTakenOnOutside = () =>
  frameElement?.dispatchEvent(new Event('homecoming', { bubbles: true, cancelable: true })) === false

/** What an outside authorisation came back with. It stands in the page's own query, before the "#". */
export function authorisationReturn() {
  const query = new URLSearchParams(location.search)
  return {
    code: query.get('code') ?? undefined,
    undecodedCode: /[?&]code=([^&]*)/.exec(location.search)?.[1],
    state: query.get('state') ?? undefined,
  }
}

/** The page's address without them: where the next authorisation can come back to. */
export function addressWithoutReturn() {
  const address = new URL(location.href)
  const pairs = address.search.slice(1).split('&')
  address.search = pairs.filter((pair) => !/^(code|state)(=|$)/.test(pair)).join('&')
  return address.href
}
