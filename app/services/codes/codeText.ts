/** The function that gives a code's text, or `other` for a code outside the table. */
export function codeText<Other>(texts: Record<string, string>, other: Other) {
  return (code?: string | number | null): string | Other =>
    Object.hasOwn(texts, `${code}`) ? texts[`${code}`]! : other
}
