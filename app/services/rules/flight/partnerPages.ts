import { useLoginStore } from '@/core'
import { getFlightQuillUrl, getOpenTktAirItem } from '@/services/quillmar'

const certTypes: Record<string, '0' | '1'> = { 1: '0', 2: '1' }

/** The user as the flight-status partner takes him; `type` "1" asks for check-in, "2" for flight status. */
function requestOf<Type extends '1' | '2'>(type: Type) {
  const { userId, userName, loginMobile, parInfo } = useLoginStore().userVO
  const cert = parInfo?.certCardVOAPPs?.[0]
  return {
    userId,
    type,
    name: userName,
    mobile: loginMobile,
    certNo: cert?.certNO,
    certType: certTypes[String(cert?.type)] ?? ('2' as const),
  }
}

export const flightStatusUrl = () => getFlightQuillUrl(requestOf('2'))

/** The partner gets the tickets that the user has not flown yet. */
export async function checkInUrl() {
  const request = { ...requestOf('1'), numPerPage: 50 }
  const tickets = (await getOpenTktAirItem(request)).resultList
  const tktInfo = tickets.map(({ ticktNo, airlineCode, fltNo, takeoffTime, mobile }) => ({
    ticketNum: ticktNo,
    flightNo: `${airlineCode ?? ''}${fltNo ?? ''}`,
    deptDate: takeoffTime?.includes(' ') ? takeoffTime.split(' ')[0] : '',
    mobile: mobile || request.mobile,
  }))
  return getFlightQuillUrl(tktInfo.length ? { ...request, tktInfo } : request)
}
