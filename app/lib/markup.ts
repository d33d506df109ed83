import { shallowRef } from 'vue'

type Filter = (text: string) => string

const tags =
  'a b big blockquote br del div em h1 h2 h3 h4 h5 h6 hr i ins li ol p s small span strong sub sup u ul'
const anyTagButBreak = /<(?!br\s*\/?>)/i

const asText: Filter = (text) => text.replace(new RegExp(anyTagButBreak, 'gi'), '&lt;')

const filter = shallowRef<Filter>()

async function loadFilter() {
  const { default: purify } = await import('dompurify')
  filter.value = (text) =>
    purify.sanitize(text, {
      ALLOWED_TAGS: tags.split(' '),
      ALLOWED_ATTR: [],
      ADD_ATTR: (name, tag) => name === 'href' && tag === 'a',
      ALLOWED_URI_REGEXP: /^(https?:\/\/|tel:)/i,
      ALLOW_DATA_ATTR: false,
      ALLOW_ARIA_ATTR: false,
    })
}

/**
 * Markup that comes from outside, made safe for `v-html`: breaks, plain formatting without attributes, and links to http,
 * https and tel addresses stay; of everything else at most the text. The filter loads with the first text that needs it;
 * until then such a text is empty, and what reads it in a template or an effect runs again by itself.
 */
export function plainMarkup(text?: string | null): string {
  if (!text || !anyTagButBreak.test(text)) return text ?? ''
  if (!filter.value) void loadFilter().catch(() => (filter.value = asText))
  return filter.value?.(text) ?? ''
}
