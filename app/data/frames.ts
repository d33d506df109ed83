/** Resolves when the next frame is on the screen, for work that may come a moment later. */
export const nextFrame = () =>
  new Promise<void>((resolve) => requestAnimationFrame(() => setTimeout(resolve)))
