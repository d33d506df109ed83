/** Adding a product to a journey. */
import { isPrivate } from '@/core/records/booking'
import { isInternational, type JourneyVO } from '@/core/records/journey'
import type { UserVO } from '@/core/records/user'
import { hailsRidesInstead, isRestrictedUser } from '@/core/stores/login'
import type { RouteName } from '@/core/router/routeTable'
import { hasRole, isOpenedByDepartment } from '../booking/permissions'
import { hasOnly, isInPlanning } from './items'

/**
 * `addMenu` returns an entry for every product in a fixed order. One the user may not add stays in
 * the list with `auth` false, so a caller has to read that flag.
 */
export interface MenuEntry {
  text: string
  icon: string
  routeName: RouteName
  /** The entry is enabled. */
  auth: boolean
}

/** A domestic journey takes further items while it is being planned and nothing is paid. */
export const isOpenToAdditions = (journey: JourneyVO, user: UserVO) =>
  isInPlanning(journey) &&
  !isInternational(journey) &&
  journey.dataFrom !== '3' &&
  journey.payconfirm !== '1' &&
  journey.airItemPayStatus !== '9' &&
  !isRestrictedUser(user)

/**
 * Looks at the user alone; `addMenu` adds the limits of the journey. Unlike the other products,
 * cars have no department setting that could stand in for the missing role.
 */
export const mayBookCars = (user: UserVO) =>
  !user.onlyHotelAuth && !hailsRidesInstead(user) && hasRole(user, 906)

/** The products that the user may add to the journey. */
export function addMenu(user: UserVO, journey: JourneyVO): MenuEntry[] {
  // A journey of cars alone closes flights, trains and hotels, so at most the car entry is enabled
  // for it.
  const isCarOnly = hasOnly(journey, 'car')
  const isInter = isInternational(journey)
  // The hotel entry leaves out `onlyHotelAuth`, since it is the one product such a user can still
  // get. An international journey leaves only flights possible. Whether the journey still takes
  // items at all is asked in `isOpenToAdditions`, not here.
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
      auth: !isInter && !isPrivate(journey) && mayBookCars(user),
    },
  ]
}
