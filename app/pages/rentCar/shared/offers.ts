/*
 * Tells fixed prices from estimates, and offers against the policy, by comparing codes as text.
 */
import type { OfferedCar } from '@/core/records/car'

export const isFixedPrice = ({ priceType }: OfferedCar) => priceType === 'F'

export const priceKind = (car: OfferedCar) => (isFixedPrice(car) ? '一口价' : '预估价')

export const breaksPolicy = ({ hasContraryPolicy }: OfferedCar) => hasContraryPolicy === '1'
