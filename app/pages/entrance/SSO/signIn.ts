/*
 * Turns the token of a link into a signed-in user. `signInByTicket` exchanges the token for the
 * ticket first, since the account for the sign-in is in it, and sends the marks along with the
 * sign-in. `showCompanyIcon` reads the user from the store, so it has to run after that.
 */
import { useLoginStore } from '@/core'
import type { SsoMarks } from '@/core/records/user'
import { SSOlogin } from '@/services/account'
import { authorizedUser } from '@/services/sso'
import dremholtIcon from './dremholt.png'

export type Ticket = Awaited<ReturnType<typeof authorizedUser>>

/**
 * `||` turns an empty text into null but keeps '0', which is a level in its own right.
 */
const marksOf = (ticket: Ticket): SsoMarks => ({
  fromSSO: true,
  cfgUserLevel: ticket.cfgUserLevel || ticket.marlundUserLevel || null,
  isSpecialEmp: ticket.isSpecialEmp,
  isSpecialLead: ticket.isSpecialLead,
  marlundTrainFlightPriceCompareFlag: ticket.marlundTrainFlightPriceCompareFlag || null,
  marlundRefundFlag: ticket.marlundRefundFlag || null,
  marlundChangeFlag: ticket.marlundChangeFlag || null,
  privateBookingType: ticket.params.privateBookingType,
  SSOConfigInfo: ticket.params,
})

/** The outside system's limits come with the sign-in, so they hold for a user who then refuses the consent too. */
export async function signInByTicket(pordelToken: string, isFeishu: boolean) {
  const ticket = await authorizedUser(pordelToken)
  await SSOlogin(
    {
      corpCode: ticket.corpCode,
      userNameEq: ticket.username,
      passWord: ticket.password,
      ssoToken: ticket.ssoToken,
      local: 'cn',
      appVersioncode: '3800',
      loginType: '1',
      clientType: 'h5',
    },
    { marks: marksOf(ticket), isFeishu },
  )
  return ticket
}

/** One company has a page icon of its own. */
export function showCompanyIcon() {
  if (useLoginStore().userVO.corpCode !== 'brnqt') return
  // An icon link already in the page is reused: `append` moves it and does not add a second one.
  const link = document.querySelector('link[rel~=icon]') ?? document.createElement('link')
  document.head.append(Object.assign(link, { rel: 'icon', href: dremholtIcon }))
}
