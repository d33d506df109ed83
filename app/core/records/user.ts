import type { CertCard } from './certificate'

/** A department of the user; `"0"` in a purview hides the product. */
export interface Department {
  deptAirPurview?: string
  deptTrainPurview?: string
  deptHotelPurview?: string
}

/** A person as the company keeps it. */
export interface ParInfo {
  parId?: string | number
  parChnName?: string
  hostName?: string
  mobile?: string
  email?: string
  corpName?: string
  corpCode?: string
  certCardVOAPPs?: CertCard[]
  travelProxy?: unknown
  costCenter?: string
  costCenterType?: string
  contactName?: string
  contactEmail?: string
  contactMobile?: string
  emgName?: string
  emgEmail?: string
  emgMobile?: string
  [field: string]: unknown
}

/** The signed-in user with the company's switches. Flags are texts. */
export interface UserVO {
  userId?: string | number
  parId?: string | number
  agentId?: string | number
  corpCode?: string
  corpId?: string | number
  parInfo?: ParInfo
  [field: string]: unknown
}
