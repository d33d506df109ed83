import type { DeliveryAddress } from '@/core/records/address'
import type { Id } from '@/core/records/person'
import { serverCall } from '@/core/request/serverCall'
import { serviceApi } from '@/core/request/serviceApi'
import { useLoginStore } from '@/core/stores/login'

export type { DeliveryAddress }

/** The user's own addresses. */
export const queryAdrList = () =>
  serviceApi.queryAdrList<DeliveryAddress[] | null>({ requestObject: useLoginStore().userVO.userId })

export const saveAdr = serverCall<DeliveryAddress>('saveAdr')
export const updateAdr = serverCall<DeliveryAddress>('updateAdr')
export const delAdr = serverCall<{ addressId: Id }>('delAdr')
