// The linter's rules for the house of ARCHITECTURE.md. They judge the file that an import leads to, so an alias and a
// relative path are the same to them.
import { readFileSync } from 'node:fs'
import path from 'node:path'

const root = path.resolve(import.meta.dirname, '..')
const aliases = { '@/': 'app/', '@host/': 'host/' }

const ground = ['app/lib', 'app/data', 'app/settings']

/** What each room may use beside itself. The pages of each flow are a room of their own. */
const arrows = {
  'app/pages': ['app/widgets', 'app/services', 'app/core', ...ground],
  'app/widgets': ['app/services', 'app/core', ...ground],
  'app/services': ['app/core', ...ground],
  'app/core': ground,
  'app/lib': [],
  'app/data': [],
  app: [],
  side: ['app/lib', 'app/data'],
}

const fromRoot = (file) => path.relative(root, file).replaceAll(path.sep, '/')
const isIn = (folder, file) => `${file}/`.startsWith(`${folder}/`)

/** The file that an import names, from the root; nothing for a package. */
function targetOf(source, importer) {
  const name = source.split('?')[0]
  if (name.startsWith('.')) return path.posix.join(path.posix.dirname(importer), name)
  const alias = Object.keys(aliases).find((prefix) => name.startsWith(prefix))
  return alias && path.posix.join(aliases[alias], name.slice(alias.length))
}

const importsPointDown = {
  create(context) {
    const file = fromRoot(context.filename)
    const floor = Object.keys(arrows).find((folder) => isIn(folder, file))
    if (!floor) return {}
    const room = floor === 'app/pages' ? file.split('/', 3).join('/') : floor
    const allowed = [...new Set([room, ...arrows[floor]])]

    function check({ source }) {
      const name = source?.value ?? source?.quasis?.[0].value.cooked
      const target = name && targetOf(name, file)
      if (!target || allowed.some((folder) => isIn(folder, target))) return
      context.report({
        node: source,
        message: `${target} is out of reach: ${room} uses ${allowed.join(', ')}.`,
      })
    }
    return {
      ImportDeclaration: check,
      ImportExpression: check,
      ExportAllDeclaration: check,
      ExportNamedDeclaration: check,
    }
  },
}

const scopedStyles = {
  create: (context) => ({
    // The linter hands over only the script of a component.
    Program(node) {
      if (!/^<style(?![^>]*\sscoped)/m.test(readFileSync(context.filename, 'utf8'))) return
      context.report({ node, message: 'The styles of pages and widgets are scoped: write <style scoped>.' })
    },
    ImportDeclaration({ source }) {
      if (!/^\..*\.css$/.test(source.value)) return
      context.report({ node: source, message: 'Share a style sheet by <style scoped src="…">.' })
    },
  }),
}

export default {
  meta: { name: 'house' },
  rules: { 'imports-point-down': importsPointDown, 'scoped-styles': scopedStyles },
}
