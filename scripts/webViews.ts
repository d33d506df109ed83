/** The oldest web views that run the pages. The compiler's `lib` and `app/env.d.ts` offer no more than these have. */
export const oldestWebViews = ['ios15.4', 'chrome97']
