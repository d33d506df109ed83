/** The parts of the purchase notice, which the server sends as running texts. */

/** The first two lines; none unless there are both. */
export function leadingLines(text = '') {
  const [title, body] = text.split('\r\n')
  return title && body ? { title, body } : undefined
}

/** When each station sells its tickets: two lines, then a table whose rows end in "|". */
export function saleTimes(bookNoticeTime = '') {
  const lines = leadingLines(bookNoticeTime)
  if (!lines) return undefined
  const [headings = [], ...rows] = bookNoticeTime
    .split('|')
    .slice(1)
    .map((row) => row.split('&'))
  return { title: lines.title, body: lines.body.split('|')[0], headings, rows: rows.slice(0, -1) }
}
