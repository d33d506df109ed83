/*
 * Passes address requests on to the server and keeps nothing between calls. Only the list needs
 * the user's id, which is read from the login store at each call, so it follows a change of user.
 */
import type { DeliveryAddress } from '@/core/records/address'
import type { Id } from '@/core/records/person'
import { listCall, voidCall } from '@/core/request/serverCall'
import { useLoginStore } from '@/core/stores/login'

export type { DeliveryAddress }

const queryAddresses = listCall<Id | undefined, DeliveryAddress>('queryAdrList', { keepNulls: true })

/** The user's own addresses. */
export const queryAdrList = () => queryAddresses(useLoginStore().userVO.userId)

export const saveAdr = voidCall<DeliveryAddress>('saveAdr')
export const updateAdr = voidCall<DeliveryAddress>('updateAdr')
export const delAdr = voidCall<{ addressId: Id }>('delAdr')
