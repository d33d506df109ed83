import { leaveTo, useLoginStore } from '@/core'
import { WMgetAppTicket, XFTgetAppTicket, type Advertisement } from '@/services/home'
import { settings } from '@/settings'

const tiles: Record<string, 'left' | 'rightTop' | 'rightBottom'> = {
  1: 'rightTop',
  2: 'rightBottom',
  3: 'left',
}
const sections: Record<string, 'dutyFree' | 'travel'> = { 1: 'dutyFree', 5: 'travel' }

export const isAllowed = ({ additionalInfo }: Advertisement) => additionalInfo?.hasPermission !== '0'

/** Puts each offer in its place; of several for one tile the last stays. */
export function arrangeOffers(list: Advertisement[]) {
  const places = {
    banner: [] as Advertisement[],
    tiles: {} as { [Tile in (typeof tiles)[string]]?: Advertisement },
    dutyFree: [] as Advertisement[],
    travel: [] as Advertisement[],
  }
  for (const offer of list) {
    const { type = '', belongTo = '', additionalInfo } = offer
    if (type === '0') places.banner.push(offer)
    else if (tiles[type]) places.tiles[tiles[type]] = offer
    else if (type === '5' && sections[belongTo] && additionalInfo?.hasPermission === '1')
      places[sections[belongTo]].push(offer)
  }
  return places
}

/** Opens a mall's offer with the user signed in there. */
export async function openMall({ mallSupplier, redirectURL }: Advertisement) {
  const openId = useLoginStore().wx_authInfo?.openId
  if (mallSupplier === '1') {
    await leaveTo(await XFTgetAppTicket({ channelSource: openId ? '1' : '3', returl: redirectURL, openId }))
  } else if (redirectURL) {
    const ticket = encodeURIComponent(await WMgetAppTicket())
    const joint = redirectURL.includes('?') ? '&' : '?'
    await leaveTo(`${redirectURL}${joint}appTicket=${ticket}&appClientId=${settings.mallClientId}`)
  }
}
