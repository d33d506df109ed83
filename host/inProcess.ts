export { openHost } from './testing/host'
