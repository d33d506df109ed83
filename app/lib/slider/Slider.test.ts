/*
 * Drags the handles or presses keys, then checks the emitted values and the handles' positions in
 * percent.
 */
import { mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { Slider } from '.'

beforeEach(() => {
  // Gives the track a width of 200 pixels, so 2 pixels are one percent. `setPointerCapture` is
  // filled in only where the test DOM lacks it.
  vi.spyOn(HTMLElement.prototype, 'offsetWidth', 'get').mockReturnValue(200)
  HTMLElement.prototype.setPointerCapture ??= () => {}
})

function mountSlider(props: Record<string, unknown>) {
  // Feeds each emitted value back as the prop, so a second drag starts where the first one ended.
  const slider = mount(Slider, {
    props: { ...props, 'onUpdate:modelValue': (modelValue: unknown) => slider.setProps({ modelValue }) },
  })
  return {
    slider,
    handles: () => slider.findAll<HTMLElement>('[role=slider]').map((handle) => handle.element.style.left),
    async drag(handle: number, pixels: number) {
      const element = slider.findAll('[role=slider]')[handle]
      await element.trigger('pointerdown', { clientX: 500 })
      await element.trigger('pointermove', { clientX: 500 + pixels })
      await element.trigger('lostpointercapture')
      return slider.emitted('update:modelValue')!.at(-1)![0]
    },
  }
}

it('reports the nearest step, and the ends beyond the track', async () => {
  const { drag, handles } = mountSlider({ modelValue: 20, step: 10 })
  expect(handles()).toEqual(['20%'])
  // 29 pixels are 14.5 percent; 20 + 14.5 = 34.5, and the nearest step is 30.
  expect(await drag(0, 29)).toBe(30)
  expect(await drag(0, 999)).toBe(100)
  expect(await drag(0, -999)).toBe(0)
})

it('sorts a range by number, also when its handles have passed each other', async () => {
  const { drag, handles } = mountSlider({ modelValue: [200, 300], range: true, min: 0, max: 1000, step: 100 })
  // Sorted as text, 1000 would come before 300.
  expect(await drag(0, 999)).toEqual([300, 1000])
  // The handles keep their own places although the reported pair is sorted, so handle 1 is now the
  // lower one. Moving it by -20 pixels takes 100 from 300.
  expect(handles()).toEqual(['100%', '30%'])
  expect(await drag(1, -20)).toEqual([200, 1000])
})

it('stands at the ends without a pair, and follows a pair that the page sets', async () => {
  const { slider, handles } = mountSlider({
    modelValue: { name: '不限' },
    range: true,
    min: 200,
    max: 800,
    step: 50,
  })
  expect(handles()).toEqual(['0%', '100%'])
  await slider.setProps({ modelValue: [350, 650] })
  // (350 - 200) / 600 is 25%, and (650 - 200) / 600 is 75%.
  expect(handles()).toEqual(['25%', '75%'])
  // 100 lies below `min`, so the whole pair is set aside and both handles go to the ends.
  await slider.setProps({ modelValue: [100, 650] })
  expect(handles()).toEqual(['0%', '100%'])
})

it('moves by key', async () => {
  const { slider } = mountSlider({ modelValue: 20, step: 10 })
  await slider.get('[role=slider]').trigger('keydown', { key: 'ArrowRight' })
  await slider.get('[role=slider]').trigger('keydown', { key: 'Home' })
  expect(slider.emitted('update:modelValue')).toEqual([[30], [0]])
})
