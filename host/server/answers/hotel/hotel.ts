/*
 * Answers hotel searches, hotel details, place lists and price limits from the hotel world. A
 * search measures each hotel's distance, filters, sorts and then pages, while the detail answers
 * find one hotel and combine shared facts with its rooms and rates. Aggregator hotels and the
 * company's own hotels have separate operations but share the price and rank filter, the pictures
 * and the facts. The suggestions for a keyword hand out district codes in the form that the search
 * filter takes apart again. Booking itself is delegated to the imported bookHotel.
 */
import type { EnterpriseHotelSearch, HotelSearch } from '../../../../app/core/records/hotel'
import type { HotelDetailQuery } from '../../../../app/services/hotel'
import { metresBetween } from '../../../map/places'
import {
  hotelTrade,
  areas,
  brands,
  capOf,
  capsOf,
  cityTiers,
  hotelsIn,
  ownHotelsIn,
  placesIn,
  type KnownHotel,
} from '../../world/hotel/hotels'
import { ownRoomsOf, plansOf, roomCode, rooms, vendors } from '../../world/hotel/hotelRates'
import { page, type Answers } from '../answer'
import { bookHotel, findHotel, nightsOf } from './hotelOrder'

const pictureUrl = (origin: string, scene: string, number: number) =>
  `${origin}/server/file/fileDownload.json?path=hotels/${scene}/${number}`

/**
 * The first picture is a front and the rest are rooms, numbered on from the hotel's index: index 7
 * with three pictures gives front/7, room/8 and room/9.
 */
const picturesOf = ({ index, pictureCount }: KnownHotel, origin: string) =>
  Array.from({ length: pictureCount }, (_, place) =>
    pictureUrl(origin, place ? 'room' : 'front', index + place),
  )

function hasPriceAndRank(
  { price, stars }: KnownHotel,
  min: number | null,
  max: number | null,
  ranks: string[],
) {
  // Both bounds are inclusive. A null minimum means 0, a null or zero maximum means no upper
  // bound, and an empty rank list accepts every rank. A hotel with 4 stars matches "RANK_4".
  return (
    price >= (min ?? 0) && price <= (max || Infinity) && (!ranks.length || ranks.includes(`RANK_${stars}`))
  )
}

/**
 * Maps a channel choice to the specType a hotel must have. Other values have no entry, and fits
 * then leaves the channel out of the filter.
 */
const channels: Record<string, string | undefined> = { CHANNEL_B: '2S', CHANNEL_Y: '3S' }

function fits(hotel: KnownHotel, search: HotelSearch) {
  const { chineseName, hotelBrandCode, isDefinedChannel = '' } = search
  // A plain district name wins over the code. Codes carry a city prefix, as searchHotelByKeyword
  // builds them, so "PEK-朝阳" is cut to "朝阳"; an empty result switches the district test off.
  const district = search.district || search.districtCode.replace(/^\w+-/, '')
  // All conditions must hold, and most drop out when their field is empty. The keyword may match
  // the name or the address, since the two are joined. chineseName is stricter: once it is a
  // string, the name must equal it exactly. Several brands arrive joined by "#", and one match is
  // enough.
  return (
    hasPriceAndRank(hotel, search.minRate, search.maxRate, search.rankCodeList) &&
    (hotel.name + hotel.address).includes(search.keyWord.trim()) &&
    (typeof chineseName !== 'string' || hotel.name === chineseName) &&
    (!hotelBrandCode || hotelBrandCode.split('#').includes(hotel.brandCode)) &&
    (!district || hotel.district === district) &&
    (!channels[isDefinedChannel] || hotel.specType === channels[isDefinedChannel]) &&
    (search.payment !== 'PAYMENT_ADVANCED' || hotel.takesPrepayment)
  )
}

/** The given point, else that of the named place. */
function centreOf({ wlocation: { lng, lat, hotelLocate } = {}, cityCode }: HotelSearch) {
  // Coordinates count only when both are present, and are converted because they may arrive as
  // text.
  if (lng && lat) return { lng: Number(lng), lat: Number(lat) }
  // Undefined when no place has that name; the search then measures from the city centre.
  return placesIn(cityCode).find(({ name }) => name === hotelLocate)?.point
}

type Found = KnownHotel & { distance: number }

/** The orders that a search names, one after the other. */
const orders: Record<string, (hotel: Found) => number> = {
  // Each function returns a number, and the smaller one sorts first. Here "3S" hotels come before
  // all others, and the descending price order below simply negates the price.
  SpecType: ({ specType }) => (specType === '3S' ? 0 : 1),
  Location: ({ distance }) => distance,
  ChannelScore: ({ index }) => index,
  MinRate: ({ price }) => price,
  'MinRate Desc': ({ price }) => -price,
}

/**
 * Builds a comparator in which the first name that tells two hotels apart decides. With
 * "SpecType,MinRate", two "3S" hotels at 500 and 400 tie at 0 on the first, then differ by 100 on
 * the second, so the cheaper one goes first.
 */
const byOrders =
  (sort = '') =>
  (a: Found, b: Found) =>
    sort.split(',').reduce((result, name) => result || orders[name](a) - orders[name](b), 0)

/**
 * Names are separated by single spaces and split on them in factsOf, so one name cannot contain a
 * space.
 */
const amenities = {
  SER: '24小时前台 行李寄存 叫醒服务 洗衣服务',
  REC: '健身房',
  GEN: '免费WiFi 停车场 电梯 会议室',
  CAT: '早餐厅 咖啡厅',
}

/**
 * Facts shared by the aggregator and the company hotel details. Only places of area "TRF" are
 * listed, with the distance turned from metres into kilometres with one decimal: 1234 m rounds to
 * 12 hundreds and becomes 1.2.
 */
const factsOf = (hotel: KnownHotel) => ({
  amenities: Object.entries(amenities).flatMap(([amenitytype, names]) =>
    names.split(' ').map((amenityname) => ({ amenitytype, amenityname })),
  ),
  acceptedPayments: [{ cardname: '银联' }, { cardname: 'Visa' }],
  infos: placesIn(hotel.cityCode)
    .filter(({ area }) => area === 'TRF')
    .map(({ name, point }) => ({
      category: 'TRA',
      trafficName: name,
      distance: Math.round(metresBetween(point, hotel.point) / 100) / 10,
    })),
})

interface Limit {
  cityCode?: string
  travelPolicyId?: number
}

export const hotel: Answers = {
  searchMultiHotel(search: HotelSearch, world, { origin }) {
    const centre = centreOf(search)
    const { hotelLocate, radius } = search.wlocation ?? {}
    // The distance is added before filtering and sorting because both the radius test and the
    // "Location" order read it. A missing or zero radius sets no limit.
    const found = hotelsIn(world, search.cityCode)
      .map((one) => ({ ...one, distance: metresBetween(centre ?? one.city.center, one.point) }))
      .filter((one) => fits(one, search) && one.distance <= (radius || Infinity))
      .sort(byOrders(search.sort))
    // Paging comes last, so the total covers all matching hotels and not just the page shown.
    const { resultList, totalPage } = page(found, { currentPage: search.pageNo, numPerPage: search.pageSize })
    // locationVO is filled only when the search had a centre, and its radius then carries the
    // hotel's own distance from it. The rank code uses at least 2 stars and the parity of the
    // index: 1 star with index 3 gives "2S", 4 stars with index 6 gives "4A".
    return {
      serialNo: `S${world.nextNumber()}`,
      multihotelinfoVO: { totalpage: totalPage },
      singlehotel: resultList.map((one) => ({
        hotelCode: one.code,
        hotelUuid: `uuid-${one.code}`,
        hotelNameCN: one.name,
        hotelNameEN: `Hotel ${one.code}`,
        address: one.address,
        tel: '010-55550100',
        longitude: one.point.lng.toFixed(6),
        latitude: one.point.lat.toFixed(6),
        locationVO: centre ? { hotelLocate, radius: one.distance } : null,
        positionDesc: `${one.neighbourhood}附近`,
        imagesVO: picturesOf(one, origin).map((value) => ({ value })),
        rankCode: `${Math.max(one.stars, 2)}${one.index % 2 ? 'S' : 'A'}`,
        hotelAmenities: one.facilities,
        minrate: one.price,
        specType: one.specType ?? null,
        specAuth: one.specType ? 'Y' : 'N',
        vendorMessagesVO: Object.keys(vendors).map((vendorCode) => ({ vendorCode })),
      })),
    }
  },

  queryEnterpriseHotel(search: EnterpriseHotelSearch, world, { origin }) {
    // Uses the same price and rank rules as the aggregator search, then matches the trimmed
    // keyword against the name alone and puts the dearest hotel first.
    const found = ownHotelsIn(world, search.cityCodeEq)
      .filter((one) => hasPriceAndRank(one, search.minPriceEq, search.maxPriceEq, search.rankCodeList))
      .filter(({ name }) => name.includes(search.hotelNameMsIg.trim()))
      .sort((a, b) => b.price - a.price)
      .map((one) => ({
        hotelId: one.code,
        name: one.name,
        star: String(one.stars),
        minPrice: one.price,
        imagesVO: picturesOf(one, origin).map((value) => ({ value })),
      }))
    return page(found, search)
  },

  getSingleHotel(query: HotelDetailQuery, world, { origin }) {
    const found = findHotel(world, query.cityCode, query.hotelCode)
    // A query that names a rate plan asks again about one rate. It narrows the answer to that room
    // and plan, whereas without it all rooms and plans are listed.
    const isFresh = Boolean(query.ratePlanCode)
    // A rateLimited that is missing, zero or not a number becomes undefined, which means no cap.
    const stay = { nights: nightsOf(query), cap: Number(query.rateLimited) || undefined, isFresh }
    const roomtypeinfos = rooms
      .filter((room) => !isFresh || roomCode(room) === query.roomTypeCode)
      .map((room, place) => {
        // Filters on the plan code only in a fresh query. A room whose plans all drop out still
        // appears, with an empty plan list under every vendor.
        const plans = plansOf(found, room, stay, hotelTrade(world).copiesOfARate).filter(
          ({ plan }) => !isFresh || plan.rateplancode === query.ratePlanCode,
        )
        // Plans are regrouped under their vendors, and each vendor is listed even without a plan.
        // Picture numbers start at the room's place in the filtered list, so the second room shows
        // 1, 2 and 3.
        return {
          roomtypegroupid: room.group ?? null,
          roomtypecode: roomCode(room),
          roomtypename: room.name,
          bedtype: room.bed,
          desc: room.desc,
          internet: '免费WiFi',
          internetcode: 'Y',
          smoking: 'N',
          imageList: [0, 1, 2].map((step) => ({ url: pictureUrl(origin, 'room', place + step) })),
          vendorInfos: Object.entries(vendors).map(([vendorCode, vendorName]) => ({
            vendorCode,
            vendorName,
            singleRatePlans: plans.filter(({ vendor }) => vendor === vendorCode).map(({ plan }) => plan),
          })),
        }
      })
    return {
      ...factsOf(found),
      images: picturesOf(found, origin).map((url) => ({ url })),
      longDesc: `<p><b>${found.name}</b>位于${found.address}，出行便利。</p><p>2021年装修，共有客房168间。</p>`,
      singleRoomTypeGroups: [{ groupId: 1 }, { groupId: 2 }],
      roomtypeinfos,
    }
  },

  queryEnterpriseHotelDetail(query: Limit & { hotelId: string }, world) {
    // findHotel searches the company's hotels as well as the aggregator's, which is why an
    // enterprise hotelId works here.
    const found = findHotel(world, query.cityCode, query.hotelId)
    return {
      ...factsOf(found),
      longDesc: null,
      enterpriseHotelVO: { infomark: '公司签约酒店，入住时请出示工牌。' },
      roomTypes: ownRoomsOf(found, capOf(query.cityCode, query.travelPolicyId)),
    }
  },

  // The areas are the same for every city, but a city without known places gets an empty list.
  queryAreaList: ({ cityCodeEq }: { cityCodeEq: string }) =>
    placesIn(cityCodeEq).length
      ? Object.entries(areas).map(([areaCode, areaName]) => ({ areaCode, areaName }))
      : [],

  queryLandMarkList: ({ cityCodeEq }: { cityCodeEq: string }) =>
    placesIn(cityCodeEq).map(({ name, area, subway }) => ({
      landMarkType: area,
      landMarkName: name,
      subway,
    })),

  // Takes at most the first place of the city. Slicing instead of indexing gives an empty list,
  // not an error, for a city without places.
  queryHotLandMark: ({ cityCode }: Limit) =>
    placesIn(cityCode)
      .slice(0, 1)
      .map(({ point }) => ({ alias: '公司总部', longitude: point.lng, latitude: point.lat })),

  searchHotelByKeyword(
    fields: { keywordCategoryItemSearchRQ: { cityCode: string; keyword: string } },
    world,
  ) {
    const { cityCode, keyword } = fields.keywordCategoryItemSearchRQ
    const places = placesIn(cityCode).filter(({ name }) => name.includes(keyword))
    // Suggestions come in a fixed order: brands, places, then hotels. A place of area "ADA" is
    // offered as a district, with the code that fits later strips; other places carry their
    // coordinates so the search can centre on them.
    const matches = [
      ...brands
        .filter(([, name]) => name.includes(keyword))
        .map(([brandCode, brandName]) => ({ keywordType: '2', brand: { brandCode, brandName } })),
      ...places.map(({ name, area, point }) =>
        area === 'ADA'
          ? { keywordType: '4', district: { districtName: name, districtCode: `${cityCode}-${name}` } }
          : { keywordType: '3', location: { locationName: name, longitude: point.lng, latitude: point.lat } },
      ),
      ...hotelsIn(world, cityCode)
        .filter(({ name }) => name.includes(keyword))
        .map(({ name }) => ({ keywordType: '1', hotel: { hotelName: name } })),
    ]
    // The cut takes from the end, so hotels go first: 2 brands, 5 places and 20 hotels leave 8
    // hotels.
    return { keywordList: matches.slice(0, 15) }
  },

  // Answers an empty object where no cap applies, so the client does not receive undefined.
  queryRateLimit: ({ cityCode, travelPolicyId }: Limit) => capOf(cityCode, travelPolicyId) ?? {},

  // The position of a cap is its city tier, so capsOf and cityTiers must keep the same order. Tier
  // 0 is shown as line "1", and a tier without cities gets an empty list.
  queryCityLimit: ({ travelPolicyId }: Limit) =>
    capsOf(travelPolicyId).map((limit, tier) => ({
      cityLine: String(tier + 1),
      cityList: Object.values(cityTiers[tier] ?? {}),
      limit,
    })),

  // Reports the same agencyGuarantees flag that decides in the booking whether a guaranteed order
  // may come without a card.
  hotelOrderCache: (_fields, world) => [{ tcGuarantee: hotelTrade(world).agencyGuarantees ? '1' : '0' }],

  bookHotel,
}
