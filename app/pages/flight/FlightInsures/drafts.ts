import type { InsureProduct, InsureSegment } from '@/core/records/flight'

export type ProductChoice = InsureProduct & { selected: boolean; count: number }

/** The unconfirmed choice for a segment, while the user reads a product's terms on another page. */
export const drafts = new WeakMap<InsureSegment, ProductChoice[]>()

/** The products as the user left them for the terms, else as they were confirmed. A draft serves once. */
export function startChoice(products: InsureProduct[], segment?: InsureSegment): ProductChoice[] {
  const draft = segment && drafts.get(segment)
  if (draft) {
    drafts.delete(segment)
    return draft
  }
  return products.map((product) => {
    const chosen = segment?.insuresData.find(({ infoId }) => infoId === product.infoId)
    return { ...product, selected: Boolean(chosen), count: chosen?.count ?? 1 }
  })
}
