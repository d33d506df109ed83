/** What the browser tells of the device, and the files that the user picks on it. */

export const isWeiXinWeb = () => navigator.userAgent.toLowerCase().includes('micromessenger')

/** Inside WeChat the pages may run in another company's small program, which opens no outside addresses. */
export const isMiniProgram = () => isWeiXinWeb() && /miniprogram/i.test(navigator.userAgent)

/** A tablet may call itself "Macintosh". */
export function platformOfUserAgent() {
  if (navigator.userAgent.includes('Android')) return 'Android'
  return /iPhone|iPad|Macintosh/.test(navigator.userAgent) ? 'iOS' : ''
}

/** The file as a data address; the empty text when it can't be read. */
export function fileToDataUrl(file: Blob) {
  return new Promise<string>((resolve) => {
    const reader = new FileReader()
    reader.addEventListener('load', () => resolve(String(reader.result)))
    reader.addEventListener('error', () => resolve(''))
    reader.readAsDataURL(file)
  })
}
