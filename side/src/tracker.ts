import { settings } from '../settings'

const eventId = 9199

async function deliver(event: string) {
  const address = new URL(settings.analyticsUrl, location.href)
  const browserId = /(?:^|; )cna=([^;]*)/.exec(document.cookie)?.[1]
  const fields = { id: String(eventId), event, url: location.href, ...(browserId && { cna: browserId }) }
  for (const [name, value] of Object.entries(fields)) address.searchParams.set(name, value)
  await fetch(address, { mode: 'no-cors', keepalive: true })
}

/** Reports a page view or a tap once the current task is done. No failure of it reaches the page. */
export function track(type: 'Page' | 'Button', pageName: string, action?: string) {
  if (!settings.analyticsUrl) return
  const event = [type, pageName, action].filter(Boolean).join('_')
  setTimeout(() => deliver(event).catch(() => {}))
}
