/** What partners offer beside a flight: luggage delivery, a lounge, and the electronic itinerary. */
import { hybridOpenBrowserUrl, router, stopWithAlert, useLoginStore } from '@/core'
import { isBookedByOthers, type JourneyVO, type LoungeOrder } from '@/core/records/journey'
import { Dialog } from '@/lib'
import { getBaggageDeliveryUrl, getBaggagePrompt, getOrderVipUrl, orderJudgeEleAuth } from '@/services/flight'
import { getVipOrderQueryH5url } from '@/services/journey'
import { settings } from '@/settings'

async function openSite(address: Promise<string | undefined>) {
  const url = await address
  if (url) hybridOpenBrowserUrl(url)
  else await stopWithAlert('该服务暂时无法使用，请稍后重试')
}

export async function bookLuggage({ journeyNo }: JourneyVO) {
  if (!useLoginStore().userVO.parInfo?.mobile) {
    await stopWithAlert('请您在个人信息中维护手机号，以使用完整功能。')
  }
  const message = await getBaggagePrompt('baggageDelivery')
  if (message) await Dialog.confirm({ title: '温馨提示', message })
  await openSite(getBaggageDeliveryUrl({ oriSono: journeyNo, agentid: settings.luggageAgentId }))
}

export const bookVip = ({ journeyNo }: JourneyVO) => openSite(getOrderVipUrl(journeyNo!))

export const vipDetailUrl = ({ agentId, journeyNo, supplierOrderNo }: LoungeOrder) =>
  openSite(
    getVipOrderQueryH5url({
      agentIdEq: agentId,
      journeyNoEq: String(journeyNo),
      supplierOrderNoEq: supplierOrderNo,
    }),
  )

export async function isShowETrip({ agentId, corpCode, airItemVOList }: JourneyVO) {
  if (!airItemVOList) return false
  const airlineList = airItemVOList
    .flatMap(({ segmentVOList }) => segmentVOList ?? [])
    .flatMap(({ carriageAirline, marketAirline }) => [carriageAirline || [], marketAirline || []].flat())
  return String(await orderJudgeEleAuth({ agentId, corpCode, airlineList }, true)) === 'true'
}

/** The address names the passengers and tells nothing else of them. */
export function openETrip({ journeyNo, orderByOthers, airItemVOList = [] }: JourneyVO) {
  const passengerVOList = airItemVOList
    .flatMap((item) => item.passengerVOList ?? [])
    .map(({ passengerId, parId, psgName }) => ({ passengerId, parId, psgName }))
  const journey = JSON.stringify({
    journeyNo,
    orderByOthers: isBookedByOthers({ orderByOthers }) ? '1' : '0',
    passengerVOList,
  })
  return router.push({ name: 'ETripDetail', query: { journey } })
}
