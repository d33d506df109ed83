/** The hotel brands by class. A name may stand in two classes, under two codes. */
const table = {
  快捷连锁: `7天/7T 布丁/BD 戴斯/DS 格林豪泰/GLHT 海友/HY85 汉庭/HT 华驿酒店/HY1 锦江之星/JJZX 桔子/JZ 莫泰/MT
    如家/RJSL 尚客优/SKY 速8/S8 维也纳/WYN3H 欣燕都连锁/XYD 驿居/YJ1`,
  中端连锁: `锦江之星品尚/JJZXPS 桔子精选/JZJX 凯莱/KL 全季/QJ7 如家/RJJX 维也纳/WYN 星程/XC 宜必思/YBSSP 智尚/ZS1
    智选假日/ZXJR`,
  高端连锁: `豪生/HS 假日/JR13 建国/SLJG 金陵/JLLS 锦江/JJ 凯宾斯基/KBSJ 丽思卡尔顿/LSKED 马哥孛罗/MGBL 美居/MJ 美爵/MJ2
    诺富特/NFT 日航/RH 世纪金源/SJJY 四季/SJ 万达嘉华/WDJH 万达文华/WDWH 万豪/WH 万丽/WL 万怡/WY13 威斯汀/WST 维景/WJ
    希尔顿/XED 喜来登/XLD 香格里拉/XGLL 新世界/XSJ2 亚朵/YDJD 洲际/ZJ 柏悦/BY3 铂尔曼/BEM 福朋/FPXLD 华美达/HMD
    皇冠假日/HGJR 君悦/JY 开元名都/KYMD 凯悦酒店/KY`,
}

/** One class of brands in the filter, with what the user has marked in it. */
export interface BrandList {
  title: string
  brands: { name: string; code: string }[]
  /** The codes of single brands, or "all" alone for the whole list. */
  marked: string[]
  showsAll: boolean
}

const wholeList = 'all'

/** The lists with these codes, joined by "#", marked. */
export const brandLists = (codes = ''): BrandList[] =>
  Object.entries(table).map(([title, entries]) => {
    const brands = entries.split(/\s+/).map((entry) => {
      const [name, code] = entry.split('/')
      return { name, code }
    })
    const marked = codes.split('#').filter((code) => brands.some((brand) => brand.code === code))
    return { title, brands, marked, showsAll: false }
  })

export function shownEntries({ title, brands, showsAll }: BrandList) {
  const entries = [{ name: `全部${title}`, code: wholeList }, ...brands]
  return showsAll ? entries : entries.slice(0, 6)
}

export function toggleBrand(list: BrandList, code: string) {
  const others =
    code === wholeList ? [] : list.marked.filter((other) => other !== code && other !== wholeList)
  list.marked = list.marked.includes(code) ? others : [...others, code]
}

/** The marked brands in the order of the lists, joined by "#". */
export const markedCodes = (lists: BrandList[]) =>
  lists
    .flatMap(({ brands, marked }) =>
      brands.filter(({ code }) => marked.includes(code) || marked.includes(wholeList)),
    )
    .map(({ code }) => code)
    .join('#')
