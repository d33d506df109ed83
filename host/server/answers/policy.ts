/*
 * Serves cost centres, travel policies and approval rules from the company's tables, and judges
 * chosen fares against a policy. Lists that depend on a department go through `forDepartment` and
 * then `page`. Requests about fares carry only indexes, which foundFare and foundFlight resolve
 * through the session, with leg 0 for the way out and 1 for the way back.
 */
import {
  approversOfRule,
  apvRules,
  bizTripSlipConfig,
  departments,
  findApvRule,
  policies,
  projects,
  travelPurposes,
} from '../world/company'
import { breachesOf } from '../world/flight/flights'
import { page, type Answers } from './answer'
import { foundFare, foundFlight } from './flight/flight'

interface Filter {
  departmentIdEq?: number | string
  numPerPage?: number
  currentPage?: number
}

/**
 * A missing, empty or zero department lets all rows through; "12" is turned into 12 to match the
 * numeric ids.
 */
const forDepartment = <T extends { departmentIds: number[] }>(rows: T[], { departmentIdEq }: Filter) =>
  rows.filter(({ departmentIds }) => !departmentIdEq || departmentIds.includes(Number(departmentIdEq)))

/** The places in their searches of the chosen fares, there and back. */
interface Chosen {
  owSolutionGroupIndex?: number
  owSolutionIndex?: number
  rtSolutionGroupIndex?: number
  rtSolutionIndex?: number
  /** The leg of a trip whose legs are asked for one by one. */
  sequenceOd?: number
}

/**
 * A missing id becomes NaN, which equals nothing, so the result is undefined.
 */
const policyById = (id?: number | string) =>
  policies.find(({ travelPolicyId }) => travelPolicyId === Number(id))

/** Cost centres and the rules that come with them. */
export const policy: Answers = {
  queryCostCenters: () => departments,
  queryItemCostCenters: () => projects,

  queryTravelPolicy({ travelPolicyIdEq, ...filter }: Filter & { travelPolicyIdEq?: number | string }) {
    // Only an absent id means all policies. An unknown one gives [[]], which flat() empties, so
    // the page has no rows instead of an undefined one.
    const named = travelPolicyIdEq === undefined ? policies : [policyById(travelPolicyIdEq) ?? []].flat()
    return page(forDepartment(named, filter), filter)
  },
  queryItemTravelPolicy: () => policies,
  queryTravelPolicyById: policyById,

  checkTravelPolicy: (fields: Chosen & { travelPolicyId?: number }, _world, session) => {
    const breaches = (leg: number, groupIndex?: number, index?: number) => {
      // A direction without a group index was not chosen, so it has no breaches.
      if (groupIndex === undefined) return []
      const fare = foundFare(session, leg, groupIndex, index)
      // Only the first flight of the fare is judged.
      const [{ cabinType, cabinCode, discount }] = fare.flightVOForAppList
      return breachesOf(
        [cabinType ?? '', cabinCode ?? '', Number(discount)],
        policyById(fields.travelPolicyId),
      )
    }
    return {
      owlist: breaches(fields.sequenceOd ?? 0, fields.owSolutionGroupIndex, fields.owSolutionIndex),
      rtlist: breaches(1, fields.rtSolutionGroupIndex, fields.rtSolutionIndex),
    }
  },

  // The place in the array serves as the leg: [undefined, 2] skips leg 0 and gives group 2 of leg
  // 1.
  buildRefFlight: ({ owSolutionGroupIndex, rtSolutionGroupIndex }: Chosen, _world, session) =>
    [owSolutionGroupIndex, rtSolutionGroupIndex].flatMap((groupIndex, leg) =>
      groupIndex === undefined ? [] : [foundFlight(session, leg, groupIndex).refSolutionGroupVO],
    ),

  queryApvRule: (filter: Filter) => page(forDepartment(apvRules, filter), filter),
  queryItemApvRule: () => apvRules,
  /** Every rule lets its refunds and changes be sent urgently. */
  queryApvRuleRefund({ apvRuleIdEq }: { apvRuleIdEq: number | string }) {
    const rule = findApvRule(apvRuleIdEq)
    // The rule is spread last, so a sendApvMode of its own would override the '0'.
    return rule ? [{ sendApvMode: '0', ...rule }] : []
  },
  queryApvRuleById: findApvRule,
  queryApvRuleWithApverById: findApvRule,
  queryApverList: (filter: Filter & { apvRuleIdEq: number | string; apverLevel?: number }) =>
    page(approversOfRule(filter.apvRuleIdEq, filter.apverLevel), filter),

  queryTravelTarget: () => travelPurposes,
  bizTripSlipConfig: (filter: Filter) => page([bizTripSlipConfig], filter),
}
