/** Which car services the company has. */
import { useLoginStore, type Need } from '@/core'
import { needsTravellers } from '@/services/rules/booking/needs'
import { carServices, carTypes } from '../shared/services'

const config = () => useLoginStore().userVO.corpConfigVO

/** Such a company takes its cars from the map provider's own pages. */
export const hailsRidesInstead = () => config()?.amapCarFlag === '1'

export const offeredServices = () =>
  carTypes.filter((type) => !carServices[type].isCharter || config()?.carStartUpFlag === '1')

const travellers = needsTravellers('car')

/** Who can't book here is told so before choosing travellers. */
export const needsToBookCars: Need = {
  ...travellers,
  isMet: (route) => hailsRidesInstead() || travellers.isMet(route),
}
