/** Which car services the company has. */
import { useLoginStore, type Need } from '@/core'
import { hailsRidesInstead } from '@/core/stores/login'
import { needsTravellers } from '@/services/rules/booking/needs'
import { carServices, carTypes } from '../shared/services'

const config = () => useLoginStore().userVO.corpConfigVO

export const offeredServices = () =>
  carTypes.filter((type) => !carServices[type].isCharter || config()?.carStartUpFlag === '1')

const travellers = needsTravellers('car')

/** Who can't book here is told so before choosing travellers. */
export const needsToBookCars: Need = {
  ...travellers,
  isMet: (route) => hailsRidesInstead() || travellers.isMet(route),
}
