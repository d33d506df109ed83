import {
  journeyPassengers,
  stillOnPage,
  useApvOrderStore,
  useFlightStore,
  useJourneyStore,
  useLoginStore,
  usePsgStore,
} from '@/core'
import { isBusinessBooking, isPrivate, type ApprovalAirItem } from '@/core/records/booking'
import {
  searchesMultiLeg,
  searchesRoundTrip,
  type FlightCity,
  type FlightLeg,
  type FlightParams,
} from '@/core/records/flight'
import type { WithNulls } from '@/core/records/nulls'
import { choosesFlightFirst } from '@/core/stores/login'
import {
  firstFault,
  flightCityCode,
  formatDateYmd,
  getLocalData,
  nextDay,
  setLocalData,
  tablesReady,
  today,
  type CheckRule,
} from '@/data'
import { costCenterRuleMismatchTip } from '@/services/codes/passenger'
import { isConsistentCostCenter } from '@/services/rules/booking/consistency'
import {
  defaultFlightPrivateBook,
  isFlightCostCenterOpen,
  isFlightPrivateSwitchOpen,
  startKind,
} from '@/services/rules/booking/permissions'

/** The working record as this page edits it. For a trip that isn't multi-leg it is itself the first leg. */
export type Search = FlightParams &
  FlightLeg &
  Required<Pick<FlightParams, 'returnDate' | 'muitiInfo' | 'flightItemHistory'>>

export const legsOf = (search: Search): FlightLeg[] =>
  searchesMultiLeg(search) ? search.muitiInfo : [search]

const beijing = (): FlightCity => ({ name: '北京', code: 'BJS' })
const nowhere = (): FlightCity => ({ name: '', code: '' })

const notPast = (day: string) => (day < today() ? today() : day)

const firstLeg = (days: number): FlightLeg => ({
  depCityInfo: beijing(),
  arriveCityInfo: nowhere(),
  depDate: nextDay(today(), days),
})

/**
 * A fresh record for this visit. It takes over what the user chose for the last search, but nothing that later pages added
 * to it; what is missing comes from the approval form, the sign-on and the user.
 */
export async function startSearch(): Promise<Search> {
  const { journeyVO } = useJourneyStore()
  if (journeyVO) usePsgStore().COMMIT_SELECT_PSG(await journeyPassengers())
  const approved = approvedFlight()
  if (approved) await tablesReady

  const { userVO } = useLoginStore()
  const last = useFlightStore().flightParams
  const international = last.international ?? false
  const depDate = departureDate(last.depDate, approved)
  const signOnKind = !journeyVO && isPrivate(userVO.SSOConfigInfo) ? '2' : undefined
  const showPrivateBook = isFlightPrivateSwitchOpen()

  return {
    queryFlightType: last.queryFlightType ?? '1',
    isDraft: true,
    international,
    depDate,
    returnDate: returnDate(last.returnDate, depDate),
    depCityInfo: last.depCityInfo ?? departureCity(approved),
    arriveCityInfo: last.arriveCityInfo ?? arrivalCity(approved),
    muitiInfo: (last.muitiInfo ?? [firstLeg(3), firstLeg(4)]).map((leg) => ({
      ...leg,
      depDate: notPast(leg.depDate),
    })),
    showExpectTime: isExpectTimeShown(international),
    depExpectTime: last.depExpectTime,
    arriveExpectTime: last.arriveExpectTime,
    firstQueryFilght: choosesFlightFirst(userVO),
    privateBook: signOnKind ?? startKind(last, showPrivateBook, defaultFlightPrivateBook()),
    showPrivateBook,
    showCostCenter: isFlightCostCenterOpen(),
    addJourney: Boolean(journeyVO),
    orderType: journeyVO?.orderType ?? null,
    flightItemHistory:
      (await stillOnPage(getLocalData<Search['flightItemHistory']>('flightItemHistory'))) ?? [],
  }
}

/** The flight of the chosen approval form, when it has just one. */
function approvedFlight() {
  const flights = useApvOrderStore().apvorder?.approvalAirItemVOList
  return flights?.length === 1 ? flights[0] : undefined
}

const signOn = () => useLoginStore().userVO.SSOConfigInfo

function departureDate(last?: string, approved?: WithNulls<ApprovalAirItem>) {
  const { otherApvNo, fromDate } = signOn() ?? {}
  const signOnDate = formatDateYmd(fromDate)
  const isFixed = otherApvNo && !isPrivate(signOn())
  return notPast(
    (isFixed && signOnDate) ||
      last ||
      formatDateYmd(approved?.ticketStartTime || approved?.ticketEndTime || approved?.journeyStartDate) ||
      signOnDate ||
      nextDay(today(), 3),
  )
}

function returnDate(last: string | undefined, depDate: string) {
  const wished = last ?? formatDateYmd(signOn()?.returnDate) ?? ''
  return wished < depDate ? nextDay(depDate, 1) : wished
}

/** A form may name several cities, which leaves the choice to the user. */
const singleCity = (name?: string | null): FlightCity | undefined =>
  name && !name.includes(',') ? { name, code: flightCityCode(name) } : undefined

const cityOf = (name?: string, code?: string): FlightCity | undefined =>
  name && code ? { name, code } : undefined

function departureCity(approved?: WithNulls<ApprovalAirItem>) {
  const { defAddChs, defAddress, SSOConfigInfo: signOn } = useLoginStore().userVO
  const city = approved
    ? singleCity(approved.ticketDeparture)
    : signOn
      ? cityOf(signOn.fromCityName, signOn.fromCityCode)
      : cityOf(defAddChs, defAddress)
  return city ?? beijing()
}

const arrivalCity = (approved?: WithNulls<ApprovalAirItem>) =>
  singleCity(approved?.ticketArrival) ??
  cityOf(signOn()?.arriveCityName, signOn()?.arriveCityCode) ??
  nowhere()

/** The policy of every traveller asks for the lowest fare around a wished time. */
function isExpectTimeShown(international: boolean) {
  const { selectPsg } = usePsgStore()
  const policies = selectPsg.map(({ travelProxy, inTravelProxy }) =>
    international ? inTravelProxy : travelProxy,
  )
  return policies.length > 0 && policies.every((policy) => policy?.lowestPrice === 1)
}

const legRules = ({ depCityInfo, arriveCityInfo, depDate }: FlightLeg): CheckRule[] => [
  [!depCityInfo.name, '出发城市不能为空！'],
  [!arriveCityInfo.name, '到达城市不能为空！'],
  [depCityInfo.code === arriveCityInfo.code, '出发城市和到达城市不能相同！'],
  [!depDate, '出发日期不能为空！'],
]

/** What the user has to mend before the search can start. */
export function searchFault(search: Search) {
  const legs = legsOf(search)
  return firstFault([
    [
      isBusinessBooking(search) && !isConsistentCostCenter(usePsgStore().selectPsg),
      costCenterRuleMismatchTip,
    ],
    ...legs.flatMap(legRules),
    [searchesRoundTrip(search) && !search.returnDate, '返回日期不能为空！'],
    [searchesMultiLeg(search) && legs.length < 2, '多程至少需要两程，请再加一程'],
    [legs.some(({ depDate }, i) => i > 0 && depDate < legs[i - 1].depDate), '后一程的出发日期不能早于前一程'],
  ])
}

/** Keeps the last two pairs of cities for the next visit. A multi-leg trip has more than one. */
export function rememberCities(search: Search) {
  if (searchesMultiLeg(search)) return
  const { depCityInfo, arriveCityInfo, flightItemHistory } = search
  const earlier = flightItemHistory.slice(0, 1)
  const isRepeated = earlier.some(
    (pair) => pair.depCityInfo.name === depCityInfo.name && pair.arriveCityInfo.name === arriveCityInfo.name,
  )
  if (!isRepeated) setLocalData('flightItemHistory', [{ depCityInfo, arriveCityInfo }, ...earlier])
}
