/*
 * Checks when the list asks for another batch: on mount, after a batch, on scrolling, on becoming
 * visible and on a tap after a failure. The tests play the page's part by setting `loading`,
 * `finished` and `error`, and count the `load` calls. Positions are mocked and timers are faked,
 * so distance and delay can be checked to the exact pixel and millisecond.
 */
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { List } from '.'

let bottom: number
// Every element reports the same bottom edge, 100 pixels below the window, which still counts as
// near. The one box from `getClientRects` makes it pass for visible. The mock reads `bottom` at
// each call, so a test can move the edge later.
beforeEach(() => {
  vi.useFakeTimers()
  bottom = innerHeight + 100
  vi.spyOn(Element.prototype, 'getBoundingClientRect').mockImplementation(() => ({ bottom }) as DOMRect)
  vi.spyOn(Element.prototype, 'getClientRects').mockReturnValue([{}] as unknown as DOMRectList)
})
afterEach(() => vi.useRealTimers())

function mountList(props: Record<string, unknown> = {}) {
  const onLoad = vi.fn()
  const list = mount(List, { props: { ...props, onLoad }, attachTo: document.body })
  return { list, loads: () => onLoad.mock.calls.length }
}
/**
 * This event doesn't bubble, so a listener above the scrolled area hears it only in the capture
 * phase.
 */
const scroll = (target: Node = document) => target.dispatchEvent(new Event('scroll'))

it('loads at once, and again 20 ms after a batch that leaves the screen unfilled', async () => {
  const { list, loads } = mountList()
  expect(list.emitted()).toMatchObject({ 'update:loading': [[true]], load: [[]] })
  await list.setProps({ loading: true })
  await list.setProps({ loading: false })
  vi.advanceTimersByTime(19)
  expect(loads()).toBe(1)
  vi.advanceTimersByTime(1)
  expect(loads()).toBe(2)
  list.unmount()
})

it('asks for nothing while hidden, and for what it lacks when shown', async () => {
  let resize = () => {}
  // Keeps the callback so that the test can report a resize itself. A plain `function` is used
  // because an observer is created with `new`, which an arrow function doesn't allow.
  vi.spyOn(globalThis, 'ResizeObserver').mockImplementation(function (callback) {
    resize = callback as () => void
    return { observe() {}, unobserve() {}, disconnect() {} }
  })
  const boxes = vi.spyOn(Element.prototype, 'getClientRects').mockReturnValue([] as unknown as DOMRectList)
  const { list, loads } = mountList({ loading: true })
  await list.setProps({ loading: false })
  vi.advanceTimersByTime(20)
  expect(loads()).toBe(1)
  boxes.mockReturnValue([{}] as unknown as DOMRectList)
  resize()
  expect(loads()).toBe(2)
  list.unmount()
})

it('asks for the next batch when any scrolling brings the end near, but not the day strip', () => {
  const { list, loads } = mountList()
  const area = document.body.appendChild(document.createElement('div'))
  // At 101 pixels the end is too far away. Back at 100 it is near, so in the next step the class
  // name alone holds the load back.
  bottom += 1
  scroll(area)
  expect(loads()).toBe(1)
  bottom -= 1
  area.className = 'velmora-dateNav-content'
  scroll(area)
  expect(loads()).toBe(1)
  area.className = ''
  scroll(area)
  expect(loads()).toBe(2)
  list.unmount()
  scroll()
  expect(loads()).toBe(2)
})

it.each([{ loading: true }, { finished: true }, { error: true }])(
  'asks for nothing on scrolling while %o',
  (props) => {
    const { list, loads } = mountList(props)
    // Mounting may load by itself, depending on the props, so only the difference made by
    // scrolling is compared.
    const before = loads()
    scroll()
    expect(loads()).toBe(before)
    list.unmount()
  },
)

it('asks nothing on mount when finished, and hides an empty end text', () => {
  const { list } = mountList({ finished: true, finishedText: '' })
  expect(list.emitted()).toEqual({})
  expect(list.find('.velmora-list_bottom').exists()).toBe(false)
  list.unmount()
})

it('loads again at a tap on the failure', async () => {
  const { list, loads } = mountList({ error: true })
  await list.get('.velmora-list_bottom').trigger('click')
  expect(list.emitted('update:error')).toEqual([[false]])
  expect(loads()).toBe(2)
  list.unmount()
})
