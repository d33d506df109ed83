/*
 * Checks how the rooms of a hotel are grouped, filtered, ordered and marked, and what the request
 * for one hotel contains. Whatever a test needs of search, user or travellers goes into a fresh
 * Pinia first, because the tested functions read it from the stores when they are called. Small
 * helpers build rooms and reduce entries to bare prices, so that an expected value such as [[450,
 * 300], [200]] shows both the order of the entries and the order within each.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, describe, expect, it } from 'vitest'
import type { EnterpriseRoom, RatePlan, RoomType } from '@/core/records/hotel'
import { useHotelStore, usePsgStore } from '@/core/stores/booking'
import { useLoginStore } from '@/core/stores/login'
import {
  buildHotelDetailRequest,
  filterRoomTypesByRate,
  groupRatePlansByRoomType,
  type RoomEntry,
} from './rates'

// Without a new Pinia for each test, a price range or a private trip committed by one would still
// hold in the next.
beforeEach(() => setActivePinia(createPinia()))

const stay = (params: object) => useHotelStore().COMMIT_HOTEL_PARAMS(params)
const search = (minRate: number, maxRate: number) => stay({ multiHotelReqParams: { minRate, maxRate } })

/**
 * Each room has a single vendor, and its plans follow as the remaining arguments. An undefined
 * group makes a room that belongs to none.
 */
const room = (roomtypecode: string, group: number | undefined, ...singleRatePlans: RatePlan[]): RoomType => ({
  roomtypecode,
  roomtypegroupid: group,
  vendorInfos: [{ vendorCode: 'ELONG', vendorName: '供应商', singleRatePlans }],
})
/**
 * An aggregator's plan carries averageprice and an own hotel's room carries price, either of them
 * as text or number, so both are brought to a number here.
 */
const prices = (entries: RoomEntry[]) =>
  entries.map(({ sortedRatePlans }) => sortedRatePlans.map((plan) => Number(plan.averageprice ?? plan.price)))

/**
 * Groups 1 and 2 are the ones declared, so a room of group 9 is treated like a room without a
 * group.
 */
const rooms = (...roomtypeinfos: RoomType[]) =>
  groupRatePlansByRoomType({ roomtypeinfos, singleRoomTypeGroups: [{ groupId: 1 }, { groupId: 2 }] })

describe('the rooms of an aggregator’s hotel', () => {
  it('share an entry in their group, which the first room stands for', () => {
    const entries = rooms(
      room('single', undefined, { averageprice: 250 }),
      room('a', 1, { averageprice: '500' }),
      room('b', 1, { averageprice: '300' }),
      room('c', 1, { averageprice: '1000' }),
      room('d', 9, { averageprice: '280' }),
    )
    // Entries are ordered by their first plan, here 250, 280 and 300. The prices of group 1 are
    // compared as numbers; as text, "1000" would come before "300".
    expect(prices(entries)).toEqual([[250], [280], [300, 500, 1000]])
    // Room a stands for the group because it comes first in the reply, although the cheapest plan
    // is from room b. Each plan keeps the code of its own room.
    expect(entries[2]).toMatchObject({
      minPriceRoom: { roomtypecode: 'a' },
      sortedRatePlans: [{ roomtypecode: 'b', vendorName: '供应商' }, {}, {}],
    })
  })

  // Ranking looks for specAuth '1' alone, so 450 goes before the cheaper 300 marked 'Y'. That
  // first plan also lifts the whole entry above the one at 200.
  it('put the company’s own price first, in an entry and among entries', () =>
    expect(
      prices(
        rooms(
          room('a', 1, { averageprice: 200 }),
          room('b', 2, { averageprice: 300, specAuth: 'Y' }, { averageprice: 450, specAuth: '1' }),
        ),
      ),
    ).toEqual([[450, 300], [200]]))

  it('leave out what the user did not search for', () => {
    const all = [
      room('a', 1, { averageprice: '199.99' }, { averageprice: 200 }),
      room('b', 2, { averageprice: 900 }),
    ]
    // The upper end is included and 200 is just beyond it, so room a keeps one of its two plans
    // and room b disappears with its only one.
    search(0, 199.99)
    expect(prices(rooms(...all))).toEqual([[199.99]])
    search(0, 0)
    expect(prices(rooms(...all))).toEqual([[199.99, 200], [900]])
    // With no price between 1 and 2 the list stays empty. An own hotel falls back to all of its
    // rooms in the same case.
    search(1, 2)
    expect(rooms(...all)).toEqual([])
  })
})

// The range from 600 to 800 lies between the rooms at 500 and 900, so nothing matches and all
// three are listed. Every expected list is in ascending order, though the rooms are given as 900,
// 150, 500.
it.each([
  ['all prices', { minRate: 0, maxRate: 0 }, [[150], [500], [900]]],
  ['a low price', { minRate: 0, maxRate: 199.99 }, [[150]]],
  ['a price, under the names of its own search', { minPriceEq: 200, maxPriceEq: 800 }, [[500]]],
  ['a price that no room has', { minRate: 600, maxRate: 800 }, [[150], [500], [900]]],
])('lists the rooms of the company’s own hotel for %s', (_, multiHotelReqParams, expected) => {
  stay({ multiHotelReqParams })
  const roomTypes: EnterpriseRoom[] = [{ price: 900 }, { price: '150' }, { price: 500 }]
  expect(prices(filterRoomTypesByRate({ roomTypes }))).toEqual(expected)
})

/**
 * The plans passed in often have no price. They get through the filter because no range is
 * committed; with one, the entry would be dropped and the index would fail.
 */
const marks = (plan: RatePlan) =>
  groupRatePlansByRoomType({ roomtypeinfos: [room('a', 1, plan)] })[0].sortedRatePlans[0].ratePlanForm

const night = (fields: object) => ({ roomRates: [fields] })

describe('the marks of a rate', () => {
  // The cents are cut off before the comparison, so 300.60 keeps to a limit of 300 and 301.00
  // doesn't. Five rooms left are shown as a number, six as nothing. The empty plan shows the
  // defaults: bookable, within the policy and without texts.
  it.each<[RatePlan, object]>([
    [{ averageprice: '300.60', rateLimited: 300 }, { conformPolicy: true }],
    [{ averageprice: '301.00', rateLimited: 300 }, { conformPolicy: false }],
    [{ averageprice: 100, isConformed: 'N' }, { conformPolicy: false }],
    [
      night({ availNumber: '5', meal: 'MEAL_TWO' }),
      { availNumberStr: 5, breakfast: '双早', isCanBook: true },
    ],
    [night({ availNumber: 6, roomStatus: 'STATUS_NOAVAIL' }), { availNumberStr: '', isCanBook: false }],
    [{}, { availNumberStr: '', breakfast: '', isCanBook: true, cancelRule: '', conformPolicy: true }],
    [{ policies2: { cancelRule: { cancelable: 'TRUE' } } }, { cancelRule: '免费取消' }],
    [
      { paymentmethod: 'S', invoiceMode: 'H' },
      { isAdvancePay: true, invoiceState: true, isShowGuarantee: false },
    ],
    [
      { paymentmethod: 'T', forceGuarantee: 'Y' },
      { isShowGuarantee: true, isShowForceGuarantee: true },
    ],
    [
      { specAuth: 'Y', specType: '2S' },
      { isShowProtocolPrice: true, isTMC: true },
    ],
  ])('%o', (plan, expected) => expect(marks(plan)).toMatchObject(expected))

  it('say nothing of policy and agreements on a private trip', () => {
    stay({ privateBook: '2' })
    expect(marks({ specAuth: '1' })).toMatchObject({ isShowTravelPolicy: false, isShowProtocolPrice: false })
  })

  // Here the policy mark comes from contrpolicy, where 'Y' means a breach, and payment in advance
  // comes from paymentType instead of paymentmethod.
  it('follow other fields in the company’s own hotels', () => {
    const [{ sortedRatePlans }] = filterRoomTypesByRate({
      roomTypes: [{ bedType: '大床', meal: 'MEAL_ONE', contrpolicy: 'Y', paymentType: '1' }],
    })
    expect(sortedRatePlans[0]).toMatchObject({
      bedtype: '大床',
      ratePlanForm: { breakfast: '单早', conformPolicy: false, isAdvancePay: true, isCanBook: true },
    })
  })
})

it('asks for a hotel in the words of its source', () => {
  useLoginStore().COMMIT_USERVO({ corpId: 5, corpConfigVO: { forceGuarantee: '1' } })
  usePsgStore().COMMIT_SELECT_PSG([{ parId: 7 }, { seqId: 8 }])
  const chosen = {
    checkIn: '2026-05-20',
    checkOut: '2026-05-21',
    marlundApprovalFormNo: 'M1',
    singleHotelVO: { hotelId: 'H1', serialNo: 'S1', vendorMessagesVO: [{ vendorCode: 'ELONG' }] },
    multiHotelReqParams: { cityCode: 'BJS', cityCodeEq: 'PEK', corpCodeMsIg: 'beichen', specAuthFirst: 'Y' },
  }
  // The second traveller has no parId and is left out, which leaves the list [7].
  const both = { checkInDate: '2026-05-20', marlundApprovalFormNo: 'M1', selectPsgParIdList: [7] }
  stay({ ...chosen, hotelType: '1' })
  expect(buildHotelDetailRequest()).toMatchObject({
    ...both,
    cityCode: 'BJS',
    specAuthFirst: '1',
    forceGuarantee: '1',
    corpId: 5,
    hotelCode: 'H1',
    vendorList: ['ELONG'],
    serialNo: 'S1',
  })
  // The same record now takes its city from cityCodeEq, PEK instead of BJS, since the other source
  // names its search fields differently.
  stay({ ...chosen, hotelType: '3' })
  expect(buildHotelDetailRequest()).toMatchObject({
    ...both,
    cityCode: 'PEK',
    hotelId: 'H1',
    corpCode: 'beichen',
  })
})
