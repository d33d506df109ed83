/** What a deployment sets. `.env.example` explains each. */
const env = import.meta.env

export const settings = {
  /** Ends in "/"; empty where the shell alone knows the server. */
  serverBase: (env.VITE_SERVER_BASE ?? '').replace(/[^/]$/, '$&/'),
  mapKey: env.VITE_MAP_KEY ?? '',
  mapSecurityCode: env.VITE_MAP_SECURITY_CODE ?? '',
  /** 16 bytes in base64. */
  cacheKey: env.VITE_CACHE_KEY ?? '',
  /** Where special employees land instead of the home page, outside a shell. */
  portalUrl: env.VITE_PORTAL_URL ?? '',
  /** A build for testers (`vite build --mode exam`): whole records go to the console, and the console to the screen. */
  isExam: env.MODE.includes('exam'),
}
