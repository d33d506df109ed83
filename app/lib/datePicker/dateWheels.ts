import dayjs from 'dayjs'

export type DateType = keyof typeof shownParts
type Part = keyof typeof parts
type Values = readonly number[]

interface DateWheel {
  part: Part
  label: string
  values: Values
  row: number
}

/** The values that the next part of a date may take after the `chosen` ones, so that it stays from `min` to `max`. */
const listInRange =
  (first: number, last: (chosen: Values) => number) =>
  (min: Values, max: Values, ...chosen: number[]) => {
    const isOn = (edge: Values) => chosen.every((value, i) => value === edge[i])
    const from = isOn(min) ? min[chosen.length]! : first
    const to = isOn(max) ? max[chosen.length]! : last(chosen)
    return Array.from({ length: Math.max(1, to - from + 1) }, (_, i) => from + i)
  }

const yearListInRange = listInRange(0, () => 9999)
const monthListInRange = listInRange(1, () => 12)
const dayListInRange = listInRange(1, ([year, month]) => new Date(year!, month!, 0).getDate())
const hourListInRange = listInRange(0, () => 23)
const minuteListInRange = listInRange(0, () => 59)

const parts = {
  year: { list: yearListInRange, label: '年', lead: '' },
  month: { list: monthListInRange, label: '月', lead: '-' },
  day: { list: dayListInRange, label: '日', lead: '-' },
  hour: { list: hourListInRange, label: '时', lead: ' ' },
  minutes: { list: minuteListInRange, label: '分', lead: ':' },
}

const shownParts = {
  date: ['year', 'month', 'day'],
  datetime: ['year', 'month', 'day', 'hour', 'minutes'],
  datehour: ['year', 'month', 'day', 'hour'],
  datemonth: ['year', 'month'],
  time: ['hour', 'minutes'],
} satisfies Record<string, Part[]>

/** Reads a date, or a text of any form that the picker gives; anything else is now. */
export function partsOf(moment?: string | Date): number[] {
  const isTime = typeof moment === 'string' && /^\d\d:\d\d$/.test(moment)
  const read = dayjs(isTime ? `${dayjs().format('YYYY-MM-DD')} ${moment}` : moment)
  const date = read.isValid() ? read : dayjs()
  return [date.year(), date.month() + 1, date.date(), date.hour(), date.minute()]
}

const twoDigits = (value: number) => `${value}`.padStart(2, '0')

/** The wheels of a type where they stand on `rows`, or on the parts of `bound` as long as nobody has turned them. */
export function dateWheels(
  type: DateType,
  min: Values,
  max: Values,
  bound: Values,
  rows?: Values,
): DateWheel[] {
  const shown: Part[] = shownParts[type]
  const chosen: number[] = []
  const wheels: DateWheel[] = []
  for (const [part, { list, label }] of Object.entries(parts) as [Part, (typeof parts)[Part]][]) {
    const own = bound[chosen.length]!
    if (!shown.includes(part)) {
      chosen.push(own)
      continue
    }
    const values = list(min, max, ...chosen)
    const row = rows ? Math.min(rows[wheels.length]!, values.length - 1) : Math.max(0, values.indexOf(own))
    chosen.push(values[row]!)
    wheels.push({ part, label, values, row })
  }
  return wheels
}

export function rowTexts({ part, values }: DateWheel, suffixes: Partial<Record<Part, string>>) {
  const suffix = suffixes[part]
  return values.map((value) => (suffix ? `${value}${suffix}` : twoDigits(value)))
}

/** What the wheels stand on, as `confirm` carries it. */
export function pickedDate(type: DateType, wheels: readonly DateWheel[]) {
  const selectedVal = wheels.map(({ values, row }) => twoDigits(values[row]!))
  const text = wheels
    .map(({ part }, i) => parts[part].lead + selectedVal[i])
    .join('')
    .trim()
  const selectedText = type === 'datehour' ? `${text}:00` : text
  return { selectedText, date: type === 'time' ? null : dayjs(selectedText).toDate(), selectedVal }
}
