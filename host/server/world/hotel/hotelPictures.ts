/** Sky or wall, building or bedspread, and the light in the windows. */
const palettes = [
  ['#cfe6fa', '#4a6f96', '#ffe9b0'],
  ['#fde3cf', '#a8674a', '#fff4d6'],
  ['#d9efe6', '#477f70', '#fdf2c4'],
  ['#e3e0f5', '#625d96', '#ffe6bd'],
  ['#f3ead8', '#8a7551', '#fffaf0'],
]

/**
 * Four windows to a floor, 14 units apart, in rows 15 apart. The roof rises 16 for each floor:
 * five floors start the windows at y 70, seven at 38. The lowest row then ends at 144 less the
 * number of floors, which keeps it above the door at 152.
 */
function front([sky, wall, light]: string[], floors: number) {
  const top = 150 - floors * 16
  const windows = Array.from({ length: floors * 4 }, (_, index) => {
    const place = `x="${94 + (index % 4) * 14}" y="${top + Math.floor(index / 4) * 15}"`
    // Every third window is dim, beginning with the first.
    return `<rect ${place} width="9" height="9" fill="${light}" opacity="${index % 3 ? 1 : 0.45}"/>`
  })
  return `<path fill="${sky}" d="M0 0h240v180H0z"/><circle cx="196" cy="52" r="16" fill="#fff" opacity=".7"/>
<path fill="${wall}" opacity=".3" d="M8 110h34v60H8zM48 84h34v86H48zM160 96h30v74h-30zM196 118h36v52h-36z"/>
<path fill="${wall}" d="M86 ${top - 10}h68V170H86zM0 168h240v12H0z"/>${windows.join('')}
<path fill="${light}" d="M110 152h20v16h-20z"/>`
}

/**
 * Takes the same palette as the front, so the sky colour becomes the wall and the building colour
 * the bedspread.
 */
const room = ([wall, spread, light]: string[]) => `<path fill="${wall}" d="M0 0h240v180H0z"/>
<path fill="#c9b498" d="M0 140h240v40H0z"/><path fill="#fff" opacity=".8" d="M92 30h56v34H92z"/>
<path fill="${spread}" opacity=".5" d="m96 60 16-20 12 14 8-8 12 14z"/>
<rect x="66" y="76" width="108" height="44" rx="6" fill="#8b6f52"/><rect x="60" y="108" width="120" height="44" rx="6" fill="#fff"/>
<rect x="76" y="94" width="40" height="18" rx="6" fill="#fff"/><rect x="124" y="94" width="40" height="18" rx="6" fill="#fff"/>
<path fill="${spread}" d="M60 124h120v24H60z"/><path fill="#8b6f52" d="M26 118h26v28H26zM188 118h26v28h-26zM38 106h2v12h-2zM200 106h2v12h-2z"/>
<path fill="${light}" d="m33 92h12l4 14H29zM195 92h12l4 14h-20z"/>`

/** The drawing behind a stored path such as "hotels/front/3" or "hotels/room/1". */
export function hotelPicture(path: string) {
  const [, scene, number] = path.split('/')
  // A missing or unreadable number counts as 0, and a minus sign is dropped, so the index below
  // always falls within the palettes.
  const seed = Math.abs(Number.parseInt(number, 10)) || 0
  const palette = palettes[seed % palettes.length]
  // "hotels/front/8" takes the fourth palette and 5 + 2 = 7 floors. Any scene but "front" is drawn
  // as a room.
  const drawing = scene === 'front' ? front(palette, 5 + (seed % 3)) : room(palette)
  return `<svg xmlns="http://www.w3.org/2000/svg" width="960" height="720" viewBox="0 0 240 180">${drawing}</svg>`
}
