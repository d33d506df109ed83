/*
 * Draws SVG pictures from nothing but their path. Paths under logos/ and hotels/ have drawings of
 * their own; for any other, the path's parts choose the colours, an icon from the Phosphor set and
 * an optional title.
 */
import { createRequire } from 'node:module'
import { plain } from './outside.ts'
import { hotelPicture } from './world/hotel/hotelPictures.ts'

type IconSet = { icons: Record<string, { body: string } | undefined> }

/**
 * An ES module has no require of its own, so one is made to load the JSON. Node caches what it
 * requires, so later calls do not parse the file again.
 */
const iconSet = (): IconSet => createRequire(import.meta.url)('@iconify-json/ph/icons.json')

const logo = `<svg xmlns="http://www.w3.org/2000/svg" width="156" height="52" fill="#fff">
<path d="M20 8c2 12 6 16 18 18-12 2-16 6-18 18-2-12-6-16-18-18 12-2 16-6 18-18z"/>
<text x="50" y="34" font-family="sans-serif" font-size="24" font-weight="600">北辰科技</text></svg>`

/** Ground, icon and title. */
const looks: Record<string, [string, string, string]> = {
  banners: ['#3c93e8', '#fff', '#fff'],
  mall: ['#e9f3fe', '#0074e4', '#17202c'],
  dutyFree: ['#fff1e8', '#f2600c', '#17202c'],
  travel: ['#e6f6f0', '#12805c', '#17202c'],
}

/** A stored picture. The path says what is on it: look, icon and title; it fills whatever place the pages give it. */
export function picture(path: string) {
  if (path.startsWith('logos/')) return logo
  if (path.startsWith('hotels/')) return hotelPicture(path)
  // 'travel/train/春游' gives the green ground, the icon train-duotone and the title 春游. Without a
  // third part the title is undefined and no text is drawn.
  const [look, icon, title] = path.split('/')
  const [ground, accent, ink] = looks[look] ?? looks.mall
  const { icons } = iconSet()
  const words = title
    ? `<text x="16" y="34" font-size="18" font-weight="600" fill="${ink}">${plain(title)}</text>
<text x="16" y="58" font-size="12" fill="${accent}">去看看 ›</text>`
    : ''
  // The inner svg starts at the bottom right corner, and its visible overflow lets circle and icon
  // reach back into the picture at any size. An icon name that the set lacks falls back to
  // image-duotone.
  return `<svg xmlns="http://www.w3.org/2000/svg" font-family="sans-serif"><rect width="100%" height="100%" fill="${ground}"/>
<svg x="100%" y="100%" overflow="visible" color="${accent}"><circle r="110" fill="#fff" opacity=".3"/>
<g transform="translate(-84 -80) scale(.28)">${(icons[`${icon}-duotone`] ?? icons['image-duotone'])!.body}</g></svg>
${words}</svg>`
}
