import type { Id } from '@/core/records/person'
export type { PageQuery, Paged } from '@/core/records/paged'

/** What the booking requests of all products share. */
export interface OrderFields {
  corpId?: Id
  /** The first traveller's policy, approval rule and cost centre stand for all. */
  travelPolicyId?: Id
  apvRuleId?: Id
  costCenterType?: string
  costCenterInfo?: string
  costCenterDepartMentId?: Id
  serviceCodeId?: Id
  serviceCodeName?: string | number
  /** The approval form and its item. */
  relatedApprovalNO?: Id
  relatedApprovalUnitNO?: Id
  marlundApprovalFormNo?: string
}

/** Whom to reach about an order. */
export interface OrderContact {
  contactEmail?: string
  contactName?: string
  contactMobileNo?: string
  contacttel?: string
  contactParId?: Id
}

/** Up to five pictures: the first without a number. */
export type Attachments<File> = { [Key in 'attachFile' | `attachFile${1 | 2 | 3 | 4}`]?: File }

/** A picture as an order carries it. */
export interface AttachFileVO {
  applyType: '0'
  fileName: string
  name: string
  /** JPEG in base64. */
  fileContent: string
}
