/** Companies whose page style is "1" have a look of their own, which `base.css` holds. */
export function showTheme(pageStyle?: string | null) {
  document.documentElement.dataset.theme = pageStyle === '1' ? 'GAT' : ''
}
