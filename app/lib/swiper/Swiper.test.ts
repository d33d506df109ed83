/*
 * Runs the swiper on fake timers and records where it scrolls, through one full round of two
 * slides and after unmounting.
 */
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { Swiper } from '.'

beforeEach(() => vi.useFakeTimers())
afterEach(() => vi.useRealTimers())

it('shows the next slide every 3 s, and the first one after the last', async () => {
  vi.spyOn(HTMLElement.prototype, 'offsetWidth', 'get').mockReturnValue(300)
  const swiper = mount(Swiper, {
    slots: { default: '<div class="swiper-slide" /><div class="swiper-slide" />' },
  })
  const wrapper = swiper.get('.swiper-wrapper')
  const places: unknown[] = []
  // Stands in for real scrolling: moves at once and notes the place, but sends no scroll event, so
  // the test triggers one itself.
  wrapper.element.scrollTo = (options) => {
    wrapper.element.scrollLeft = (options as ScrollToOptions).left!
    places.push(wrapper.element.scrollLeft)
  }
  vi.advanceTimersByTime(2999)
  expect(places).toEqual([])
  vi.advanceTimersByTime(1)
  await wrapper.trigger('scroll')
  expect(swiper.findAll('.swiper-pagination-bullet')[1].classes()).toContain(
    'swiper-pagination-bullet-active',
  )
  vi.advanceTimersByTime(3000)
  // With slides 300 pixels wide, the second is at 300 and the first at 0.
  expect(places).toEqual([300, 0])
  swiper.unmount()
  // The slide that was under way.
  wrapper.element.dispatchEvent(new Event('scroll'))
  vi.advanceTimersByTime(3000)
  expect(places).toHaveLength(2)
})
