import type { Id } from '../../../app/core/records/person'
import type { Person } from './people'
import type { User } from './users'
import type { World } from './world'

interface Rider {
  psgParId?: Id
  psgName?: string
  mobile?: string
  certType?: string
  certNo?: string
}

/** Those who ride a coach or a car as persons; one without an account goes by the booker's rules. */
export const ridersOf = ({ people }: World, booker: User, riders: Rider[]) =>
  riders.map(({ psgParId, psgName = '', mobile = '', certType, certNo }, index): Person => {
    const known = people.find(({ parId }) => parId === Number(psgParId))
    const person = known ?? people.find(({ parId }) => parId === booker.parId)!
    const named = certType && certNo && [{ ...person.certCardVOAPPs[0], type: certType, certNO: certNo }]
    return {
      ...person,
      parId: known?.parId ?? -1 - index,
      parChnName: psgName,
      hostName: psgName,
      mobile,
      certCardVOAPPs: named || (known?.certCardVOAPPs ?? []),
    }
  })
