interface ImportMetaEnv {
  readonly VITE_ANALYTICS_URL?: string
  readonly VITE_FLIGHT_STATUS_SITE?: string
  readonly VITE_CHECKIN_SCRIPT?: string
  readonly VITE_PDF_CMAPS?: string
  readonly VITE_DASHBOARD_TEST?: string
  /** Not a setting: the build puts it in. */
  readonly BUILD_TIME?: string
}
