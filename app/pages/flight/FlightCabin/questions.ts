/** What a fare asks of the user before it is taken. A cancelled question ends the choice. */
import { useFlightStore, useJourneyStore, useLoginStore } from '@/core'
import { isBusinessBooking, isPrivateBooking } from '@/core/records/booking'
import { isExemptUser } from '@/core/stores/login'
import { Dialog } from '@/lib'
import type { CabinRow } from '@/services/rules/flight/cabins'
import { acceptPlainTicketing, acceptSpecialCabin } from '@/services/rules/flight/fareQuestions'

type Row = Pick<CabinRow, 'specialCabinTag' | 'flightTypeTag' | 'segments'>

/** How a fare with this tag is ticketed: "1" through government procurement; "2" leaves the choice. */
const ticketing: Record<string, '0' | '1'> = { '0': '0', '4': '0', '1': '1', '3': '1' }

export async function askAboutFare(row: Row, isFirstLeg: boolean) {
  if (row.specialCabinTag === '1') {
    await Dialog.confirm('当前航班已无可用舱位，如您仍希望预订该航班，可进行预约')
  }
  const orderType = await askForTicketing(row.flightTypeTag ?? '', isFirstLeg)
  await askAboutSpecialCabin(row)
  Object.assign(useFlightStore().flightParams, {
    orderType,
    ...(isFirstLeg && { firstLegOrderType: orderType }),
  })
}

/** A government agency has to buy through procurement; the first leg only passes on what its fare allows. */
async function askForTicketing(tag: string, isFirstLeg: boolean) {
  const { flightParams } = useFlightStore()
  const { orderType, addJourney } = flightParams
  if (!isBusinessBooking(flightParams) || useLoginStore().userVO.corpVO?.category !== '政府机关')
    return orderType
  if (tag === '2') return isFirstLeg ? undefined : chooseTicketing()
  const isAdded = addJourney && useJourneyStore().journeyVO?.airItemVOList
  if (ticketing[tag] === '0' && !isFirstLeg && !isAdded) {
    await acceptPlainTicketing()
  }
  return ticketing[tag] ?? orderType
}

async function chooseTicketing() {
  const isPlain = await Dialog.choose({
    message: '此舱位支持政府采购和普通BSP出票方式，选择普通BSP流程可能会影响您的报销，请您确认后续操作',
    confirmText: '普通',
    cancelText: '政采',
  })
  return isPlain ? '0' : '1'
}

async function askAboutSpecialCabin({ segments }: Row) {
  const isFree = isPrivateBooking(useFlightStore().flightParams) || isExemptUser()
  if (!isFree && segments.some(({ cabinType }) => !cabinType)) await acceptSpecialCabin()
}
