const asFolder = (address: string) => address.replace(/[^/]$/, '$&/')

/** What a deployment sets for the side pages. `.env.example` explains each. */
export const settings = {
  serverBase: asFolder(import.meta.env.VITE_SERVER_BASE ?? ''),
  analyticsUrl: import.meta.env.VITE_ANALYTICS_URL ?? '',
  flightStatusSite: import.meta.env.VITE_FLIGHT_STATUS_SITE ?? '',
  checkinScript: import.meta.env.VITE_CHECKIN_SCRIPT ?? '',
  characterMaps: asFolder(import.meta.env.VITE_PDF_CMAPS || 'cmaps'),
}

/** A constant of its own, so that the bundler sees its value and leaves the test figures out of a release. */
export const isDashboardTest = import.meta.env.VITE_DASHBOARD_TEST === '1'
