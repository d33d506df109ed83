/** What the browser tells of the device, and the files that the user picks on it. */

export const isWeiXinWeb = () => navigator.userAgent.toLowerCase().includes('micromessenger')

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
