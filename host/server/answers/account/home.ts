import { at, dateText } from '../../world/clock'
import { outsideAddress } from '../../outside'
import { page, type Answers } from '../answer'

/** Type, section, the mall's kind and the right of each offer; the name of its page ends its picture's path. */
const offers = [
  ['0', '', '1', '1', 'banners/suitcase-rolling/出行好物节'],
  ['0', '', '0', '1', 'banners/gift/员工福利专场'],
  ['0', '', '0', '0', 'banners/crown/管理层专享'],
  ['3', '', '1', '1', 'mall/handbag/箱包'],
  ['1', '', '0', '0', 'mall/headphones/数码'],
  ['5', '1', '', '1', 'dutyFree/shopping-bag/机场免税店'],
  ['5', '5', '', '1', 'travel/identification-card/电子签证'],
  ['5', '5', '', '1', 'travel/mountains/周末短途游'],
]

export const home: Answers = {
  // The last part of the picture's path names the target page: "mall/handbag/箱包" leads to the page
  // "箱包". An offer added without such an ending would get a wrong page name.
  queryAdvertisementList: (_fields, _world, { origin }) =>
    offers.map(([type, belongTo, mallSupplier, hasPermission, imgURL]) => ({
      type,
      belongTo,
      mallSupplier,
      additionalInfo: { hasPermission },
      imgURL,
      redirectURL: outsideAddress(origin, imgURL.split('/').at(-1)!),
    })),

  WMgetAppTicket: () => 'ticket-1',
  // The ticket is joined with "&", so `returl` has to contain a query already.
  XFTgetAppTicket: ({ returl }: { returl: string }) => `${returl}&ticket=2`,

  /** "1" asks for grey pages. */
  queryEventForUi: () => ({ eventType: '0' }),

  getOpenTktAirItem: (filter: { numPerPage?: number }) =>
    page(
      [
        {
          ticktNo: '999-2385501234',
          airlineCode: 'CA',
          fltNo: '1501',
          takeoffTime: `${dateText(at(1))} 08:00`,
        },
      ],
      filter,
    ),

  getFlightQuillUrl: ({ type }: { type: string }, _world, { origin }) =>
    outsideAddress(origin, type === '1' ? '在线值机' : '航班动态'),
}
