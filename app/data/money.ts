/** Amounts in yuan. The server sends some as texts, and one that is missing counts nothing. */

/** To cents. */
export const rounded = (amount: unknown) => Number(Number(amount ?? 0).toFixed(2))

/** "860.00" */
export const withCents = (amount: unknown) => (Number(amount) || 0).toFixed(2)

/** The sum, rounded to cents. */
export function sumInCents(...amounts: unknown[]) {
  const sum = amounts.reduce<number>((total, amount) => total + (Number(amount) || 0), 0)
  return Math.round(sum * 100) / 100
}

/** The sum as "860.00". */
export const twoDecimals = (...amounts: unknown[]) => sumInCents(...amounts).toFixed(2)

/** An amount that has to be named: nothing is not 0. */
export function amountIn(field: unknown) {
  const amount = Number.parseFloat(String(field))
  return Number.isFinite(amount) ? amount : undefined
}
