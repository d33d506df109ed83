/*
 * Turns the flights, trains and hotels of an approval form into one uniform list for display, and
 * cuts the form down to a single item when that one is to be booked. Each product has its own
 * mapper for titles and standards, and withShared adds the limit and the travellers. An item also
 * carries its names and its own one-element list, from which buildItemApprovalForm later rebuilds
 * a form without knowing the product.
 */
import { useLoginStore } from '@/core'
import type { WithNulls } from '@/core/records/nulls'
import type { Id } from '@/core/records/person'
import { cabinClassName, deepCopy } from '@/data'
import type { ApprovalFormDetail, ApprovalItem } from '@/services/approval'
import { trainSeatTypeName, trainTypeName } from '@/services/codes/train'
import { passengerNamesText, splitNames } from '@/services/rules/approval/forms'
import type { Product } from '@/services/rules/approval/products'
import { ifAny, type Fact } from '@/widgets/approval/cards/facts'

/** One flight, train or hotel that a form allows. */
export interface FormItem {
  product: Product
  id?: Id | null
  title: string
  facts: Fact[]
  /**
   * Decides which of the form's travellers remain when the item is booked alone.
   */
  names: string[]
  /** Its product's list with the item alone. */
  alone: ApprovalFormDetail
}

/**
 * An empty name falls back to the plain one as well, and without either the text is empty. "A,B"
 * becomes "A，B".
 */
const placeText = (named?: string | null, plain?: string | null) =>
  (named || plain || '').replaceAll(',', '，')

/** What the items of all products end with. One company keeps its limits from its travellers. */
function withShared(facts: Fact[], { unitPrice, pasengerNames }: WithNulls<ApprovalItem>) {
  const names = splitNames(pasengerNames)
  // A price that is missing, empty or 0 counts as no limit, and ifAny then gets an empty text.
  const showsLimit = unitPrice && useLoginStore().userVO.corpCode !== 'brnqt'
  const shared: Fact[] = [
    ...ifAny('费用限制', showsLimit ? `¥${unitPrice}` : ''),
    ['出差人员', passengerNamesText(names)],
  ]
  return { names, facts: [...facts, ...shared] }
}

const flightItems = ({ approvalAirItemVOList }: ApprovalFormDetail) =>
  (approvalAirItemVOList ?? []).map((item): FormItem => {
    // Stays empty without a cabin, so that the filter below drops it and no stray separator
    // remains: a discount of 8 alone reads "8折".
    const cabin = item.highestCabin && cabinClassName(item.highestCabin)
    const facts: Fact[] = [
      ['出发城市', placeText(item.ticketDeparture, item.departure)],
      ['到达城市', placeText(item.ticketArrival, item.destination)],
      ...ifAny('舱位标准', [cabin, item.discount && `${item.discount}折`].filter(Boolean).join('\u00A0')),
    ]
    // Must use the form's own field name, because buildItemApprovalForm spreads this object over
    // the copied form.
    const alone = { approvalAirItemVOList: [item] }
    return { product: 'flight', id: item.airItemId, title: '交通：飞机', alone, ...withShared(facts, item) }
  })

const trainItems = ({ approvalTrainItemVOList }: ApprovalFormDetail) =>
  (approvalTrainItemVOList ?? []).map((item): FormItem => {
    const seat = item.seatType && trainSeatTypeName(item.seatType)
    const facts: Fact[] = [
      ['出发城市', placeText(item.trainDeparture, item.departure)],
      ['到达城市', placeText(item.trainArrival, item.destination)],
      ...ifAny('车次标准', [trainTypeName(item.trainNumber), seat].filter(Boolean).join(' ')),
    ]
    const alone = { approvalTrainItemVOList: [item] }
    return { product: 'train', id: item.trainItemId, title: '交通：火车', alone, ...withShared(facts, item) }
  })

const hotelItems = ({ approvalHotelVOList }: ApprovalFormDetail) =>
  (approvalHotelVOList ?? []).map((item): FormItem => {
    const facts: Fact[] = [
      ['入住城市', placeText(item.hotelDeparture, item.checkinCity)],
      ...ifAny('房型标准', item.roomType),
    ]
    const alone = { approvalHotelVOList: [item] }
    return { product: 'hotel', id: item.hotelId, title: '住宿：酒店', alone, ...withShared(facts, item) }
  })

/**
 * The order here is the order of the list: flights, then trains, then hotels.
 */
export const itemsOf = (form: ApprovalFormDetail) => [
  ...flightItems(form),
  ...trainItems(form),
  ...hotelItems(form),
]

/** The form as if it had only that item and its travellers. */
export function buildItemApprovalForm(
  form: ApprovalFormDetail,
  { id, names, alone }: FormItem,
): ApprovalFormDetail {
  // The deletions below would otherwise strip the loaded form, which the caller goes on using.
  const copy = deepCopy(form)
  // All three lists go, and the spread at the end brings back only the item's own. With two
  // flights and a hotel, choosing the second flight leaves a list of one flight and no hotel list.
  delete copy.approvalAirItemVOList
  delete copy.approvalTrainItemVOList
  delete copy.approvalHotelVOList
  // Travellers are matched by name, not by id, so two with the same name both stay. A form without
  // a traveller list remains without one, and an item without names leaves the list empty.
  copy.approvalPassengerVOList &&= copy.approvalPassengerVOList.filter(({ passengerName }) =>
    names.includes(passengerName ?? ''),
  )
  // The item is copied too, so changes to the new form don't reach the displayed list.
  return { ...copy, ...deepCopy(alone), controlItemId: id }
}
