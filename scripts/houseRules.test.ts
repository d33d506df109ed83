/*
 * Loads the text of the Vue components in three folders and lists those with no script whose style
 * tag, at a line's start, lacks `scoped`.
 */
import { expect, it } from 'vitest'

const components = import.meta.glob<string>('../app/{pages,widgets,core}/**/*.vue', {
  query: '?raw',
  import: 'default',
  eager: true,
})

it('finds scoped styles also in the components without a script, which the linter skips', () => {
  const scriptless = Object.entries(components).filter(([, text]) => !text.includes('<script'))
  const unscoped = scriptless.filter(([, text]) => /^<style(?![^>]*\sscoped)/m.test(text))
  expect(unscoped.map(([file]) => file)).toEqual([])
})
