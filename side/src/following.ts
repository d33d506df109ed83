/** What the card page and the detail page share about followed flights. */
import { Dialog } from '@/lib/dialog'
import { Toast } from '@/lib/toast'

const outcomes: Partial<Record<number, 'done' | 'alreadyFollowed'>> = { 1: 'done', [-2]: 'alreadyFollowed' }

/** The shell gives a result as a text or as a number. */
export const followOutcome = (result: unknown) => outcomes[Number(result)] ?? 'failed'

export const askToUnfollow = () => Dialog.choose('亲,取消关注将不再接收此航班动态变化的即时信息')

export const tellAlreadyFollowed = () => Toast('亲，您已关注过此航班')

export const tellFailed = (deed: '关注' | '取消关注') => Toast(`亲，${deed}失败，请稍后再试`)

/** The last two arguments of `render`. Any text hides the arrows, even "false". */
export const readFlags = (showFlag: unknown, hideArrowFlag: unknown) => ({
  isAssistant: showFlag === 'false',
  hidesArrows: Boolean(hideArrowFlag),
})
