/** A flight of an approval form is only sold when trains can be compared with it. */
import { stopWithAlert, useFlightStore } from '@/core'
import { failedWith } from '@/core/request/failure'
import { queryTickets, queryTransferTickets } from '@/services/train'
import { buildTrainRequest } from './requests'

const noTrains = ['BIZ_YEETRAIN_COMMENT_ERROR', 'BIZ_YEETRAIN_NO_QUERY_RESULT']

export async function compareWithTrains() {
  const { isFromMarlundApvOrder, hasMarlundAirBook } = useFlightStore().flightParams
  if (!isFromMarlundApvOrder || hasMarlundAirBook) return
  const request = buildTrainRequest()
  const failure = await queryTickets(request, true)
    .catch(() => queryTransferTickets(request, true))
    .then(
      () => undefined,
      (error: unknown) => error,
    )
  if (failedWith(failure, ...noTrains)) {
    await stopWithAlert('未查询到火车，无法进行比价计算')
  }
}
