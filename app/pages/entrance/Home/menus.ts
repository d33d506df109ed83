import type { UserVO } from '@/core/records/user'
import { isMarlundUser } from '@/core/stores/login'
import type { RouteName } from '@/core/router/routeTable'
import { hasRole, isOpenedByDepartment } from '@/services/rules/booking/permissions'

export interface MenuEntry {
  text: string
  /** The kind of entry; the page that opens gets it in its address. */
  type: string
  icon: string
  path?: string
  /** The query page that follows the choice of travellers. */
  routeName?: RouteName
  /** The entry is shown while this holds. */
  auth?: (user: UserVO) => boolean
}

/** Who holds the right but may book hotels only has no use for the department's opening either. */
const unlessHotelsOnly = (
  user: UserVO,
  hasRight: boolean,
  purview: Parameters<typeof isOpenedByDepartment>[0],
) => (hasRight ? !user.onlyHotelAuth : isOpenedByDepartment(purview))

export const products: MenuEntry[] = [
  {
    text: '机票',
    type: 'flight',
    icon: 'icon-plane',
    path: '/choosePsg',
    routeName: 'FlightQuery',
    auth: (user) => unlessHotelsOnly(user, hasRole(user, 802, 901), 'deptAirPurview'),
  },
  {
    text: '火车票',
    type: 'train',
    icon: 'icon-train',
    path: '/choosePsg',
    routeName: 'TrainQuery',
    auth: (user) => unlessHotelsOnly(user, user.ifShowTrainQuery === '1', 'deptTrainPurview'),
  },
  {
    text: '酒店',
    type: 'hotel',
    icon: 'icon-hotel',
    path: '/choosePsg',
    routeName: 'HotelQuery',
    auth: (user) => hasRole(user, 902) || isOpenedByDepartment('deptHotelPurview'),
  },
  {
    text: '用车',
    type: 'car',
    icon: 'icon-car',
    path: '/choosePsg',
    routeName: 'RentCarList',
    auth: (user) => hasRole(user, 906) && !user.onlyHotelAuth,
  },
]

/** Flight tickets need the company's permission, train tickets only the train business. */
const mayReturn = (user: UserVO, flights?: string, hidesTrains?: string | null) =>
  !user.onlyHotelAuth && (flights === '1' || (user.ifShowTrainQuery === '1' && hidesTrains !== '1'))

/** Releases for tests have the new list of changes. */
const changePath = /exam|dev/.test(import.meta.env.MODE) ? '/change-s/list' : '/change/list'

export const services: MenuEntry[] = [
  { text: '订单', type: 'order', icon: 'icon-order', path: '/order/list' },
  {
    text: '审批',
    type: 'apv',
    icon: 'icon-approval',
    path: '/approval/list',
    auth: (user) => !!user.apver,
  },
  {
    text: '退票',
    type: 'refund',
    icon: 'icon-refund',
    path: '/refund/list',
    auth: (user) => mayReturn(user, user.bcConfigAppVO?.refundPermission, user.marlundRefundFlag),
  },
  {
    text: '改签',
    type: 'change',
    icon: 'icon-swap',
    path: changePath,
    auth: (user) => mayReturn(user, user.bcConfigAppVO?.changePermission, user.marlundChangeFlag),
  },
  { text: '航班动态', type: 'dynamics', icon: 'icon-flight-status' },
  { text: '值机', type: 'checkin', icon: 'icon-check-in' },
  {
    text: '审批单',
    type: 'travel',
    icon: 'icon-form',
    path: '/apvOrder/list',
    auth: (user) => user.isOpenApprovalApply === '1' && !isMarlundUser(user),
  },
  {
    text: '出差单',
    type: 'travel',
    icon: 'icon-hotel-office',
    path: '/travelorder/list',
    auth: (user) => user.bizTripSlipConfig?.relatedBizTripSlip === '1',
  },
  {
    text: '审批单',
    type: 'travel',
    icon: 'icon-form',
    path: '/travelorder-marlund/list',
    auth: isMarlundUser,
  },
  { text: '我的', type: 'person', icon: 'icon-person', path: '/person' },
]

export const entriesOf = (menu: MenuEntry[], user: UserVO) => menu.filter(({ auth }) => !auth || auth(user))
