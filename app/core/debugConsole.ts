/**
 * Copies console output and uncaught errors into a panel on the page, which a button shows and
 * hides. `showConsole` needs `document.body` and replaces four console methods for good; values
 * become text through `asText`, which prefers an error's stack and falls back to `String` where
 * JSON fails, as with a cyclic record.
 */
function asText(value: unknown) {
  if (typeof value === 'string') return value
  if (value instanceof Error) return value.stack
  try {
    return JSON.stringify(value)
  } catch {
    return String(value)
  }
}

/** A console on the screen, for testers whose device has none. */
export function showConsole() {
  const button = document.createElement('button')
  const panel = document.createElement('pre')

  button.textContent = 'log'
  button.style.cssText =
    'position:fixed;right:8px;bottom:80px;z-index:99999;padding:8px;border:0;border-radius:4px;background:#0074e4;color:#fff'
  panel.style.cssText =
    'position:fixed;inset:50% 0 0;z-index:99998;margin:0;padding:8px;overflow:auto;background:#17202cee;color:#fff;font-size:11px;white-space:pre-wrap;overflow-wrap:anywhere'
  panel.hidden = true
  button.addEventListener('click', () => (panel.hidden = !panel.hidden))
  document.body.append(button, panel)

  for (const level of ['log', 'info', 'warn', 'error'] as const) {
    // The replacement must call this kept method; calling `console[level]` would call itself
    // without end.
    const write = console[level]
    console[level] = (...values: unknown[]) => {
      write(...values)
      panel.append(`${level === 'log' ? '' : `[${level}] `}${values.map(asText).join(' ')}\n`)
    }
  }

  // The browser reports uncaught errors without going through the replaced methods, so they need
  // listeners of their own.
  window.addEventListener('error', ({ message }) => panel.append(`[error] ${message}\n`))
  window.addEventListener('unhandledrejection', ({ reason }) => panel.append(`[error] ${asText(reason)}\n`))
}
