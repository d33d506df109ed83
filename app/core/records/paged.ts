export interface PageQuery {
  /** From 1; -1 asks for all pages. */
  currentPage?: number
  numPerPage?: number
}

export interface Paged<Row> {
  resultList?: Row[]
  totalPage?: number
}

/** A page as a service gives it, with nothing missing. */
export type Page<Row> = Required<Paged<Row>>
