import { settings } from '@/settings'

/** Flags such as `isPayPwd` are shorter than any secret. */
const secret = /("\w*(?:pwd|password|secret|token)"\s*:\s*")(?:[^"\\]|\\.){4,}"/gi

const asText = (record: unknown) => (typeof record === 'string' ? record : (JSON.stringify(record) ?? ''))

/** Whole records go to the console only in a build for testers, and there without passwords and tokens. */
export const forTesters = (...records: unknown[]) =>
  settings.isExam ? records.map((record) => asText(record).replace(secret, '$1***"')) : []
