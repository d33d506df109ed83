/*
 * Builds the list of products that can be added to a booked journey, from the rights of the user
 * and from what the journey already holds. Entries that are not allowed stay in the list with auth
 * false, so the order is fixed and the caller decides whether to hide or disable them.
 */
import type { JourneyVO } from '@/core/records/journey'
import type { UserVO } from '@/core/records/user'
import type { RouteName } from '@/core/router/routeTable'
import { hasRole, isOpenedByDepartment } from '@/services/rules/booking/permissions'

export interface MenuEntry {
  text: string
  icon: string
  routeName: RouteName
  /** The entry is enabled. */
  auth: boolean
}

/**
 * A right to book hotels only outweighs the role, and so does an amapCarFlag of "1".
 */
export const mayBookCars = (user: UserVO) =>
  !user.onlyHotelAuth && user.corpConfigVO?.amapCarFlag !== '1' && hasRole(user, 906)

/** The products that the user may add to the journey. */
export function addMenu(user: UserVO, journey: JourneyVO): MenuEntry[] {
  const { airItemVOList, trainItemVOList, hotelItemVOList, carItemVOList, di, privateBookingType } = journey
  // Needs at least one car, so a journey without items is not taken for one of cars alone and
  // keeps its other products.
  const isCarOnly =
    Boolean(carItemVOList?.length) &&
    !airItemVOList?.length &&
    !trainItemVOList?.length &&
    !hotelItemVOList?.length
  const isInter = di === 'i'
  return [
    {
      text: '机票',
      icon: 'icon-plane',
      routeName: 'FlightQuery',
      auth:
        !user.onlyHotelAuth &&
        !isCarOnly &&
        (hasRole(user, 802, 901) || isOpenedByDepartment('deptAirPurview')),
    },
    {
      text: '火车票',
      icon: 'icon-train',
      routeName: 'TrainQuery',
      auth:
        !user.onlyHotelAuth &&
        !isInter &&
        !isCarOnly &&
        (user.ifShowTrainQuery === '1' || isOpenedByDepartment('deptTrainPurview')),
    },
    {
      text: '酒店',
      icon: 'icon-hotel',
      routeName: 'HotelQuery',
      auth: !isCarOnly && !isInter && (hasRole(user, 902) || isOpenedByDepartment('deptHotelPurview')),
    },
    {
      text: '用车',
      icon: 'icon-car',
      routeName: 'RentCarList',
      auth: !isInter && privateBookingType !== '2' && mayBookCars(user),
    },
  ]
}
