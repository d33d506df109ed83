import { isWebAddress } from '@/data/validators'

/** How long a site may take to show; some web views stay on the page when they can't reach it. */
const patience = 10_000

/** Leaves these pages for a site outside. It settles when they are out of sight: until then a button stays locked. */
export async function leaveTo(address = '') {
  if (!isWebAddress(address)) return
  location.assign(address)
  await new Promise((resolve) => {
    document.addEventListener('visibilitychange', resolve, { once: true })
    setTimeout(resolve, patience)
  })
}
