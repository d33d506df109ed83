/*
 * Checks how the working record, the company's settings and an approval form turn into search
 * requests. Each case starts the app, fills the record and then builds the request, in that order,
 * because the builders take no arguments and read the stores. The table of keywords compares just
 * the fields that a case is about, and the last test sets both sources side by side.
 */
import { expect, it } from 'vitest'
import type { HotelParams } from '@/core/records/hotel'
import type { CorpConfig } from '@/core/records/user'
import { gcjToBd09 } from '@/data'
import { fillHotelQuery, startApp } from '@host/testing'
import { buildHotelSearchRequest, buildOwnHotelSearchRequest } from './search'

/**
 * The order when nothing else is asked for. A search around a place has Location in front of the
 * same keys.
 */
const byScore = 'SpecType,ChannelScore,MinRate Desc'
const byDistance = `Location,${byScore}`
/**
 * A city with a device position, whose point has to be converted before it is sent. The keyword's
 * point below is expected unchanged.
 */
const here = { cityCode: 'PEK', location: { lng: 116.4, lat: 39.9 } }
const place = { landMarkName: '外滩', longitude: 121.5, latitude: 31.2 }
/**
 * The coordinates are open to any type because a station is expected with empty strings in place
 * of numbers.
 */
const around = (lng: unknown, lat: unknown) => ({ hotelLocate: '外滩', lng, lat, mapType: 'MAP_BAIDU' })

// Cases that look alike differ on purpose. No price gives null for both rates, while 不限 gives 0
// and 0. The same place with the same point is sent with its coordinates as HOT, with empty ones
// as SBW, and as a mere district name without a centre as ADA. A brand from the filter, A#B, wins
// over the keyword's HT, and a chosen price order leaves out Location although the device's
// position is known.
it.each<[what: string, params: HotelParams, fields: object]>([
  [
    'nothing',
    {},
    {
      chineseName: {},
      location: {},
      wlocation: {},
      minRate: null,
      maxRate: null,
      rankCodeList: [],
      sort: byScore,
    },
  ],
  [
    'any price',
    { priceStar: { price: { name: '不限', minRate: 0, maxRate: 0 } } },
    { minRate: 0, maxRate: 0, rankCodeList: [] },
  ],
  [
    'free text',
    { keywords: { ...place, keywordType: '0' }, cityInfo: here },
    { keyWord: '外滩', wlocation: {}, location: {} },
  ],
  [
    'a hotel',
    { keywords: { keywordType: '1', hotelName: '和平饭店' } },
    { chineseName: '和平饭店', keyWord: '' },
  ],
  ['a brand', { keywords: { keywordType: '2', brandCode: 'HT' } }, { hotelBrandCode: 'HT' }],
  [
    'brands of the filter',
    { keywords: { keywordType: '2', brandCode: 'HT' }, hotelBrandCode: 'A#B' },
    { hotelBrandCode: 'A#B' },
  ],
  [
    'a found place',
    { keywords: { ...place, keywordType: '3' }, distanceRange: 3000 },
    {
      location: { longitude: 121.5, latitude: 31.2 },
      wlocation: { ...around(121.5, 31.2), radius: 3000 },
      sort: byDistance,
    },
  ],
  [
    'a found district',
    { keywords: { keywordType: '4', districtCode: '01' } },
    { districtCode: '01', sort: byScore },
  ],
  [
    'a hot place',
    { keywords: { ...place, landMarkType: 'HOT' } },
    { wlocation: around(121.5, 31.2), location: {} },
  ],
  [
    'a station',
    { keywords: { ...place, landMarkType: 'SBW' } },
    { wlocation: around('', ''), sort: byDistance },
  ],
  [
    'a district',
    { keywords: { ...place, landMarkType: 'ADA' } },
    { district: '外滩', wlocation: {}, sort: byScore },
  ],
  ['the one county', { cityInfo: { cityName: '南丹县' } }, { district: '南丹县' }],
  [
    'the device, by price',
    { cityInfo: here, priceRate: 'MinRate' },
    {
      wlocation: { hotelLocate: '', ...gcjToBd09(116.4, 39.9), mapType: 'MAP_BAIDU' },
      sort: 'SpecType,MinRate',
    },
  ],
  [
    'the filter',
    { definedChannel: 'CHANNEL_B', payment: 'PAYMENT_COUNTER' },
    { isDefinedChannel: 'CHANNEL_B', payment: 'PAYMENT_COUNTER' },
  ],
])('asks for %s', (_, params, fields) => {
  startApp()
  fillHotelQuery(params)
  expect(buildHotelSearchRequest()).toEqual(expect.objectContaining(fields))
})

// The first case has hotelPayNow without hotelPayAdvance and still gets PAYMENT_COUNTER. The
// agreement flags count as a pair of '1' and '0'; when both are missing, isTwoAgreement decides
// between CHANNEL_ALL and CHANNEL_N.
it.each<[CorpConfig, channel: string, payment: string]>([
  [{ hotelPayNow: '1' }, 'CHANNEL_N', 'PAYMENT_COUNTER'],
  [{ isTwoAgreement: '1', hotelPayAdvance: '1' }, 'CHANNEL_ALL', 'PAYMENT_ADVANCED'],
  [
    { queryHotelInAgreement: '1', queryHotelNotInAgreement: '0', hotelPayAdvance: '1', hotelPayNow: '1' },
    'CHANNEL_Y',
    'PAYMENT_ALL',
  ],
  [
    { queryHotelInAgreement: '1', queryHotelNotInAgreement: '0', isTwoAgreement: '1' },
    'CHANNEL_S',
    'PAYMENT_COUNTER',
  ],
  [{ queryHotelInAgreement: '0', queryHotelNotInAgreement: '1' }, 'CHANNEL_L', 'PAYMENT_COUNTER'],
])('goes by the company’s %o', (corpConfigVO, isDefinedChannel, payment) => {
  startApp({ userVO: { corpConfigVO } })
  // The record is filled without a channel or payment, since a choice made there would take the
  // place of the company's.
  fillHotelQuery()
  expect(buildHotelSearchRequest()).toMatchObject({ isDefinedChannel, payment })
})

it('holds the aggregator to the approval form’s price, but not the own hotels', () => {
  startApp()
  const price = { name: '￥200-800', minRate: 200, maxRate: 800 }
  fillHotelQuery({ marlundApprovalFormNo: 'M1', marlundHotelPrice: 500, priceStar: { price } })
  // The form's 500 replaces the chosen 200 to 800 as a range from 0 to 500. The traveller's number
  // comes from the testing helpers, as the test selects nobody itself.
  expect(buildHotelSearchRequest()).toMatchObject({
    minRate: 0,
    maxRate: 500,
    selectPsgParIdList: [10_001],
  })
  // Built from the same record, this request keeps the chosen range, so the form's price must not
  // have been written back into the record.
  expect(buildOwnHotelSearchRequest()).toMatchObject({ minPriceEq: 200, maxPriceEq: 800 })
})
