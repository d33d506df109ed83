import { createUsers, type User } from '../server/world/account/users'
import { tokens } from '../server/world/approval/approvalLinks'
import { firstJourneyNo } from '../server/world/order/journeys'
import { changeableJourneyNo } from '../server/world/train/trainItems'

/** Every flow that a shell can open, with an argument to try where it takes one. */
export const entries: Record<string, unknown> = {
  FLIGHT: undefined,
  TRAIN: undefined,
  ALERTTRAIN: String(changeableJourneyNo),
  CAR: { isFromFlight: false },
  HOTEL: undefined,
  ORDER: undefined,
  BOOKFINISH: String(firstJourneyNo + 2),
  'COACH-CHOOSE-PSG': undefined,
  'HOTEL-CHOOSE-PSG': undefined,
  'TRAIN-CHOOSE-PSG': undefined,
  'CAR-CHOOSE-PSG': undefined,
  TRAVEL: 'FlightBook',
  'TRAVEL-DETAIL': '70201',
  'FLY-REMIND': undefined,
  'INTER-BOOK-MODIFY-PSG': 'zh',
  'ORDER-DETAIL': { journeyNo: firstJourneyNo, orderByOthers: '0' },
  'EDIT-PERSON-INFO': undefined,
  APPROVAL: undefined,
  'APV-ORDER-LIST': undefined,
  'APV-ORDER-DETAIL': {
    fromPage: 'FlightBook',
    journeyType: 'FlightBook',
    apvOrderDetail: { approvalBasicInfoId: 50_302, applyApprovalFormNo: 'SP50302', approvalMechanism: '1' },
  },
  'SMS-REMINDER': undefined,
  CHANGE: undefined,
  REFUND: undefined,
}

/** Pages that no flow of a shell and, but for the first, no menu leads to. */
export const addresses = {
  我的: '/person',
  个人资料: '/person/info/userInfo',
  证件信息: '/person/info/cardPage?pageName=证件信息',
  交易密码: '/person/tradersPwd',
  短信审批链接: `/newApproval/detail?token=${tokens.toDecide}`,
  短信查看链接: `/newApproval/detail?token=${tokens.toView}&orderDetail=true`,
}

const has = (functionId: number) => (user: User) => user.functionIds.includes(functionId)
const booksTickets = has(802)

/** "booking" and "orders" are screens of the shell's own. */
const tiles: [text: string, entry: string, isFor?: (user: User) => boolean][] = [
  ['机票', 'FLIGHT', booksTickets],
  ['火车票', 'TRAIN-CHOOSE-PSG', booksTickets],
  ['酒店', 'HOTEL-CHOOSE-PSG', has(902)],
  ['用车', 'CAR-CHOOSE-PSG', has(906)],
  ['汽车票', 'COACH-CHOOSE-PSG', booksTickets],
  ['订单', 'ORDER'],
  ['审批', 'APPROVAL', (user) => user.apver],
  ['退票', 'REFUND', booksTickets],
  ['改签', 'CHANGE', booksTickets],
  ['出差单', 'TRAVEL'],
  ['审批单', 'APV-ORDER-LIST'],
  ['个人信息', 'EDIT-PERSON-INFO'],
  ['国际机票', 'booking', booksTickets],
  ['我的订单', 'orders'],
]

/** The shell's own home screen. */
export function tilesOf(userName: string) {
  const user = createUsers().find((one) => one.userName === userName)
  return user ? tiles.filter(([, , isFor]) => isFor?.(user) ?? true) : []
}

/** The ways in from outside, where nobody is signed in yet: an address of the pages, and the query before its "#". */
export const outsideEntries: Record<string, { path: string; search?: string }> = {
  'Single sign-on test': { path: '/ssotest' },
  'Marlund edition, restricted level ("0")': { path: '/sso?pordelToken=restricted' },
  'Marlund edition, level "1"': { path: '/sso?pordelToken=unrestricted' },
  'WeChat, known': { path: '/wx-start', search: 'code=zhangwei&state=3' },
  'WeChat, new': { path: '/wx-start', search: 'code=new&state=3' },
  Feishu: { path: '/phoneRegister' },
}
