/** The last three lookaheads refuse letters alone, digits alone and other characters alone. */
const password = (least: number) =>
  new RegExp(`^(?=.{${least},20}$)(?!.*[\\s\\u4e00-\\u9fa5])(?![A-Za-z]+$)(?!\\d+$)(?![^A-Za-z\\d]+$)`, 's')

const base = password(6)
const strong = password(8)

export const checkPassword = (text?: string | null) => base.test(text ?? '')

/**
 * An ASCII letter, a digit or "_" three times in a row.
 * @spare
 */
export const checkThreeRepeat = (text: string) => /(\w)\1\1/.test(text)

/**
 * Three characters in a row whose codes rise or fall by one: "abc", "321".
 * @spare
 */
export function checkThreeContinuous(text: string) {
  const steps = Array.from(text.slice(1), (_, i) => text.charCodeAt(i + 1) - text.charCodeAt(i))
  return steps.some((step, i) => Math.abs(step) === 1 && step === steps[i + 1])
}

export const checkPassword2 = (text?: string | null) =>
  !!text && strong.test(text) && !checkThreeRepeat(text) && !checkThreeContinuous(text)
