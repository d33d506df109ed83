/** What a user can see of the document, and how he names it. */

const controlSelector = `button, a[href], summary, input, textarea, select, [role=button], [role=link], [role=tab],
  [role=checkbox], [role=radio], [role=switch], [role=option], [role=menuitem]`

/** Which of several things with the same name is meant; without it, the first. */
export interface Which {
  /** From 0; -1 is the last. */
  nth?: number
  /** A text of the same row or card. */
  near?: string
}

const tidy = (text?: string | null) => (text ?? '').replace(/\s+/g, ' ').trim()

/** The picture of a page that has gone counts as hidden too. */
const isHidden = (element: Element) =>
  element.matches('.stage.picture') ||
  element.hasAttribute('hidden') ||
  (element as HTMLElement).style?.display === 'none' ||
  /-leave-active\b/.test(element.getAttribute('class') ?? '')

const isShown = (element: Element | null): boolean =>
  !element || (!isHidden(element) && isShown(element.parentElement))

export const shown = (selector: string, root: Element = document.body) =>
  [...root.querySelectorAll<HTMLElement>(selector)].filter(isShown)

function rawText(node: Node): string {
  if (node.nodeType === Node.TEXT_NODE) return node.textContent ?? ''
  if (node.nodeType !== Node.ELEMENT_NODE || isHidden(node as Element)) return ''
  return [...node.childNodes].map(rawText).join('')
}

export const textOf = (element?: Element | null) => (element ? tidy(rawText(element)) : '')

/** What a control is called: its label, else its text; a field also by its placeholder. */
export function namesOf(control: Element) {
  const labelIds = control.getAttribute('aria-labelledby')?.split(' ') ?? []
  const labels = [...((control as HTMLInputElement).labels ?? [])]
  return [
    labelIds.map((id) => textOf(document.getElementById(id))).join(' '),
    control.getAttribute('aria-label'),
    ...labels.map(textOf),
    control.getAttribute('placeholder'),
    textOf(control),
  ]
    .map(tidy)
    .filter(Boolean)
}

const topOf = (layers: HTMLElement[]) =>
  layers.sort((one, other) => Number(one.style.zIndex) - Number(other.style.zIndex)).at(-1)

export const topDialog = () => topOf(shown('.velmora-dialog'))
export const topSheet = () => topOf(shown('[role=dialog]:not(.velmora-dialog)'))

/** Nothing behind a dialog can be reached; a sheet goes before the page. */
export function reach(): HTMLElement[] {
  const [dialog, sheet] = [topDialog(), topSheet()]
  if (dialog) return [dialog]
  return sheet ? [sheet, document.body] : [document.body]
}

/** How many levels above an element a text stands. */
function distance(element: Element | null, text: string): number {
  if (!element) return Infinity
  return textOf(element).includes(text) ? 0 : 1 + distance(element.parentElement, text)
}

function pick(found: HTMLElement[], { nth = 0, near }: Which) {
  if (!near) return found.at(nth)
  const distances = found.map((element) => distance(element, near))
  const least = Math.min(...distances)
  return found.filter((_, index) => least < Infinity && distances[index] === least).at(nth)
}

const innermost = (elements: HTMLElement[]) =>
  elements.filter((element) => !elements.some((other) => other !== element && element.contains(other)))

/** The whole name goes before its beginning, and that before any part of it. */
function named(elements: HTMLElement[], name: string | RegExp) {
  const fits: ((text: string) => boolean)[] =
    typeof name === 'string'
      ? [(text) => text === name, (text) => text.startsWith(name), (text) => text.includes(name)]
      : [(text) => name.test(text)]
  const names = elements.map(namesOf)
  return fits.map((fit) => innermost(elements.filter((_, index) => names[index].some(fit))))
}

function search(name: string | RegExp, which: Which, candidates: (root: HTMLElement) => HTMLElement[][]) {
  for (const root of reach()) {
    const found = pick(candidates(root).find((elements) => elements.length) ?? [], which)
    if (found) return found
  }
  const [top] = reach()
  const offered = shown(controlSelector, top).map((control) => namesOf(control)[0])
  throw new Error(`Nothing is called "${name}".\nOn top: ${textOf(top)}\nControls: ${offered.join(' | ')}`)
}

/** The control of that name, else the plain text, since a tap on it reaches the row around it. */
export const findControl = (name: string | RegExp, which: Which = {}) =>
  search(name, which, (root) => {
    const controls = named(shown(controlSelector, root), name)
    if (controls.some((found) => found.length)) return controls
    return named(shown('*', root), name)
  })

export const findField = (label: string | RegExp, which: Which = {}) =>
  search(label, which, (root) => named(shown('input, textarea, select', root), label)) as HTMLInputElement
