import type { MapPoint } from '../../app/core/bridge/map'

/** The cities on the map: name, province ("-" for one that is a province itself), centre, four districts. */
const cityTable = `
北京 - 116.397 39.908 东城区 朝阳区 海淀区 丰台区
上海 - 121.474 31.231 黄浦区 浦东新区 静安区 徐汇区
广州 广东省 113.324 23.106 海珠区 天河区 越秀区 荔湾区
深圳 广东省 114.058 22.543 福田区 罗湖区 南山区 宝安区
成都 四川省 104.066 30.657 青羊区 锦江区 金牛区 武侯区
杭州 浙江省 120.165 30.259 上城区 滨江区 拱墅区 西湖区
武汉 湖北省 114.305 30.593 江岸区 武昌区 江汉区 汉阳区
西安 陕西省 108.947 34.261 碑林区 新城区 莲湖区 雁塔区
重庆 - 106.577 29.557 渝中区 南岸区 江北区 九龙坡区
青岛 山东省 120.383 36.067 市南区 崂山区 市北区 黄岛区
长沙 湖南省 112.977 28.196 芙蓉区 雨花区 开福区 岳麓区
厦门 福建省 118.111 24.48 思明区 湖里区 集美区 海沧区
昆明 云南省 102.712 25.04 五华区 官渡区 盘龙区 西山区
三亚 海南省 109.512 18.253 吉阳区 海棠区 天涯区 崖州区
乌鲁木齐 新疆维吾尔自治区 87.617 43.826 天山区 水磨沟区 新市区 沙依巴克区
天津 - 117.201 39.085 和平区 河东区 红桥区 南开区
南京 江苏省 118.797 32.06 玄武区 秦淮区 鼓楼区 建邺区
香港 - 114.172 22.298 油尖旺区 观塘区 深水埗区 中西区`

/** Places that everybody knows: city, name, kind, address, point, and for an airport a word of its English name. */
const landmarkTable = `
北京 天安门 风景名胜 东长安街 116.3972 39.9081
北京 国家博物馆 风景名胜 东长安街16号 116.4013 39.9054
北京 王府井 购物服务 王府井大街 116.411 39.914
北京 国贸中心 购物服务 建国门外大街1号 116.459 39.909
北京 中关村 购物服务 中关村大街 116.316 39.984
北京 北京南站 火车站 车站路12号 116.379 39.865
北京 北京西站 火车站 莲花池东路118号 116.322 39.895
北京 北京首都国际机场 机场 首都机场路 116.603 40.08 CAPITAL
北京 北京大兴国际机场 机场 航兴路 116.411 39.51 DAXING
上海 人民广场 风景名胜 人民大道185号 121.4752 31.2285
上海 外滩 风景名胜 中山东一路 121.49 31.24
上海 陆家嘴 购物服务 世纪大道 121.502 31.238
上海 徐家汇 购物服务 虹桥路1号 121.437 31.195
上海 上海虹桥站 火车站 申贵路1500号 121.32 31.194
上海 上海虹桥国际机场 机场 虹桥路2550号 121.336 31.198 HONGQIAO
上海 上海浦东国际机场 机场 迎宾大道6000号 121.808 31.144 PUDONG
广州 广州塔 风景名胜 阅江西路222号 113.3242 23.1062
广州 珠江新城 购物服务 花城大道 113.321 23.119
广州 广州南站 火车站 南站北路 113.269 22.989
广州 广州白云国际机场 机场 机场大道东888号 113.308 23.392 BAIYUN
深圳 市民中心 风景名胜 福中三路 114.0596 22.5437
深圳 深圳北站 火车站 致远中路28号 114.029 22.61
深圳 深圳宝安国际机场 机场 机场南路 113.815 22.624 BAOAN
成都 天府广场 风景名胜 人民南路一段 104.0658 30.6574
成都 成都天府国际机场 机场 空港大道 104.445 30.319 TIANFU
成都 成都双流国际机场 机场 机场东三路 103.957 30.572 SHUANGLIU
杭州 西湖 风景名胜 龙井路1号 120.149 30.246
杭州 杭州萧山国际机场 机场 空港大道 120.437 30.236 XIAOSHAN`

export interface MapCity {
  name: string
  province: string
  center: MapPoint
  districts: string[]
}

export interface Place {
  city: MapCity
  name: string
  kind: string
  address: string
  location: MapPoint
  english?: string
}

const rowsOf = (table: string) =>
  table
    .trim()
    .split('\n')
    .map((row) => row.split(' '))

export const mapCities = rowsOf(cityTable).map(([name, province, lng, lat, ...districts]): MapCity => ({
  name,
  province: province === '-' ? '' : province,
  center: { lng: Number(lng), lat: Number(lat) },
  districts,
}))

/** With or without its "市". */
export const cityNamed = (name = '') => mapCities.find((city) => name.includes(city.name))

const landmarks = rowsOf(landmarkTable).map(([city, name, kind, address, lng, lat, english]): Place => ({
  city: cityNamed(city)!,
  name,
  kind,
  address,
  location: { lng: Number(lng), lat: Number(lat) },
  english,
}))

export const shifted = ({ lng, lat }: MapPoint, east: number, north: number): MapPoint => ({
  lng: Number((lng + east).toFixed(6)),
  lat: Number((lat + north).toFixed(6)),
})

/** A city has a station and an airport, whether or not the table names them. */
export function landmarksOf(city: MapCity) {
  const named = landmarks.filter((place) => place.city === city)
  const usual: Place[] = [
    { kind: '火车站', name: `${city.name}站`, address: '站前路1号', east: 0.02, north: -0.015 },
    { kind: '机场', name: `${city.name}机场`, address: '空港大道', east: 0.12, north: 0.14 },
  ].map(({ east, north, ...place }) => ({ ...place, city, location: shifted(city.center, east, north) }))
  return [...named, ...usual.filter(({ kind }) => !named.some((place) => place.kind === kind))]
}

export function metresBetween(from: MapPoint, to: MapPoint) {
  const east = (to.lng - from.lng) * Math.cos((from.lat * Math.PI) / 180)
  return Math.round(Math.hypot(east, to.lat - from.lat) * 111_195)
}

/** None for a point more than 500 km from every city. */
export function cityAt(point: MapPoint) {
  const distanceOf = (city: MapCity) => metresBetween(point, city.center)
  const [nearest] = [...mapCities].sort((a, b) => distanceOf(a) - distanceOf(b))
  return distanceOf(nearest) < 500_000 ? nearest : undefined
}

/** The first district is the middle; the others lie east, north-west and south-west of it. */
export function districtAt({ center, districts }: MapCity, point: MapPoint) {
  if (metresBetween(center, point) < 2500) return districts[0]
  if (point.lng > center.lng) return districts[1]
  return point.lat > center.lat ? districts[2] : districts[3]
}

const streets = '建设 人民 中山 解放 和平 文化 迎宾 滨河 学院 长安 朝晖 青年 新华'.split(' ')

/** What stands at the street corners: kind, and the end of the name. */
const corners = [
  ['商务住宅', '大厦'],
  ['餐饮服务', '小馆'],
  ['地铁', '路地铁站'],
  ['购物服务', '购物中心'],
  ['风景名胜', '公园'],
  ['娱乐场所', '剧场'],
  ['商务住宅', '科技园'],
]

/** Degrees from one corner to the next. */
const block = 0.004

/** The made-up places at the corners up to `reach` blocks from a point: the same ones whenever they are asked for. */
export function cornersAround(city: MapCity, point: MapPoint, reach: number) {
  const steps = Array.from({ length: 2 * reach + 1 }, (_, step) => step - reach)
  return steps.flatMap((east) =>
    steps.map((north): Place => {
      const column = Math.round(point.lng / block) + east
      const row = Math.round(point.lat / block) + north
      const street = streets[(column * 5 + row) % streets.length]
      const [kind, ending] = corners[(column + row * 3) % corners.length]
      return {
        city,
        kind,
        name: street + ending,
        address: `${street}路${((column * 7 + row * 11) % 300) + 1}号`,
        location: shifted({ lng: 0, lat: 0 }, column * block, row * block),
      }
    }),
  )
}
