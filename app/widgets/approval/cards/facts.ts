/** A label and what stands behind it. */
export type Fact = [label: string, text: string | number | null | undefined]

/** For a line that is left out when it has nothing to say. */
export const ifAny = (...[label, text]: Fact): Fact[] => (text ? [[label, text]] : [])
