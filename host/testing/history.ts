import { vi } from 'vitest'

/** An empty session history for one test. That of the test's DOM can't be emptied, and goes back on the real clock. */
export function startHistory() {
  const show = History.prototype.replaceState.bind(history)
  const entries = [{ state: history.state as unknown, url: location.href }]
  let position = 0

  function write(state: unknown, _title: string, url?: string | URL | null) {
    // As in a browser, a state that can't be copied throws.
    show(structuredClone(state), '', url)
    entries[position] = { state: history.state, url: location.href }
  }

  function move(delta: number) {
    const entry = entries[position + delta]
    if (!delta || !entry) return
    position += delta
    show(entry.state, '', entry.url)
    window.dispatchEvent(Object.assign(new Event('popstate'), { state: entry.state }))
  }

  vi.spyOn(history, 'replaceState').mockImplementation(write)
  vi.spyOn(history, 'pushState').mockImplementation((...entry) => {
    entries.length = ++position
    write(...entry)
  })
  vi.spyOn(history, 'go').mockImplementation((delta = 0) => void setTimeout(move, 0, delta))
  vi.spyOn(history, 'back').mockImplementation(() => history.go(-1))
  vi.spyOn(history, 'length', 'get').mockImplementation(() => entries.length)
}
