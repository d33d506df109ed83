/*
 * Provides the starting values and choices for requesting a token and a link, and reads the ticket
 * out of the link. The two blank requests are functions, so they take up the settings of the
 * moment, and no two forms share one `params` object.
 */
import type { LinkRequest, TokenRequest } from '@/services/sso'
import { settings } from '@/settings'

export function blankTokenRequest(): TokenRequest {
  const { clientId, clientSecret, corpCode } = settings.ssoTest
  return { clientId, clientSecret, agentId: 10, corpcode: corpCode, token: '' }
}

export const blankLinkRequest = (): LinkRequest => ({
  pordelToken: settings.ssoTest.ticket,
  token: settings.ssoTest.token,
  terminalType: 1,
  partenerId: '',
  username: '',
  marlundApprovalFormNo: '',
  isSpecialLead: '',
  isSpecialEmp: '',
  targetType: 1,
  params: {
    fromDate: '2023-05-16',
    fromCityCode: 'CAN',
    returnDate: '2023-05-19',
    empNos: settings.ssoTest.employeeNo,
    fromCityName: '广州',
    oi: 'o',
    privateBookingType: '1',
    routeType: '0',
  },
})

/** The link's only query value; it ends at the next "=". */
export const ticketOf = (link: string) => /\?[^=]*=([^=]*)/.exec(link)?.[1]

/**
 * The values have to stay numbers, because the map of targets does not convert its keys. The
 * number 1 has no entry there and reaches the home page as the fallback.
 */
export const targetChoices = [
  { name: 'h5首页', value: 1 },
  { name: '订单列表', value: 2 },
  { name: '订单详情', value: 3 },
  { name: '订单列表. 只显示机票', value: 4 },
  { name: '订单列表. 只显示火车票', value: 5 },
  { name: '订单列表. 只显示酒店', value: 6 },
  { name: '机票改签列表', value: 7 },
  { name: '火车票改签列表', value: 8 },
  { name: '机票退票列表', value: 9 },
  { name: '火车票退票列表', value: 10 },
  { name: '机票查询', value: 11 },
  { name: '火车票查询', value: 12 },
  { name: '酒店查询', value: 13 },
  { name: '用车查询', value: 17 },
  { name: '出差单(Marlund) 列表', value: 18 },
  { name: '出差单(Marlund) 详情', value: 19 },
]

/**
 * Texts, unlike the targets: the '1' in the blank link request matches the second choice.
 */
export const bookingChoices = [
  { name: '因私预订', value: '2' },
  { name: '因公预订', value: '1' },
]
