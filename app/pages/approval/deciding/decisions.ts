/** What the approver's four pages share. */
import type { Approver } from '@/core/records/person'
import { Dialog } from '@/lib'

/** In the order of their buttons. */
export const decisions = ['拒绝', '通过'] as const

export type Decision = (typeof decisions)[number]

/** Gives the approver that was picked, or ends the flow. */
export type ChooseApprover = (candidates: Approver[]) => Promise<Approver>

/** The reason may be empty. The placeholder names what is decided on, where the page has a word for it. */
export const askReason = (decision: Decision, matter?: string, maxlength?: number) =>
  Dialog.prompt({
    type: 'textarea',
    title: `${decision}原因`,
    placeholder: matter && `请输入您${decision}${matter}的原因`,
    maxlength,
  })

/** Levels and flags come as texts or as numbers. One that is missing is 0. */
export const whole = (value?: string | number | null) => Number.parseInt(`${value}`, 10) || 0

export const approversAbove = (level: string | number | null | undefined, approvers: Approver[]) =>
  approvers.filter(({ apverLevel }) => whole(apverLevel) === whole(level) + 1)
