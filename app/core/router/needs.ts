/** What a page can't work without. A reload empties the stores, and an address can be opened by itself. */
import { defineComponent, h, type Component, type ComponentOptions } from 'vue'
import { useRoute, useRouter, type RouteLocationNormalizedLoaded, type RouteLocationRaw } from 'vue-router'
import { useClientStore } from '@/core/stores/client'
import { endFlow, screen } from '@/core/visit'

export interface Need {
  isMet: (route: RouteLocationNormalizedLoaded) => unknown
  /** The page that takes this one's place. Without one the user goes back to the page that opened it. */
  chosenAt?: RouteLocationRaw
}

declare module 'vue' {
  interface ComponentCustomOptions {
    /** Of a page: the first need that isn't met says where the user goes. */
    needs?: Need[]
  }
}

/**
 * The page begins only when its needs are met, so without them it sends nothing. A guard of the router would come too
 * early: after a reload the user isn't back yet.
 */
export function withNeedsChecked(page: Component): Component {
  const { needs } = page as ComponentOptions
  if (!needs) return page
  return defineComponent(() => {
    const route = useRoute()
    const router = useRouter()
    const unmet = needs.find(({ isMet }) => !isMet(route))
    if (!unmet) return () => h(page)

    const { back } = router.options.history.state
    if (unmet.chosenAt) void router.replace(unmet.chosenAt)
    else if (screen.isSeenAgain && !back) endFlow()
    else if (back || useClientStore().isInShell) router.back()
    else void router.replace({ name: 'Home' })
    return () => null
  })
}
