/** For the SDK's own scripts: runs a function at the page's load event, after those that were added before. */
export const addLoaderEvent = (handler: () => void) => window.addEventListener('load', () => handler())
