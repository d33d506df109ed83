/** What the form gets from the server. It stays in the store, so that coming back from another page asks for nothing again. */
import { isPrivateBooking } from '@/core/records/booking'
import type { DeliveryInfo, FlightParams, InsureConfig, RuleLink } from '@/core/records/flight'
import { rounded } from '@/data'
import { queryAdrList } from '@/services/address'
import {
  flightPolicyPrice,
  multiPolicyPrice,
  queryBaggageRules,
  queryDeliveryFee,
  queryInsureDetail,
} from '@/services/flight'
import { buildInsureSegments } from '@/services/rules/flight/summary'
import { chosenInsurances, type Booking } from './booking'

/** The form is there at once; each part appears with its answer, or stays away when the call fails. */
export async function loadBookingData(booking: Booking) {
  const { params, needPolicy } = booking
  params.selInsures ??= buildInsureSegments(params.selSolutionGroupVOList ?? [])
  params.isBuyInsure = chosenInsurances(booking).length > 0
  const keep = (part: Partial<FlightParams>) => Object.assign(params, part)
  const loadPrice = params.internalMuiti ? loadMultiPolicyPrice : loadPolicyPrice
  await Promise.all([
    loadFlightInsures(booking).then((insures) => keep({ insures })),
    loadDeliveryInfo(booking).then((deliveryInfo) => keep({ deliveryInfo })),
    loadAgreementRules(booking).then((agreementRules) => keep({ agreementRules })),
    needPolicy && loadPrice(booking).then((policyPrice) => keep({ policyPrice })),
  ])
}

/** One configuration with the products of all that suit the booking. */
async function loadFlightInsures({ params, userVO }: Booking): Promise<InsureConfig | null> {
  const { insures, orderType, privateBook } = params
  if (insures) return insures
  const isProcurement = orderType === '1' && !isPrivateBooking(params)
  const configs = await queryInsureDetail({
    suitCorpEq: userVO.corpCode,
    ...(!isProcurement && { notQueryGPEq: 1 }),
  }).catch(() => null)
  const fitting = (configs ?? []).filter(({ privateBookingType }) =>
    ['0', privateBook].includes(privateBookingType),
  )
  const insureInfoVOList = fitting.flatMap((config) => config.insureInfoVOList ?? [])
  return fitting.length ? { ...fitting.at(-1), insureInfoVOList } : null
}

/** The offer to post the voucher, with the user's default address. */
async function loadDeliveryInfo({ params, userVO }: Booking): Promise<DeliveryInfo> {
  if (params.deliveryInfo) return params.deliveryInfo
  const [offer, addresses] = await Promise.all([
    queryDeliveryFee({ corpCodeEq: userVO.corpCode }).catch((error) => void console.log('配送费查询', error)),
    queryAdrList().catch(() => null),
  ])
  if (offer?.price === undefined) return { showDelivery: false }
  const address = addresses?.find(({ defaultFlag }) => defaultFlag === '1')
  return { showDelivery: true, deliveryFee: offer.price, ...address }
}

export async function loadAgreementRules({ params, flights }: Booking, force = false): Promise<RuleLink[]> {
  if (params.agreementRules && !force) return params.agreementRules
  const rules = await queryBaggageRules(flights.map(({ airlineCode }) => airlineCode)).catch(() => null)
  return rules || []
}

/** From the price for one traveller to that for all; 0 when the server names none. */
async function priceForAll(answer: Promise<number | undefined>, { passengers }: Booking) {
  const price = Number(await answer.catch(() => 0))
  return price > 0 ? rounded(rounded(price) * passengers.length) : 0
}

const loadPolicyPrice = (booking: Booking) =>
  priceForAll(
    flightPolicyPrice({
      solutionGroupIndex: booking.summaries.map(({ solutionGroupIndex }) => solutionGroupIndex),
      solutionIndex: booking.summaries.map(({ solutionIndex }) => solutionIndex),
      marlundApprovalFormNo: booking.params.marlundApprovalFormNo,
    }),
    booking,
  )

const loadMultiPolicyPrice = (booking: Booking) =>
  priceForAll(
    multiPolicyPrice(
      booking.summaries.map(({ solutionGroupIndex: groupIndex, solutionIndex }, sequenceOd) => ({
        sequenceOd,
        groupIndex,
        solutionIndex,
      })),
    ),
    booking,
  )
