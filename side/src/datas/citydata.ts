/** The domestic cities with an airport, in the form of a server's answer. */
import { getPinyin } from '@/data/pinyin'
import { rowsOf } from '@/data/rows'
import airports from '@/data/tables/airports.tsv?raw'

/**
 * Their order here is the order of the hot list.
 */
const hotCodes = 'BJS CAN SHA SZX CTU HGH WUH SIA CKG TAO CSX NKG XMN KMG DLC'.split(' ')

/** Names that the dictionary misreads. */
const readings: Partial<Record<string, string>> = {
  喀什: 'ka shi',
  昌都: 'chang du',
  塔什库尔干: 'ta shi ku er gan',
}

/**
 * For 哈尔滨 the syllables "ha er bin" give the spelling "haerbin" and the initials "heb". "ü"
 * becomes "v", so the spelling can be typed on a plain keyboard.
 */
function cityRow([, code, cityName]: string[]) {
  const syllables = (readings[cityName] ?? getPinyin(cityName, ' ')).replaceAll('ü', 'v').split(' ')
  return { cityName, pinYin: syllables.join(''), py: syllables.map(([initial]) => initial).join(''), code }
}

const domestic = rowsOf(airports)
  .map((row) => row.split('\t'))
  .filter((row) => row[6] === '1')
/**
 * Keeps the first row of each code. The comparison is by identity, so the rows must be the same
 * arrays that `domestic` holds.
 */
const citys = domestic.filter((row) => row === domestic.find(([, code]) => code === row[1])).map(cityRow)
/**
 * A code without a city is dropped silently, which shortens the list.
 */
const hotCity = hotCodes.flatMap((hot) => citys.filter(({ code }) => code === hot))

export const cityData = { api: '', v: '', ret: ['SUCCESS::调用成功'], data: { hotCity, citys } }
