/*
 * Turns the travellers named in an order into full persons, as createJourney and the item builders
 * expect them. A known `psgParId` brings the person's own record, and the order's details are laid
 * over it.
 */
import type { Id } from '../../../../app/core/records/person'
import { apvRules } from '../company'
import type { Person } from '../people'
import type { User } from '../account/users'
import type { World } from '../world'

interface Traveller {
  psgParId?: Id | null
  psgName?: string | null
  hostName?: string | null
  mobile?: string | null
  email?: string | null
  certType?: string | null
  certNo?: string | null
}

/** An order's travellers as persons, under the approval rule that it names. One without an account goes by the booker's. */
export const personsOf = ({ people }: World, booker: User, travellers: Traveller[], apvRuleId?: Id | null) =>
  travellers.map(({ psgParId, psgName, hostName, mobile, email, certType, certNo }, index): Person => {
    // A missing number becomes 0 or NaN and finds nobody. Unknown travellers then get -1, -2 and
    // so on by their place, which ticketHolder marks as temporary.
    const known = people.find(({ parId }) => parId === Number(psgParId))
    const person = known ?? people.find(({ parId }) => parId === booker.parId)!
    // Counts only with both type and number; otherwise a known person keeps their documents.
    const named = certType && certNo && [{ ...person.certCardVOAPPs[0], type: certType, certNO: certNo }]
    return {
      ...person,
      parId: known?.parId ?? -1 - index,
      parChnName: psgName ?? '',
      hostName: hostName ?? psgName ?? '',
      mobile: mobile ?? '',
      email: email ?? known?.email ?? '',
      certCardVOAPPs: named || (known?.certCardVOAPPs ?? []),
      apvrule: apvRules.find((rule) => rule.apvRuleId === Number(apvRuleId)) ?? person.apvrule,
    }
  })
