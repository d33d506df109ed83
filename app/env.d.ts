/// <reference types="vite/client" />

interface ImportMetaEnv {
  readonly VITE_SERVER_BASE?: string
  readonly VITE_MAP_KEY?: string
  readonly VITE_MAP_SECURITY_CODE?: string
  readonly VITE_CACHE_KEY?: string
  readonly VITE_PORTAL_URL?: string
  readonly VITE_MALL_CLIENT_ID?: string
  readonly VITE_HOTEL_SERVICE_PHONE?: string
  readonly VITE_WECHAT_FALLBACK_CODE?: string
  readonly VITE_FEISHU_AUTHORIZE_URL?: string
  readonly VITE_FEISHU_APP_ID?: string
  readonly VITE_SSO_TEST_CLIENT_ID?: string
  readonly VITE_SSO_TEST_CLIENT_SECRET?: string
  readonly VITE_SSO_TEST_CORP_CODE?: string
  readonly VITE_SSO_TEST_TICKET?: string
  readonly VITE_SSO_TEST_TOKEN?: string
  readonly VITE_SSO_TEST_EMPLOYEE_NO?: string
  readonly VITE_CONSULAR_URL?: string
  readonly VITE_GOVERNMENT_URL?: string
  readonly VITE_POWER_BANK_NOTICE_URL?: string
  readonly VITE_OPERATOR_NAME?: string
  readonly VITE_OPERATOR_REGISTRATION?: string
  readonly VITE_OPERATOR_ADDRESS?: string
  readonly VITE_OPERATOR_PHONE?: string
  readonly VITE_OPERATOR_EMAIL?: string
  readonly VITE_RIDE_HOST?: string
  readonly VITE_CAR_HOTLINE_TEXT?: string
  readonly VITE_CAR_HOTLINE_NUMBERS?: string
}

/** All that the oldest web views have of ES2023. */
interface ReadonlyArray<T> {
  findLast(test: (value: T, index: number) => unknown): T | undefined
}
interface Array<T> {
  findLast(test: (value: T, index: number) => unknown): T | undefined
}

interface Window {
  /** The map provider reads it when its script loads. */
  _AMapSecurityConfig?: { securityJsCode: string }
  /** The shell delivers the server's answers here. */
  getNetwork?: { hybridResponse(path: string, envelope: unknown): void }
  /** Opens the order detail when the book-finish page doesn't come up in time. */
  bookFinishTimeout?: ReturnType<typeof setTimeout>
  /** The pages run inside Feishu, whose sign-in sets it. */
  ENV_Feishu?: boolean
}
