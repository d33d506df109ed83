import { copyText } from '@/data'
import { Toast } from '@/lib'

/** What "复制" beside an order or ticket number does. */
export async function copyAndTell(text: string, whenFailed = '请手动复制文本', whenDone = '复制成功') {
  Toast((await copyText(text)) ? whenDone : whenFailed)
}
