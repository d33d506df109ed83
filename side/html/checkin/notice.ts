import { reactive } from 'vue'
import { startPage } from '../../page'
import CheckinNotice from './CheckinNotice.vue'

interface Notice {
  text: string
  onTap(): void
  /** What the shell's first call puts into the link. */
  linkFor(given: string): string
}

/** Shows the notice. The shell's first `loaddata` rewrites the link, its second loads the page anew. */
export function startNotice({ text, onTap, linkFor }: Notice) {
  const link = reactive({ text: '点击查看支持手机值机的航空公司与机场' })
  let counter = 0

  function loaddata(given: string) {
    alert(String(counter))
    if (counter === 1) return location.reload()
    link.text = linkFor(given)
    counter = 1
  }

  startPage(CheckinNotice, { text, link, onTap }, { loaddata })
}
