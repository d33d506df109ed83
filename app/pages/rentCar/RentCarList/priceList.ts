/** What the price list makes of the server's classes and their products. */
import type { OfferedCar } from '@/core/records/car'
import { unique } from '@/data'
import type { CarClass } from '@/services/car'
import { isFixedPrice } from '../shared/offers'

/** In place of a platform's or a class's code. */
export const all = -1
export const lowest = -2

export interface OfferFilter {
  platform: string | typeof all | typeof lowest
  carType: string | typeof all
}

export const offersOf = (vehicles: CarClass[]): OfferedCar[] =>
  vehicles.flatMap(({ classCode, className, productVOs = [] }) =>
    productVOs.map((product) => ({ ...product, carType: classCode, carTypeName: className })),
  )

const platformOf = ({ vendorCode = '' }: OfferedCar) => vendorCode
const amountOf = ({ amount }: OfferedCar) => Number(amount) || 0

/** A platform that has been offered once keeps its place. */
export const addPlatforms = (known: string[], offers: OfferedCar[]) =>
  unique([...known, ...offers.map(platformOf)])

export const byAmount = (offers: OfferedCar[], dearestFirst = false) =>
  [...offers].sort((a, b) => (dearestFirst ? -1 : 1) * (amountOf(a) - amountOf(b)))

/** Of each platform the cheapest fixed price and the cheapest estimate, with all that cost the same. */
function lowestOffers(offers: OfferedCar[], platforms: string[]) {
  const isUndercut = (offer: OfferedCar, own: OfferedCar[]) =>
    own.some((other) => isFixedPrice(other) === isFixedPrice(offer) && amountOf(other) < amountOf(offer))
  return platforms.flatMap((platform) => {
    const own = offers.filter((offer) => platformOf(offer) === platform)
    return own.filter((offer) => !isUndercut(offer, own))
  })
}

/** The lowest prices always begin with the cheapest. */
export function arrangeOffers(
  offers: OfferedCar[],
  { platform, carType }: OfferFilter,
  platforms: string[],
  dearestFirst: boolean,
) {
  const ofClass = offers.filter((offer) => carType === all || offer.carType === carType)
  if (platform === lowest) return byAmount(lowestOffers(ofClass, platforms))
  return byAmount(
    ofClass.filter((offer) => platform === all || platformOf(offer) === platform),
    dearestFirst,
  )
}
