// Makes the icon font and its style sheet from app/lib/icons/glyphs.json, whose rows read
// "class": "CODE drawing", the drawing being a name of the icon set. A new glyph takes the next free code point.
import { readFile, writeFile } from 'node:fs/promises'
import svg2ttf from 'svg2ttf'
import svgpath from 'svgpath'
import ttf2woff from 'ttf2woff'
import { compress } from 'wawoff2'

const folder = new URL('../app/lib/icons/', import.meta.url)
const readJson = async (url) => JSON.parse(await readFile(url, 'utf8'))
const { icons } = await readJson(new URL(import.meta.resolve('@iconify-json/ph/icons.json')))
const glyphs = Object.entries(await readJson(new URL('glyphs.json', folder))).map(([name, row]) => [
  name,
  ...row.split(' '),
])

// The set draws on a square of 256 with y downwards; a font's y grows upwards from its base line.
const size = 1024
const descent = size / 8
function drawingPath(drawing) {
  if (!icons[drawing]) throw new Error(`The icon set has no "${drawing}"`)
  const [, path] = icons[drawing].body.match(/ d="([^"]+)"/)
  return svgpath(path)
    .scale(size / 256, -size / 256)
    .translate(0, size - descent)
}

// Two classes may share a code point.
const drawingOf = new Map(glyphs.map(([, code, drawing]) => [code, drawing]))
const svgFont = `<svg><defs><font horiz-adv-x="${size}">
<font-face font-family="iconfont" units-per-em="${size}" ascent="${size - descent}" descent="${-descent}" />
${[...drawingOf].map(([code, drawing]) => `<glyph glyph-name="${drawing}" unicode="&#x${code};" d="${drawingPath(drawing)}" />`).join('\n')}
</font></defs></svg>`

const ttf = svg2ttf(svgFont, { ts: 0 }).buffer
await writeFile(new URL('iconfont.ttf', folder), ttf)
await writeFile(new URL('iconfont.woff', folder), ttf2woff(ttf))
await writeFile(new URL('iconfont.woff2', folder), await compress(ttf))

await writeFile(
  new URL('icons.css', folder),
  `/* Made by scripts/icons.js from glyphs.json. */
@import './marks.css';
@font-face {
  font-family: 'iconfont';
  src:
    url('./iconfont.woff2') format('woff2'),
    url('./iconfont.woff') format('woff'),
    url('./iconfont.ttf') format('truetype');
}
.iconfont {
  font-family: 'iconfont' !important;
  font-size: 1rem;
  font-style: normal;
  line-height: 1;
  text-align: center;
  -webkit-font-smoothing: antialiased;
  -moz-osx-font-smoothing: grayscale;
}
${glyphs.map(([name, code]) => `.${name}::before {\n  content: '\\${code.toLowerCase()}';\n}\n`).join('')}`,
)
