/** Whoever needs the answer on this visit of the page waits for the same question. After a failure the next one asks again. */
export function keptAnswer<Answer>(ask: () => Promise<Answer>) {
  let kept: Promise<Answer> | undefined
  return () =>
    (kept ??= ask().catch((failure: unknown) => {
      kept = undefined
      throw failure
    }))
}
