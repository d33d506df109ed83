/*
 * The fields of a postal address, each of them optional; the flight records' `DeliveryInfo` builds
 * on them.
 */
import type { WithNulls } from './nulls'
import type { Id } from './person'

export type DeliveryAddress = WithNulls<{
  addressId?: Id
  contactName?: string
  contactTel?: string
  provinceName?: string
  cityName?: string
  areaName?: string
  detailAddress?: string
  /** "1" the default address. */
  defaultFlag?: string
  userId?: Id
}>
