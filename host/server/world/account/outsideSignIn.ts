import type { SsoRequestParams, SsoTicket } from '../../../../app/services/sso'
import { company } from '../company'
import { subject, type World } from '../world'

export type Ticket = SsoTicket & { params?: SsoRequestParams }

/** What the company's own system may ask for tickets with; `host/.env` gives the test page the same. */
export const ssoClient = {
  clientId: '3f2b8c1e-5a47-4d09-9c6e-7b1a0d4e2f58',
  clientSecret: 'velmoraStandInSecret0123456789ab',
}

const marlundUser = { username: 'zhangwei', targetType: 1, marlundTrainFlightPriceCompareFlag: '1' }

/** Tickets to try at the desk. Unlike all others they are never spent. */
export const standingTickets = new Map<string, Ticket>([
  ['restricted', { ...marlundUser, marlundUserLevel: '0' }],
  ['unrestricted', { ...marlundUser, marlundUserLevel: '1' }],
])

export const signIns = subject(() => ({
  tickets: new Map<string, Ticket>(),
  /** The user name behind each token that a ticket has been exchanged for. */
  tokens: new Map<string, string | undefined>(),
  /** The person that each Feishu user is bound to. */
  feishuBindings: new Map([['bound', 10_001]]),
  spentFeishuCodes: new Set<string>(),
}))

export function issueTicket(world: World, ticket: Ticket) {
  const text = `ticket${world.nextNumber()}`
  signIns(world).tickets.set(text, ticket)
  return text
}

/** 刘洋 works for a second company too, under the same number. */
export function personsOfMobile(world: World, phone?: string) {
  return world.people
    .filter(({ mobile }) => mobile === phone)
    .flatMap(({ parId }) => [
      { corpCode: company.corpCode, parId },
      ...(parId === 10_002 ? [{ corpCode: 'nanshan', parId: 20_002 }] : []),
    ])
}
