/** The domestic cities with an airport, in the form of a server's answer. */
import { rowsOf } from '@/data/rows'
import airports from '@/data/tables/airports.tsv?raw'
import hotelCities from '@/data/tables/hotel-cities.txt?raw'

const hotCodes = 'BJS CAN SHA SZX CTU HGH WUH SIA CKG TAO CSX NKG XMN KMG DLC'.split(' ')

/** The English name of a city isn't always its pinyin, as in Harbin. */
const pinyins = new Map(
  rowsOf(hotelCities)
    .map((row) => row.split('|'))
    .filter(([, , , parent]) => parent === 'null')
    .map(([name, , pinyin]) => [name, pinyin]),
)

const syllable = '((?:[zcs]h|[^aeiouv])?[aeiouv]{1,3}(?:ng|n|r)??)'

/** Cuts the pinyin into one syllable for each character. 安 is told apart, or "yanan" would be "ya nan". */
function initials(name: string, pinYin: string) {
  const pattern = [...name].map((character) => (character === '安' ? '(an)' : syllable)).join('')
  const syllables = new RegExp(`^${pattern}$`).exec(pinYin)?.slice(1) ?? [pinYin]
  return syllables.map((text) => text[0]).join('')
}

function cityRow([, code, cityName, englishName]: string[]) {
  const pinYin = (pinyins.get(cityName) ?? englishName).toLowerCase().replace(/[^a-z]/g, '')
  return { cityName, pinYin, py: initials(cityName, pinYin), code }
}

const domestic = rowsOf(airports)
  .map((row) => row.split('\t'))
  .filter((row) => row[6] === '1')
const citys = domestic.filter((row) => row === domestic.find(([, code]) => code === row[1])).map(cityRow)
const hotCity = hotCodes.flatMap((hot) => citys.filter(({ code }) => code === hot))

export const cityData = { api: '', v: '', ret: ['SUCCESS::调用成功'], data: { hotCity, citys } }
