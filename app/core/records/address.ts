import type { Id } from './person'

export interface DeliveryAddress {
  addressId?: Id
  contactName: string
  contactTel: string
  provinceName: string
  cityName: string
  areaName: string
  detailAddress: string
  /** "1" the default address. */
  defaultFlag: string
  userId?: Id
}
