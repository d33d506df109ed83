const withinAll = (nodes: Node[]) =>
  nodes.flatMap((node) => (node instanceof Element ? [node, ...node.querySelectorAll('*')] : []))

/** Many stand beside the application. Toasts and the loading mask outlive their page by themselves. */
const sheets = 'body > :not(#app, script, .velmora_toast, .velmora-indicator)'

/** Copies what the page shows, its open sheets too. Gives what puts the copy on the screen, scrolled as the page is. */
export function takePicture(stage: Element) {
  // The copy's animations go on where the page's are.
  for (const { effect, currentTime } of document.body.getAnimations({ subtree: true })) {
    const { target } = effect as KeyframeEffect
    const delay = `${Number(effect!.getTiming().delay) - Number(currentTime)}ms`
    ;(target as HTMLElement | null)?.style.setProperty('animation-delay', delay, 'important')
  }
  const nodes = [...stage.childNodes, ...document.querySelectorAll(sheets)]
  const places = withinAll(nodes).map(({ scrollLeft, scrollTop }) => [scrollLeft, scrollTop])
  const copies = nodes.map((node) => node.cloneNode(true))

  return (screen: Element) => {
    screen.replaceChildren(...copies)
    withinAll(copies).forEach((copy, i) => {
      const [left, top] = places[i]
      if (left || top) copy.scrollTo({ left, top, behavior: 'instant' })
    })
  }
}
