/** Puts the text on the clipboard and tells whether that worked. Browsers allow it only right after a tap. */
export async function copyText(text: string): Promise<boolean> {
  // The command comes first: old web views and pages without a secure origin have nothing else, and it can't wait.
  if (copyByCommand(text)) return true
  try {
    await navigator.clipboard.writeText(text)
    return true
  } catch {
    return false
  }
}

function copyByCommand(text: string) {
  const focused = document.activeElement as HTMLElement | null
  const field = document.createElement('textarea')
  field.value = text
  // No keyboard comes up, and iOS neither scrolls nor zooms to it.
  field.readOnly = true
  field.style.cssText = 'position: fixed; top: 0; opacity: 0; font-size: 16px'
  document.body.append(field)
  try {
    field.select()
    field.setSelectionRange(0, text.length)
    return document.execCommand('copy')
  } catch {
    return false
  } finally {
    field.remove()
    focused?.focus({ preventScroll: true })
  }
}
