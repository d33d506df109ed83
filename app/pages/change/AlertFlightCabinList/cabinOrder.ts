import type { ChangeFare } from '@/core/records/ticket'

/** Special cabins, which are none of these, come first. */
const classes = ['Y', '0', 'W', 'C', 'F']

const rankOf = ({ flightVOForAppList: [first] }: ChangeFare) => classes.indexOf(first.cabinType ?? '')

/** By class, and within it the cheapest first. */
export function orderCabins(fares: ChangeFare[], isTransfer: boolean) {
  const priceOf = (fare: ChangeFare) => Number(isTransfer ? fare.price : fare.flightVOForAppList[0].price)
  return [...fares].sort((one, other) => rankOf(one) - rankOf(other) || priceOf(one) - priceOf(other))
}
