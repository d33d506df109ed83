import { isWebAddress } from '@/data'
import { plainMarkup } from '@/lib'

const webAddress = /(https?:\/\/[-\w+&@#/%?=~|!:,.;]+[-\w+&@#/%=~|])/g

/** The text that a key of the query holds as JSON; empty when anything else stands there. */
export function readRights(json = '') {
  try {
    const text: unknown = JSON.parse(json)
    return typeof text === 'string' ? text : ''
  } catch {
    return ''
  }
}

/** Read as markup, the "&reg" of "?a=1&region=2" would turn into a sign. */
const keepAmpersands = (text: string) =>
  text.replace(webAddress, (address) => address.replace(/&(?=\w+=)/g, '&amp;'))

const linkTo = (address: string) =>
  Object.assign(document.createElement('a'), { href: address, textContent: address })

function linkAddresses(parent: Node) {
  for (const node of Array.from(parent.childNodes)) {
    if (node instanceof Text) {
      // Every second piece is an address.
      node.replaceWith(
        ...node.data.split(webAddress).map((piece, place) => (place % 2 ? linkTo(piece) : piece)),
      )
    } else if (node.nodeName !== 'A') linkAddresses(node)
  }
}

/** Safe markup in which each web address links to itself, in a new window. */
export function rightsMarkup(text: string) {
  const box = document.createElement('div')
  box.innerHTML = plainMarkup(keepAmpersands(text))
  linkAddresses(box)
  for (const link of box.querySelectorAll('a')) {
    if (isWebAddress(link.href)) Object.assign(link, { target: '_blank', rel: 'noopener noreferrer' })
  }
  return box.innerHTML
}
