/** Runs the measurements of this folder, or only those named: npm run bench -- start */
const measurements = import.meta.glob<{ default: () => unknown }>(['./*.ts', '!./index.ts'])
const wanted = process.argv.slice(3)

for (const [file, load] of Object.entries(measurements)) {
  const name = file.slice(2, -3)
  if (wanted.length && !wanted.includes(name)) continue
  console.log(`\n${name}`)
  const { default: measure } = await load()
  await measure()
}
