export interface FilterColumn<Option = { text: string; value?: string }> {
  text: string
  /** The first one is "不限". */
  children: Option[]
}

/** What the user wants of a list. Exactly one of the two orders is set. */
export interface FilterSortState<Option = { text: string; value?: string }> {
  /** The chosen options of each column, with the toggles; null without any limit. */
  options: (Option[][] & { tsFilght?: true; hideShare?: true }) | null
  /** "1" the earliest first, "2" the latest. */
  fromEarlyToLate: '1' | '2' | null
  /** "1" the cheapest first, "2" the dearest. */
  fromLowToHight: '1' | '2' | null
}

export const startState = { options: null, fromEarlyToLate: '1', fromLowToHight: null } as const
