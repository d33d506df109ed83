/** Pulling the list past its top for the earlier page and past its bottom for the later one, with the tip at each end. */
import { reactive } from 'vue'

export type Direction = 'previous' | 'next'

const texts = {
  upText: '下拉查看当天更多历史航班',
  releaseText: '松开查看当天更多历史航班',
  loading: '正在载入...',
  loadingMore: '加载更多...',
  allBack: '亲，只有这么多了',
}

/** Pixels past the list's end. */
const showsTopAt = 10
const armsTopAt = 55
const loadsBottomAt = 5

const topAtRest = { isShown: false, phase: 'pull' as 'pull' | 'armed' | 'loading', text: texts.upText }
const bottomAtRest = { isShown: false, isLoading: false, text: texts.loadingMore }

export function createPaging(
  startPage: number,
  pageCount: number,
  askFor: (page: number, direction: Direction) => void,
) {
  const top = reactive({ ...topAtRest })
  const bottom = reactive({ ...bottomAtRest })
  let firstPage = startPage
  let lastPage = startPage
  /** One page at a time: answers that overtook each other would mix up the day. */
  let isWaiting = false

  function ask(page: number, direction: Direction) {
    isWaiting = true
    askFor(page, direction)
  }

  function getPrevPage() {
    Object.assign(top, { phase: 'loading', text: texts.loading })
    if (firstPage > 1) return ask(--firstPage, 'previous')
    setTimeout(() => {
      Object.assign(top, topAtRest)
      if (!isWaiting) Object.assign(bottom, bottomAtRest)
    }, 300)
  }

  function getNextPage() {
    if (lastPage < pageCount) ask(++lastPage, 'next')
    else Object.assign(bottom, { isLoading: false, text: texts.allBack })
  }

  return {
    top,
    bottom,

    /** `offset` is positive past the top, negative past the bottom. An armed tip stays so until the release. */
    pull(offset: number) {
      if (isWaiting || top.phase === 'loading') return
      if (offset > showsTopAt) Object.assign(top, { isShown: true, text: texts.upText })
      if (offset > armsTopAt) Object.assign(top, { phase: 'armed', text: texts.releaseText })
      if (offset < -loadsBottomAt) Object.assign(bottom, { isShown: true, isLoading: true })
    },

    release() {
      if (isWaiting) return
      if (top.phase === 'armed') getPrevPage()
      else if (bottom.isLoading) getNextPage()
    },

    /** The latest page says how many there are. */
    arrived(direction: Direction, count: number) {
      isWaiting = false
      pageCount = count
      if (direction === 'previous') Object.assign(top, topAtRest)
      else Object.assign(bottom, { isShown: false, isLoading: false })
    },
  }
}

export type Paging = ReturnType<typeof createPaging>
