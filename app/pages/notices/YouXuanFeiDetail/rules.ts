function entriesOf(rules: unknown): unknown[] {
  if (Array.isArray(rules)) return rules
  return rules && typeof rules === 'string' ? rules.split('<br/>') : []
}

/** An entry reads "heading#rule", or is the rule alone. */
function ruleOf(entry: unknown) {
  const [whole, rule = whole] = String(entry ?? '').split('#')
  return rule
}

/** The rules of a cabin product, given as a list or as one text, each with a blank line after it. */
export const ruleText = (rules: unknown) =>
  entriesOf(rules)
    .map((entry) => `${ruleOf(entry)}<br/><br/>`)
    .join('')
