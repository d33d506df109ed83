/** What the server and its partners show beside the pages: stored pictures, and sites that the pages open. */

const plain = (text: string) => text.replace(/[<>&]/g, (sign) => `&#${sign.charCodeAt(0)};`)

/** Stands for a stored picture and names it. */
export function picture(path: string) {
  const hue = [...path].reduce((sum, letter) => sum + letter.charCodeAt(0) * 7, 0) % 360
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 375 150" preserveAspectRatio="xMidYMid slice">
<rect width="375" height="150" fill="hsl(${hue} 55% 72%)"/><circle cx="320" cy="20" r="110" fill="#fff" opacity=".2"/>
<text x="50%" y="56%" text-anchor="middle" font-size="20" fill="#fff">${plain(path.split('/').at(-1)!)}</text></svg>`
}

/** Stands for a site outside, whose address is `outsideAddress`. */
export const site = (name: string) => `<!doctype html><meta charset="utf-8">
<meta name="viewport" content="width=device-width"><title>${plain(name)}</title>
<body style="display:grid;place-items:center;min-height:90vh;font:1rem sans-serif;color:#56616f">${plain(name)}`

export const outsideAddress = (origin: string, name: string) =>
  `${origin}/outside/?${new URLSearchParams({ name })}`

/** Stands for the page of Alipay or of a payment platform: whoever pays or gives up goes back to the pages. */
export const payPage = (order: URLSearchParams) => `<!doctype html><meta charset="utf-8">
<meta name="viewport" content="width=device-width"><title>支付</title>
<style>button { display: block; width: 100%; height: 3rem; margin: 1rem 0; font: inherit }</style>
<body style="padding:3rem 2rem;font:1rem sans-serif;text-align:center"><h1>¥${plain(order.get('amount') ?? '')}</h1>
<p>${plain(order.get('body') ?? '')}</p><button id="pay">付款</button><button id="back">取消</button>
<script>
const order = new URLSearchParams(location.search)
const back = () => location.assign(new URL(order.get('returnUrl'), location.origin))
document.getElementById('back').onclick = back
document.getElementById('pay').onclick = () =>
  fetch('/paid', { method: 'POST', body: JSON.stringify({ journeyNo: order.get('journeyNo') }) }).then(back)
</script>`
