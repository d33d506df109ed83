/** The dashboard's calls to the shell. Without a shell they reach nobody. */

interface ShellObjects {
  webkit?: { messageHandlers?: Partial<Record<string, { postMessage(body: unknown): void }>> }
  velmoraAndroid?: {
    loadPage(): void
    onChartsTabClick(type: string, dimension: string, corpCode: string): void
  }
}

const shell = window as unknown as ShellObjects

// The linter takes a handler's `postMessage` for that of a window, which needs an origin.
// oxlint-disable-next-line unicorn/require-post-message-target-origin
const postToIos = (name: string, body: unknown) => shell.webkit?.messageHandlers?.[name]?.postMessage(body)

export function tellLoaded() {
  if (shell.webkit?.messageHandlers?.trigger) postToIos('trigger', -1)
  else shell.velmoraAndroid?.loadPage()
}

/** The shell answers through `setMoreCharts`, and for another side through `setTotalCharts` too. */
export function askForCharts(type: string, dimension: string, corpCode: string) {
  if (shell.webkit?.messageHandlers) postToIos('onChartsTabClick', { type, dimension, corpCode })
  else shell.velmoraAndroid?.onChartsTabClick(type, dimension, corpCode)
}

export const passViewHeight = (height: number) => postToIos('passViewHeight', { height })
