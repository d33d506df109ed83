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
  /** The host of the map provider's ride-hailing pages. */
  rideHost: env.VITE_RIDE_HOST ?? '',
  /** The client that the mall knows these pages by. */
  mallClientId: env.VITE_MALL_CLIENT_ID || 'C51F0E7B2DA94386FB0C7E21D5A8B93E',
  /** Who runs the service, as the legal texts name it. */
  operator: {
    address: env.VITE_OPERATOR_ADDRESS || '（待填写）',
    phone: env.VITE_OPERATOR_PHONE || '（待填写）',
    email: env.VITE_OPERATOR_EMAIL || '（待填写）',
  },
  /** A build for testers (`vite build --mode exam`): whole records go to the console, and the console to the screen. */
  isExam: env.MODE.includes('exam'),
}
