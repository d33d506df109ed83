/**
 * What the user and the company allow on each page. The rules look alike and differ, so each page has its own list here:
 * the first rule that holds gives the answer, and the last line answers when none does.
 */
import { isBusiness, isPrivate, travelKind, type BookingParams } from '@/core/records/booking'
import type { Department, UserVO } from '@/core/records/user'
import { useJourneyStore } from '@/core/stores/booking'
import { choosesFlightFirst, useLoginStore } from '@/core/stores/login'

/** Whether the user has one of the functions. */
export const hasRole = ({ roleList = [] }: UserVO, ...functionIds: number[]) =>
  functionIds.some((id) => roleList.includes(id))

/** The companies of the app's own maker, which have rules of their own. */
export const isHomeCompany = (corpCode = '') => ['korhalt', 'korhaltjx'].includes(corpCode)

type Purview = 'deptAirPurview' | 'deptTrainPurview' | 'deptHotelPurview'

function firstAnswer<Answer>(rules: [holds: boolean, answer: Answer][], otherwise: Answer) {
  const rule = rules.find(([holds]) => holds)
  return rule ? rule[1] : otherwise
}

/**
 * In these companies the user's first department decides which bookings it may make: "0" business, "1" private, "2"
 * both. Elsewhere nothing comes back.
 */
function purviewOf({ corpCode, departmentPOList }: UserVO, purview: Purview) {
  if (!isHomeCompany(corpCode)) return undefined
  const [department = {}]: Department[] = departmentPOList ?? []
  return department[purview] ?? ''
}

/** Whether the department opens a product to a user who lacks the right for it. */
export function isOpenedByDepartment(purview: Purview) {
  const { userVO } = useLoginStore()
  return userVO.isOpenPrivateBooking === '1' && purviewOf(userVO, purview) === '1'
}

/** Function 905 lets a user change cost centres. */
const mayChangeCostCenter = (user: UserVO) => hasRole(user, 905)

const hidesCostCenter = ({ corpPersonalizeCfg }: UserVO) =>
  corpPersonalizeCfg?.includes('choosePsg-noShowCostConter') ?? false

/** Traveller selection: whether the cost centre can be changed. */
export function isTravellerCostCenterOpen() {
  const { userVO } = useLoginStore()
  return firstAnswer(
    [
      [Boolean(useJourneyStore().journeyVO), false],
      [hidesCostCenter(userVO), false],
      [isPrivate(userVO.SSOConfigInfo), false],
      [isBusiness(userVO.SSOConfigInfo), true],
      [purviewOf(userVO, 'deptAirPurview') === '1', false],
    ],
    mayChangeCostCenter(userVO),
  )
}

/** Flight search: whether the user chooses between business and private. */
export function isFlightPrivateSwitchOpen() {
  const { userVO } = useLoginStore()
  const purview = purviewOf(userVO, 'deptAirPurview')
  const isLeader = userVO.isSpecialLead === '1' && userVO.userType === '0'
  return firstAnswer(
    [
      [userVO.isOpenPrivateBooking === '0', false],
      [userVO.isSpecialEmp === '1', isLeader && !isPrivate(userVO)],
      [isBusiness(userVO.SSOConfigInfo), false],
      [isBusiness(useJourneyStore().journeyVO), false],
      [purview !== undefined, purview === '2'],
    ],
    true,
  )
}

/** Flight search: "1" business or "2" private, until the user chooses. */
export function defaultFlightPrivateBook() {
  const { userVO } = useLoginStore()
  const purview = userVO.isOpenPrivateBooking === '1' && purviewOf(userVO, 'deptAirPurview')
  return firstAnswer(
    [
      [userVO.isOpenPrivateBooking === '0', '1'],
      [isPrivate(userVO.SSOConfigInfo), '2'],
      [purview === '1', '2'],
    ],
    '1',
  )
}

/** Flight search: whether the cost centre can be changed. */
export function isFlightCostCenterOpen() {
  const { userVO } = useLoginStore()
  return firstAnswer(
    [
      // Flights come first: the travellers, whose cost centre it is, are not known yet.
      [choosesFlightFirst(userVO), false],
      [Boolean(useJourneyStore().journeyVO), false],
      [userVO.isOpenPrivateBooking === '0', true],
      [hidesCostCenter(userVO), false],
      [isPrivate(userVO.SSOConfigInfo), false],
      [isBusiness(userVO.SSOConfigInfo), true],
      [purviewOf(userVO, 'deptAirPurview') === '1', false],
    ],
    mayChangeCostCenter(userVO),
  )
}

/** Train and coach search: whether the user chooses between business and private. */
export function isTrainPrivateSwitchOpen() {
  const { userVO } = useLoginStore()
  const purview = purviewOf(userVO, 'deptTrainPurview')
  return firstAnswer(
    [
      [userVO.isOpenPrivateBooking === '0', false],
      [isBusiness(userVO.SSOConfigInfo), false],
      [isBusiness(useJourneyStore().journeyVO), false],
      [purview !== undefined, purview === '2'],
    ],
    true,
  )
}

/**
 * Flight and train search: the kind to begin with. What the user chose last counts where he has the choice, and in a
 * journey, whose own kind comes first, only if he chose it there.
 */
export function startKind(last: BookingParams, hasChoice: boolean, otherwise: string) {
  const ofJourney = travelKind(useJourneyStore().journeyVO)
  const isChosen = hasChoice && (!ofJourney || (last.addJourney && last.showPrivateBook))
  return (isChosen && last.privateBook) || ofJourney || otherwise
}

export const defaultTrainPrivateBook = () => defaultPrivateBook('deptTrainPurview')
export const isTrainCostCenterOpen = () => isSearchCostCenterOpen('deptTrainPurview')

/** The one department of the home companies whose people may always choose. */
const freeDepartmentId = 11215

/** Hotel search: whether the user chooses between business and private. */
export function isHotelPrivateSwitchOpen() {
  const { userVO } = useLoginStore()
  const purview = purviewOf(userVO, 'deptHotelPurview')
  const { corpCode, topDepartmentId } = userVO.departmentPOList?.[0] ?? {}
  const isFree = isHomeCompany(corpCode) && Number(topDepartmentId) === freeDepartmentId
  return firstAnswer(
    [
      [userVO.isOpenPrivateBooking === '0', false],
      [isBusiness(userVO.SSOConfigInfo), false],
      [isBusiness(useJourneyStore().journeyVO), false],
      [purview === '2', true],
      [purview !== undefined, isFree && userVO.isOpenPrivateBooking === '1'],
    ],
    true,
  )
}

export const defaultHotelPrivateBook = () => defaultPrivateBook('deptHotelPurview')
export const isHotelCostCenterOpen = () => isSearchCostCenterOpen('deptHotelPurview')

/** Train and hotel search: "1" business or "2" private, until the user chooses. */
function defaultPrivateBook(purview: Purview) {
  const { userVO } = useLoginStore()
  return firstAnswer(
    [
      [userVO.isOpenPrivateBooking === '0', '1'],
      [isPrivate(userVO.SSOConfigInfo), '2'],
      [isOpenedByDepartment(purview), '2'],
    ],
    '1',
  )
}

/** Train and hotel search: whether the cost centre can be changed. */
function isSearchCostCenterOpen(purview: Purview) {
  const { userVO } = useLoginStore()
  return firstAnswer(
    [
      [Boolean(useJourneyStore().journeyVO), false],
      [userVO.isOpenPrivateBooking === '0', true],
      [isPrivate(userVO.SSOConfigInfo), false],
      [isBusiness(userVO.SSOConfigInfo), true],
      [purviewOf(userVO, purview) === '1', false],
    ],
    mayChangeCostCenter(userVO),
  )
}
