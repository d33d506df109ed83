/** Whom the luggage service takes these pages for, by the mode of the build. */
const luggageAgents: Record<string, string | undefined> = {
  'pre-prod': '-104',
  exam103: '-103',
  exam102: '-102',
  exam101: '-101',
  exam100: '-100',
}

/** What a deployment sets. `.env.example` explains each. */
export const settings = {
  /** Ends in "/"; empty where the shell alone knows the server. */
  serverBase: (import.meta.env.VITE_SERVER_BASE ?? '').replace(/[^/]$/, '$&/'),
  mapKey: import.meta.env.VITE_MAP_KEY ?? '',
  mapSecurityCode: import.meta.env.VITE_MAP_SECURITY_CODE ?? '',
  /** 16 bytes in base64. */
  cacheKey: import.meta.env.VITE_CACHE_KEY ?? '',
  /** Where special employees land instead of the home page, outside a shell. */
  portalUrl: import.meta.env.VITE_PORTAL_URL ?? '',
  /** The host of the map provider's ride-hailing pages. */
  rideHost: import.meta.env.VITE_RIDE_HOST ?? '',
  /** The client that the mall knows these pages by. */
  mallClientId: import.meta.env.VITE_MALL_CLIENT_ID || 'C51F0E7B2DA94386FB0C7E21D5A8B93E',
  /** Whom a guest calls who hasn't stayed at his hotel as booked. */
  hotelServicePhone: import.meta.env.VITE_HOTEL_SERVICE_PHONE ?? '',
  /** Stands in for WeChat's code where the address has none. */
  weChatFallbackCode: import.meta.env.VITE_WECHAT_FALLBACK_CODE ?? '',
  feishu: {
    authorizeUrl: import.meta.env.VITE_FEISHU_AUTHORIZE_URL ?? '',
    appId: import.meta.env.VITE_FEISHU_APP_ID ?? '',
  },
  /** What the single-sign-on test page is filled in with. */
  ssoTest: {
    clientId: import.meta.env.VITE_SSO_TEST_CLIENT_ID ?? '',
    clientSecret: import.meta.env.VITE_SSO_TEST_CLIENT_SECRET ?? '',
    corpCode: import.meta.env.VITE_SSO_TEST_CORP_CODE ?? '',
    ticket: import.meta.env.VITE_SSO_TEST_TICKET ?? '',
    token: import.meta.env.VITE_SSO_TEST_TOKEN ?? '',
    employeeNo: import.meta.env.VITE_SSO_TEST_EMPLOYEE_NO ?? '',
  },
  /** What the notices before a flight link to. */
  officialSites: {
    consular: import.meta.env.VITE_CONSULAR_URL ?? '',
    government: import.meta.env.VITE_GOVERNMENT_URL ?? '',
    powerBanks: import.meta.env.VITE_POWER_BANK_NOTICE_URL ?? '',
  },
  /** Who runs the service, as the legal texts name it. */
  operator: {
    name: import.meta.env.VITE_OPERATOR_NAME || '（待填写）',
    /** The numbers under which the site is registered. */
    registration: import.meta.env.VITE_OPERATOR_REGISTRATION || '（待填写）',
    address: import.meta.env.VITE_OPERATOR_ADDRESS || '（待填写）',
    phone: import.meta.env.VITE_OPERATOR_PHONE || '（待填写）',
    email: import.meta.env.VITE_OPERATOR_EMAIL || '（待填写）',
  },
  luggageAgentId: luggageAgents[import.meta.env.MODE] ?? '-105',
  /** The hotline on the car order: what its row says, and the numbers to dial, joined by "、" or ",". */
  carHotline: {
    text: import.meta.env.VITE_CAR_HOTLINE_TEXT ?? '',
    numbers: import.meta.env.VITE_CAR_HOTLINE_NUMBERS ?? '',
  },
  /** A build for testers (`npm run build -- --mode exam`): whole records go to the console, and the console to the screen. */
  isExam: import.meta.env.MODE.includes('exam'),
}
