import { router } from '@/core/router'
import { hybridBack, hybridBackHome, leaveFlow } from './calls'
import { jsMethod } from './entries'

declare module 'vue-router' {
  interface Router {
    /** Hands navigation back to the shell. */
    hybridBack: typeof hybridBack
    /** Shows the shell's home screen. */
    hybridBackHome: typeof hybridBackHome
    /** The step back from a flow's first page. */
    leaveFlow: typeof leaveFlow
  }
}

declare global {
  interface Window {
    jsMethod?: typeof jsMethod
  }
}

Object.assign(router, { hybridBack, hybridBackHome, leaveFlow })
window.jsMethod = jsMethod

export * from './calls'
export * from './map'
export { paramsOf, queryJson, withParams } from './routeParams'
export { signOut } from './signOut'
