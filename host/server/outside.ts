/** The sites of the server's partners, which the pages open. */

export const plain = (text: string) => text.replace(/[<>&]/g, (sign) => `&#${sign.charCodeAt(0)};`)

/** Stands for a site outside, whose address is `outsideAddress`. */
export const site = (name: string) => `<!doctype html><html lang="zh-CN"><meta charset="utf-8">
<meta name="viewport" content="width=device-width"><title>${plain(name)}</title>
<body style="display:grid;place-items:center;min-height:90vh;font:1rem sans-serif;color:#56616f">${plain(name)}`

export const outsideAddress = (origin: string, name: string) =>
  `${origin}/outside/?${new URLSearchParams({ name })}`

/** Stands for the page of Alipay or of a payment platform: whoever pays or gives up goes back to the pages. */
export const payPage = (order: URLSearchParams) => `<!doctype html><html lang="zh-CN"><meta charset="utf-8">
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

/** Stands for Feishu's authorisation: whoever is chosen goes back to the pages with a code. */
export const feishuPage = () => `<!doctype html><html lang="zh-CN"><meta charset="utf-8">
<meta name="viewport" content="width=device-width"><title>飞书授权</title>
<style>button { display: block; width: 100%; height: 3rem; margin: 1rem 0; font: inherit }</style>
<body style="padding:3rem 2rem;font:1rem sans-serif;text-align:center"><h1>飞书授权</h1>
<button value="bound">已绑定的用户</button><button value="new">未绑定的用户</button>
<button value="lapsed">绑定已失效的用户</button>
<script>
const asked = new URLSearchParams(location.search)
for (const button of document.querySelectorAll('button')) button.onclick = () => {
  const back = new URL(asked.get('redirect_uri'))
  back.searchParams.append('code', button.value + '.' + Date.now())
  back.searchParams.append('state', asked.get('state'))
  if (back.origin === location.origin) location.replace(back)
}
</script>`
