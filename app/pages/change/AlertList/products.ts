import { useRefundStore, type useRoute } from '@/core'
import { permittedProducts } from '@/services/rules/refund/listFilter'

/** An order hands over a flag, or the items themselves. */
const hasItems = (items: unknown) => (Array.isArray(items) ? items.length > 0 : Boolean(items))

/** The tabs of the list. That of an order has only what the order holds. */
export function offeredProducts() {
  const { journeyNO, hasFlight, hasTrain } = useRefundStore().fromOrderDetail
  const permitted = permittedProducts('change')
  if (!journeyNO || hasItems(hasFlight) === hasItems(hasTrain)) return permitted
  return hasItems(hasFlight) ? { flight: true, train: false } : { ...permitted, flight: false }
}

export function beginsWithFlights({ query, params }: ReturnType<typeof useRoute>) {
  const { journeyNO, hasFlight } = useRefundStore().fromOrderDetail
  const { flight, train } = offeredProducts()
  if (!flight || !train) return flight
  if (journeyNO) return hasItems(hasFlight)
  return query.journeyType === undefined ? params.forTrain === undefined : query.journeyType === 'flight'
}
