import { readdirSync, readFileSync } from 'node:fs'
import { expect, it } from 'vitest'

const sheets = ['app', 'side']
  .flatMap((room) =>
    readdirSync(room, { recursive: true, encoding: 'utf8' }).map((file) => `${room}/${file}`),
  )
  .filter((file) => /\.(css|vue|html)$/.test(file))
  .map((file) => {
    const text = readFileSync(file, 'utf8')
    return { file, css: file.endsWith('.css') ? text : (/<style[^]*/.exec(text)?.[0] ?? '') }
  })

/** A declaration with such a value, unless one of the same property stands right before it. */
const withoutFallback = (value: string) =>
  new RegExp(`^ +([\\w-]+):(?<!\\1: [^;]*;\\s*\\1:)[^;{]*${value}`, 'm')

// The build can't rewrite these. What only refines, as `text-wrap` and `overscroll-behavior` do, may stay.
it.each([
  [':has()', /:has\(/],
  [':nth-child(… of …)', /:nth-[\w-]+\([^)]* of /],
  ['translate, rotate and scale as properties', /[\s{;](translate|rotate|scale):/],
  ['container queries and layers', /@(container|layer|scope)\b|\dcq[whib]\b/],
  ['subgrid, color-mix() and the unit lh', /\bsubgrid\b|color-mix\(|\dr?lh\b/],
  ['overflow: clip', /overflow(-[xy])?: clip/],
  ['dvh and its like without a fallback', withoutFallback('\\d[dsl]v[hw]')],
  ['a remembered intrinsic size without a fallback', withoutFallback('(?<=contain-intrinsic-\\w+: )auto')],
])('no style uses what the oldest web views lack: %s', (_, lacking) => {
  expect(sheets.filter(({ css }) => lacking.test(css)).map(({ file }) => file)).toEqual([])
})
