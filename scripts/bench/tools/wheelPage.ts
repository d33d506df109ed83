/*
 * Mounts a bar, a button and a picker of 3,000 rows, which the button opens through the picker's
 * show method. The selection starts halfway, which leaves rows to spin to in both directions.
 */
import { createApp, h, useTemplateRef } from 'vue'
import '@/lib/base.css'
import { NavBar } from '@/lib/navBar'
import { Picker } from '@/lib/picker'

const columns = Array.from({ length: 3000 }, (_, i) => `第 ${i + 1} 行`)

createApp({
  setup() {
    const picker = useTemplateRef<{ show(): void }>('picker')
    return () => [
      h(NavBar, { title: '第 1 行' }),
      h('button', { class: 'velmora-row-value', onClick: () => picker.value!.show() }, '选择'),
      h(Picker, { ref: 'picker', columns, selectedIndex: [1500] }),
    ]
  },
}).mount(document.body.appendChild(document.createElement('div')))
