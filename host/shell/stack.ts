import { computed, shallowReactive, shallowRef } from 'vue'
import type { ApprovalForm } from '../../app/core/records/booking'
import type { IntlPassenger } from '../../app/core/records/intlPassenger'
import type { JourneyRow } from '../../app/core/records/journey'

/** "pages" is the web view of the pages; the others are the shell's own. */
export type Screen =
  | { name: 'home' | 'pages' | 'signedOut' }
  /** A flight abroad, which the shell books itself. The pages edit its passenger and choose its approval form. */
  | { name: 'booking'; passenger: IntlPassenger; approvalForm?: ApprovalForm }
  | { name: 'orders'; journeys: JourneyRow[] }
  | { name: 'ordered'; journeyNo: string }
  | { name: 'alipay'; order: string }
  /** The order or form from which a real shell would now book a flight on its own pages. */
  | { name: 'handed'; title: string; records: unknown }
  | { name: 'side'; address: string; view: number }

interface Phone {
  /** The lowest first. A screen lies there once. */
  stack: Screen[]
  /** Until the slide has ended: the screen that was on top, and where the slide leads. */
  last?: Screen
  way?: 'forth' | 'back'
}

/** How long a phone takes to change screens, in milliseconds. */
export const slideTime = 300

export const phone = shallowRef<Phone>({ stack: [] })

let slide: ReturnType<typeof setTimeout> | undefined

/** Gives the phone another stack. On the way forth its top slides over the last one, on the way back the last one slides away. */
export function show(stack: Screen[], way: Phone['way'] = 'forth') {
  const last = phone.value.stack.at(-1)
  if (last?.name === stack.at(-1)?.name) return void (phone.value = { ...phone.value, stack })
  clearTimeout(slide)
  phone.value = { stack, last, way }
  slide = setTimeout(() => (phone.value = { stack: phone.value.stack }), slideTime)
}

const without = (name: Screen['name']) => phone.value.stack.filter((screen) => screen.name !== name)

/** The screen on top. A new one is laid over the others; one that lies among them comes up. */
export const top = computed<Screen>({
  get: () => phone.value.stack.at(-1)!,
  set: (screen) => show([...without(screen.name), shallowReactive(screen)]),
})

/** Takes it away, also from below another; a second time does nothing. The last one stays. */
export function takeAway(name: Screen['name']) {
  const others = without(name)
  if (others.length) show(others, 'back')
}

/** During a slide two screens are seen. */
export const isSeen = (name: Screen['name']) => [top.value.name, phone.value.last?.name].includes(name)
