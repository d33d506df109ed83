import type { Id } from '@/core/records/person'
import { serverCall } from '@/core/request/serverCall'
import { serviceApi } from '@/core/request/serviceApi'
import { useLoginStore } from '@/core/stores/login'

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

/** The user's own addresses. */
export const queryAdrList = () =>
  serviceApi.queryAdrList<DeliveryAddress[] | null>({ requestObject: useLoginStore().userVO.userId })

export const saveAdr = serverCall<DeliveryAddress>('saveAdr')
export const updateAdr = serverCall<DeliveryAddress>('updateAdr')
export const delAdr = serverCall<{ addressId: Id }>('delAdr')
