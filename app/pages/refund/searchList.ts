import { ref } from 'vue'
import { useRefundStore, useRoute, useRouter } from '@/core'
import { permittedProducts } from '@/services/rules/refund/listFilter'
import type { ListType } from '@/services/rules/refund/tickets'
import { useClassicList } from '@/widgets/refund/classic/useClassicList'

type Query = ReturnType<typeof useRoute>['query']

function asksForFlights({ journeyType, forTrain, isFlight = 'true' }: Query) {
  if (journeyType !== undefined) return journeyType === 'flight'
  return forTrain === undefined && isFlight === 'true'
}

/** Where only one product is on offer, that one is shown, whatever the address or the order asks for. */
function beginsWithFlights(type: ListType, query: Query) {
  const { journeyNO, hasFlight, hasTrain } = useRefundStore().fromOrderDetail
  const [hasFlights, hasTrains] = [Boolean(hasFlight?.length), Boolean(hasTrain?.length)]
  if (journeyNO && type === 'refund' && !(hasFlights && hasTrains)) return hasFlights

  const { flight: offersFlights, train: offersTrains } = permittedProducts(type)
  if (!offersFlights || !offersTrains) return offersFlights
  return journeyNO ? hasFlights : asksForFlights(query)
}

/** A classic list for the passenger's name in the address. Another name goes through the search page and comes back. */
export function useSearchList(type: ListType) {
  const router = useRouter()
  const { query } = useRoute()
  const keywords = String(query.keywords ?? '')
  const fields = () => ({ psgNameEq: keywords, ...(type === 'change' && { passengerName: '' as const }) })
  const list = useClassicList(type, {
    isFlight: beginsWithFlights(type, query),
    flightFields: fields,
    trainFields: fields,
  })
  const inputWords = ref(keywords)

  const search = () =>
    router.replace({
      name: 'RefundSearch',
      query: {
        keywords: inputWords.value,
        isFlight: String(list.state.isFlight),
        type: type === 'refund' ? 'RefundList' : 'AlertList',
      },
    })

  return { list, inputWords, search }
}
