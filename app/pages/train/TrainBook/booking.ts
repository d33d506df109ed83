/*
 * Gathers one booking into a single record, from the chosen seats and the login, traveller,
 * approval and journey stores. The stores are read once, when bookingOf is called, so the record
 * is a snapshot that the checks, the order and the submission share. Flags such as isTransfer and
 * showApvOrder are worked out first, since the later fields build on them.
 */
import { useApvOrderStore, useJourneyStore, useLoginStore, usePsgStore } from '@/core'
import { isPrivateBooking } from '@/core/records/booking'
import { TicketModel, type ChosenSeats } from '@/core/records/train'
import { isRestrictedUser } from '@/core/stores/login'
import { unique } from '@/data'
import { certTypesByProduct } from '@/services/codes/passenger'
import { isTravelOrderCellShown } from '@/services/rules/booking/cover'
import { activeTravellers } from '@/services/travellers'
import { isApvOrderCellShown } from '@/widgets/approval/formChoice/requirement'
import { breaksPolicy, standingSeatType } from '../shared/trains'
import { trainPrices } from './prices'

/** Classes whose seats have letters. */
const seatedTypes = ['0', '1', '2', '3']
const sleeperTypes = ['4', '5', '6']

/** What the form shows, checks and sends: the stores' records, and what follows from them. */
export function bookingOf(params: ChosenSeats) {
  const { userVO } = useLoginStore()
  const { selectPsg, defaultContact } = usePsgStore()
  const { trainSeatVO: seats, trainVO, tickets, isTicketGrab } = params
  const travellers = activeTravellers(selectPsg)
  const isByAgent = tickets.selectTicketModel === TicketModel.legwork
  // Two seats mean two legs. The length also tells a transfer apart in seatFields and in the
  // choice of the create call.
  const isTransfer = seats.length === 2
  const isOneTrain = !isTransfer && !isTicketGrab
  const showApvOrder = isApvOrderCellShown(params)
  // A form left in the store counts for nothing while its cell is hidden, so neither the check nor
  // the order picks it up.
  const approvalForm = showApvOrder ? useApvOrderStore().apvorder : null
  const certList: keyof typeof certTypesByProduct = isByAgent ? 'TRAINBEHALFMODEL' : 'TRAINSELFMODEL'
  // Reasons come from the seats that break the policy; two legs with the same reason show it once,
  // as unique runs before the join.
  const brokenRules = seats
    .filter(breaksPolicy)
    .flatMap(({ contraryPolicyVOList = [] }) => contraryPolicyVOList)

  return {
    params,
    userVO,
    travellers,
    contact: defaultContact,
    journey: useJourneyStore().journeyVO,
    isByAgent,
    isTransfer,
    certList,
    ...trainPrices(params, travellers.length, isRestrictedUser()),

    hasSleeper: seats.some(({ seatType = '' }) => sleeperTypes.includes(seatType)),
    showSeatMap:
      isOneTrain && !isByAgent && selectPsg.length <= 5 && seatedTypes.includes(seats[0].seatType ?? ''),
    offersStanding:
      !isTicketGrab &&
      trainVO.hasNoSeatType === '1' &&
      seats.every(({ seatType }) => seatType !== standingSeatType),
    showApvOrder,
    approvalForm,
    /** A transfer names its approval form, but isn't checked against it. */
    formToCheck: isTransfer ? null : approvalForm,
    showTravelOrder: isTravelOrderCellShown(params),
    needPolicy: !isPrivateBooking(params) && seats.some(breaksPolicy),
    policyText: [unique(brokenRules).join(';')],
  }
}

export type Booking = ReturnType<typeof bookingOf>
