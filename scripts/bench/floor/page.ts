/*
 * Draws one word in a paragraph, without template, style or state.
 */
import { h } from 'vue'

export default { render: () => h('p', '空') }
