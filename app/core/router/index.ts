import {
  createRouter,
  createWebHashHistory,
  isNavigationFailure,
  NavigationFailureType,
  type RouteLocationAsRelative,
  type RouteLocationRaw,
} from 'vue-router'
import { beginVisit, screen } from '@/core/visit'
import { Dialog } from '@/lib/dialog'
import { flowMark, isPast } from './flowMark'
import { loadPageOf } from './pages'
import { routeTable } from './routeTable'
import { stepBackOnce } from './stepBack'

export const router = createRouter({
  history: createWebHashHistory(),
  routes: [
    ...routeTable.map(([name, path, folder]) => ({ name, path, component: loadPageOf(folder) })),
    { path: '/:pathMatch(.*)*', redirect: (to) => ({ name: 'notFound', params: {}, query: to.query }) },
  ],
  scrollBehavior: () => ({ left: 0, top: 0 }),
})

stepBackOnce(router)

/** Parameters that the path has no place for travel in the history, as plain copies, since it takes nothing reactive. */
function hideParams({ params = {}, ...to }: RouteLocationAsRelative) {
  const { path } = router.resolve({ name: to.name }).matched[0]
  const pick = (inPath: boolean) =>
    Object.fromEntries(Object.entries(params).filter(([key]) => path.includes(`:${key}`) === inPath))
  const hidden = JSON.parse(JSON.stringify(pick(false)))
  // By name, since an entry that is replaced hands its state on to the next page.
  return { ...to, params: pick(true), state: { ...to.state, params: { [String(to.name)]: hidden } } }
}

/** Nothing lies behind the first page of a flow. */
function markFlow(to: RouteLocationRaw) {
  const { path, query, hash } = router.resolve(to)
  const target = typeof to === 'string' ? { path, query, hash } : to
  return { ...target, state: { ...target.state, ...flowMark(), ...(isPast() && { back: null }) } }
}

/** The address that the page on the screen is giving itself. */
let rewritten: string | undefined

for (const move of ['push', 'replace'] as const) {
  const go = router[move]
  router[move] = async (to) => {
    const isNamed = typeof to !== 'string' && 'name' in to && to.name
    if (isNamed && !router.hasRoute(to.name!)) return console.warn(`No page has the name ${String(to.name)}`)
    const target = markFlow(isNamed ? hideParams(to) : to)
    rewritten = move === 'replace' ? router.resolve(target).fullPath : undefined
    return go(target)
  }
}

// A finished single-product order goes back to the list it came from, unless the shell has asked for the page.
router.beforeEach((to, from) =>
  to.name === 'BookFinishNew' && from.name === 'OrderDetail-s' && screen.hasPage
    ? { name: 'OrderList' }
    : true,
)

// A page that is still being fetched doesn't come when its flow has ended meanwhile.
router.beforeEach(() => void (screen.isOver = false))
router.beforeResolve(() => !screen.isOver)

router.afterEach((to, from, failure) => {
  if (failure && !isNavigationFailure(failure, NavigationFailureType.duplicated)) return
  const { params } = router.options.history.state as { params?: Record<string, object> }
  Object.assign(to.params, params?.[String(to.name)])
  const staysOnPage = failure || (to.name === from.name && to.fullPath === rewritten)
  rewritten = undefined
  if (staysOnPage && screen.hasPage) Dialog.closeAll()
  else beginVisit()
  clearTimeout(window.bookFinishTimeout)
})

let failedPath = ''

router.onError(async (_error, to, from) => {
  const isSecondTime = failedPath === to.fullPath
  failedPath = to.fullPath
  // Behind the first page's dialog lies nothing to stay on.
  const ask = from.matched.length ? Dialog.confirm : Dialog.alert
  await ask({ message: '页面加载失败，请检查网络后重试', confirmText: '重新加载' })
  if (!isSecondTime) return router.push(to.fullPath)
  // A new release may have replaced the page's files: start again from the entry page.
  const { history } = router.options
  if (history.location !== to.fullPath) history.push(to.fullPath, markFlow(to.fullPath).state)
  location.reload()
})
