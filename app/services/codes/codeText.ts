/** The function that gives a code's text, or `other` for a code outside the table. */
export function codeText<Other, Text = string>(texts: Record<string, Text>, other: Other) {
  return (code?: string | number | null): Text | Other =>
    Object.hasOwn(texts, `${code}`) ? texts[`${code}`]! : other
}
