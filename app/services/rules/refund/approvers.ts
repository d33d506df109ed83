import type { ApprovalLevel } from '../approval/levels'

/** What the approver choice adds to an application. */
export interface ApproverChoice {
  /** "0" as usual, "1" urgent. */
  approvalUrgency: '0' | '1'
  /** Person ids joined by ",". */
  selectedApvers: string
}

/** The first of a level until a name is picked. Namesakes can't be told apart, so they are chosen together. */
export const chosenApprovers = ({ apverList }: ApprovalLevel, name?: string) =>
  name === undefined ? apverList.slice(0, 1) : apverList.filter(({ apverName }) => apverName === name)
