// Runs before `npm start` and `npm test`, also on a fresh clone, so it needs nothing but Node.
import { execSync } from 'node:child_process'
import { readFileSync } from 'node:fs'
import { findChromium } from './chromium.js'

const root = new URL('../', import.meta.url)

/** @param {string} path */
const packagesOf = (path) => JSON.parse(readFileSync(new URL(path, root), 'utf8')).packages

function isInstalled() {
  try {
    const installed = packagesOf('node_modules/.package-lock.json')
    return Object.entries(packagesOf('package-lock.json')).every(
      ([path, { version, optional }]) => !path || optional || installed[path]?.version === version,
    )
  } catch {
    return false
  }
}

/** @param {string} command */
const run = (command) => execSync(command, { cwd: root, stdio: 'inherit' })

if (!isInstalled()) run('npm ci --no-audit --no-fund')

if (process.argv.includes('--browser') && !findChromium()) {
  try {
    process.env.DEBIAN_FRONTEND = 'noninteractive'
    run('apt-get update -qq && apt-get install -y -qq --no-install-recommends chromium')
  } catch {
    console.error('The browser tests need Chromium: install it, or name one in the setting CHROMIUM.')
    process.exit(1)
  }
}
