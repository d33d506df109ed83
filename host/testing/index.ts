export { host, openPage, openWidget, outside, reload, settle, startApp, wait } from './app'
export * from './pictures'
export * from './records'
export * from './user'
