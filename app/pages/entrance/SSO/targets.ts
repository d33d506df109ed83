/*
 * Tells where the number in a ticket leads, and on what condition. `targetOf` only looks the
 * target up; `handOff` then tests `right`, shows `refusal` when it fails, and uses `books` to send
 * bookings past the choice of travellers.
 */
import type { UserVO } from '@/core/records/user'
import type { RouteName } from '@/core/router/routeTable'

export interface Target {
  name: RouteName
  /** The kind of journey, as the page's query names it. */
  kind: string
  /** A booking begins there, with travellers. */
  books?: true
  /**
   * Left out where no right is needed. The result is judged by its truth alone, so undefined
   * refuses just as false does.
   */
  right?: (user: UserVO) => unknown
  /** What a user without the right is told. */
  refusal?: string
}

const hasTrains = (user: UserVO) => user.ifShowTrainQuery === '1'
/**
 * Makes a check for one id. A user without a `roleList` gives undefined and is refused.
 */
const hasFunction = (id: number) => (user: UserVO) => user.roleList?.includes(id)
const mayChange = (user: UserVO) => user.bcConfigAppVO?.changePermission === '1'
const mayRefund = (user: UserVO) => user.bcConfigAppVO?.refundPermission === '1'

const home: Target = { name: 'Home', kind: '' }

/** By the ticket's `targetType`. A map, since the text "11" is not the number 11. */
const targets = new Map<unknown, Target>([
  [2, { name: 'OrderList', kind: '0' }],
  [3, { name: 'OrderDetail', kind: '' }],
  [4, { name: 'OrderList', kind: '1' }],
  [5, { name: 'OrderList', kind: '3' }],
  [6, { name: 'OrderList', kind: '2' }],
  [7, { name: 'AlertList', kind: 'flight', right: mayChange, refusal: '您没有机票改签权限' }],
  [8, { name: 'AlertList', kind: 'train', right: hasTrains, refusal: '您没有火车票退改权限' }],
  [9, { name: 'RefundList', kind: 'flight', right: mayRefund, refusal: '您没有机票退票权限' }],
  [10, { name: 'RefundList', kind: 'train', right: hasTrains, refusal: '您没有火车票退改权限' }],
  [11, { name: 'FlightQuery', kind: 'flight', books: true }],
  [12, { name: 'TrainQuery', kind: 'train', books: true, right: hasTrains, refusal: '您没有火车票预订权限' }],
  [
    13,
    {
      name: 'HotelQuery',
      kind: 'hotel',
      books: true,
      right: hasFunction(902),
      refusal: '您没有酒店预订权限',
    },
  ],
  [
    17,
    { name: 'RentCarList', kind: 'car', books: true, right: hasFunction(906), refusal: '您没有用车预订权限' },
  ],
  [18, { name: 'TravelorderListMarlundList', kind: '' }],
  [19, { name: 'TravelorderDetailMarlundDetail', kind: '' }],
  [22, { name: 'ApvOrderDetail', kind: '' }],
])

/**
 * A number without an entry, such as 1, leads home, and so does a missing one.
 */
export const targetOf = (targetType: unknown) => targets.get(targetType) ?? home
