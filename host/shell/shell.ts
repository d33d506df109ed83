import { markRaw, reactive } from 'vue'
import { serviceUrls } from '../../app/core/request/operations'
import { localStore } from '../../app/data/localStore'
import { createMapApi, deviceAt } from '../map'
import { company } from '../server/world/company'
import type { Person } from '../server/world/people'
import { callPages, clientNames, deliver, installShell, type Client, type ShellCall } from './channels'

type Screen =
  | { name: 'home' | 'pages' | 'signedOut' }
  | { name: 'ordered'; journeyNo: string }
  | { name: 'alipay'; order: string }
  | { name: 'side'; address: string; view: number }

export interface LoggedCall {
  id: number
  /** "out" leaves the pages, "in" comes to them. */
  way: 'out' | 'in'
  name: string
  details: unknown
}

const query = new URLSearchParams(location.search)
/** An address of the pages that stands in place of a flow. */
const path = query.get('path')
/** The query before its "#". */
const search = query.get('search')

const firstUser = 'zhangwei'

/** The stand-in for a native shell. The address keeps the choices, so that a reload or a link brings them back. */
export const shell = reactive({
  client: (query.get('client') ?? 'ios') as Client,
  user: query.get('user') ?? firstUser,
  screen: { name: 'home' } as Screen,
  notice: '',
  /** The order or form from which a real shell would now book a flight on its own pages. */
  handed: undefined as { title: string; records: unknown } | undefined,
  calls: [] as LoggedCall[],
  /** A new number is a new web view, which opens the entry page with `place` behind it. */
  view: { number: 0, place: (search ? `?${search}` : '') + (path ? `#${path}` : '') },
})

const session = crypto.randomUUID()
let pages: Window | undefined
let ready = false
let waiting: [entry: string, argument?: unknown] | undefined
let lastId = 0
let lastHandOver = 0
/** The page that the pages were opened at; none in a new web view. */
let address = ''

const entryOfAddress = query.get('entry')
if (entryOfAddress) open(entryOfAddress, readArgument(query.get('argument') ?? ''))
else if (path) shell.screen = { name: 'pages' }

/** An argument as a person types it: a record in JSON, a plain text, or nothing. */
export function readArgument(text: string) {
  return text.startsWith('{') ? JSON.parse(text) : text || undefined
}

/** Only a browser has a sign-in to show to nobody; a shell's own is left out. */
export function chooseClient(client: Client) {
  shell.client = client
  if (client !== 'browser') shell.user ||= firstUser
  beginAnew()
  openWebView(shell.user ? '' : '#/login')
}

/** Another user gets the web view of the last one. Nobody gets a browser that has never been signed in. */
export async function chooseUser(user: string) {
  shell.user = user
  if (user) return signInAgain()
  await Promise.all([fetch('/signOut', { method: 'POST' }), localStore.clear()])
  chooseClient('browser')
}

export async function signInAgain() {
  beginAnew()
  // The pages drop what the last user saw, and a browser has no screen of its own to show instead.
  address = ''
  await start()
}

function beginAnew() {
  history.replaceState(null, '', `?${new URLSearchParams({ client: shell.client, user: shell.user })}`)
  shell.handed = undefined
  waiting = undefined
  home()
}

function openWebView(place: string) {
  awaitPages()
  shell.view = { number: shell.view.number + 1, place }
}

export function reload() {
  awaitPages()
  pages!.location.reload()
}

/** What was about to be handed over is not for the pages that come now. */
function awaitPages() {
  ready = false
  lastHandOver++
}

/** A browser has no screens of its own to lay over the pages. */
export const showsOwnScreen = () =>
  shell.client !== 'browser' && (Boolean(shell.handed) || !['pages', 'side'].includes(shell.screen.name))

export function pressBackKey() {
  if (shell.handed) shell.handed = undefined
  else if (shell.screen.name === 'side' || shell.screen.name === 'ordered') home()
  else if (!showsOwnScreen()) enter('goBack')
}

/** Opens a flow of the pages, at once or when they are there. */
export function open(entry: string, argument?: unknown) {
  shell.screen = { name: 'pages' }
  if (ready) void enterFlow(entry, argument)
  else waiting = [entry, argument]
}

/**
 * Before a train change the shell hands over the ticket: the first train of the journey that the argument names. Before
 * the passenger form it hands over the user, with his passport if he has one; the argument is the language.
 */
async function enterFlow(entry: string, argument?: unknown) {
  if (entry === 'ALERTTRAIN') {
    const journey = (await ask(serviceUrls.queryJourneyByNo, { requestObject: argument }))?.responseObject
    const ticket = journey?.trainItemVOList?.[0]
    if (ticket) enter('setChangeTrainInfo', ticket, { reason: '行程变更', mobile: journey.contactTel })
  }
  if (entry === 'INTER-BOOK-MODIFY-PSG') {
    const person: Person | undefined = (await ask(serviceUrls.queryParInfo, {}))?.responseObject
    const passport = person?.certCardVOAPPs.find(({ type }) => type === '2')
    const chosen = shell.client === 'ios' ? 'prefCertCard' : 'certCardVOAPP'
    enter('setInterBookModifyPsgInfo', { ...person, [chosen]: passport, language: argument })
  }
  enter('routeType', entry, argument)
}

/** Opens an address of the pages that no flow leads to. The one that is there already is loaded again. */
export function openAddress(to: string) {
  shell.screen = { name: 'pages' }
  const before = pages!.location.href
  pages!.location.hash = to
  if (pages!.location.href === before) reload()
}

/** Only the classic detail shows cars and coaches; it hands a single product on to the other. */
export function showOrder(journeyNo: string) {
  shell.screen = { name: 'pages' }
  enter('goToOrderDetailWithNo', journeyNo)
}

export function enter(entry: string, ...args: unknown[]) {
  const given = args.filter((arg) => arg !== undefined)
  log('in', entry, given)
  callPages(pages!, shell.client, entry, ...given)
}

export function log(way: LoggedCall['way'], name: string, details: unknown) {
  shell.calls.unshift(markRaw({ id: ++lastId, way, name, details }))
  shell.calls.splice(200)
}

/** The entry pages call it before any script of their own runs. */
function welcome(view: Window) {
  pages = view
  address = view.location.hash
  view.AMap = createMapApi()
  installShell(view, shell.client, (call) => receive(view, call))
  // Nobody tells a browser that the pages are there.
  if (shell.client === 'browser') view.addEventListener('load', () => void start())
}

/** The web view stays as it is, behind the shell's own screen. */
export function home() {
  shell.screen = { name: 'home' }
}

const signOut = () => (shell.screen = { name: 'signedOut' })
const ordered = (journeyNo: unknown) => (shell.screen = { name: 'ordered', journeyNo: String(journeyNo) })

const readJson = (value: unknown) => (typeof value === 'string' ? JSON.parse(value) : value)

function takeTravelOrder(order: unknown) {
  shell.handed = { title: '从出差单预订', records: readJson(order) }
}

/** On iOS the two texts come in one record. */
function takeApprovalForm(first: string | { approvel: string; psgList: string }, second?: string) {
  const { approvel, psgList } = typeof first === 'string' ? { approvel: first, psgList: second } : first
  shell.handed = {
    title: '从审批单预订',
    records: { approvel: readJson(approvel), psgList: readJson(psgList) },
  }
}

/** What the shell does on a call, by the names of all platforms. It only mentions any other. */
const deeds: Record<string, (...args: never[]) => unknown> = {
  trigger: start,
  loadPage: start,
  nativeMethod: (deed: number) => [home, home, signOut][deed](),
  backHome: home,
  hybridBack: home,
  timeOut: signOut,
  pushtoLoginOut: signOut,
  pushtoCancelPrivacyPolicy: signOut,
  pushtoModifyPwd: signOut,
  pushToOrderFinish: ordered,
  toOrderFinish: ordered,
  pushToNewOrderDetail: (order: string | { journeyNo: string }) =>
    showOrder(typeof order === 'object' ? order.journeyNo : order),
  approverBook: takeTravelOrder,
  approvelOrderBook: takeApprovalForm,
  callAliPayForApp: (order: string) => (shell.screen = { name: 'alipay', order }),
  getLocation: () => enter('setLocation', { state: '1', longitude: deviceAt.lng, latitude: deviceAt.lat }),
}

function receive(view: Window, { name, args }: ShellCall) {
  if (name === 'hybridHttp') return void passOn(view, args[0])
  log('out', name, args)
  if (deeds[name]) deeds[name](...(args as never[]))
  else shell.notice = `${name} ${args.map((arg) => JSON.stringify(arg)).join(' ')}`
}

async function passOn(view: Window, request: unknown) {
  const { url, data } = readJson(request)
  log('out', url, data)
  const envelope = await ask(url, data)
  log('in', url, envelope)
  deliver(view, url, envelope)
}

async function ask(url: string, data: unknown) {
  try {
    const response = await fetch(`/server/${url.replace(/^\//, '')}`, {
      method: 'POST',
      // Where the pages ask for themselves later, they do it with the cookie that this brings.
      headers: ['ios', 'android'].includes(shell.client) ? { 'X-Session': session } : {},
      body: JSON.stringify(data),
    })
    return await response.json()
  } catch {
    return null
  }
}

/** Gives the login record; nothing while nobody is chosen. */
export async function signIn() {
  if (!shell.user) return undefined
  const fields = { corpCode: company.corpCode, userNameEq: shell.user, keptByShell: true }
  return (await ask(serviceUrls.login, { requestObject: fields }))?.responseObject
}

/** The pages are there: hands over the user, then opens the flow that was asked for. */
async function start() {
  awaitPages()
  const handOver = lastHandOver
  const details: Record<string, unknown> = { appName: clientNames[shell.client], appVersion: '7.46.2' }
  const userVO = await signIn()
  if (userVO) details.userVO = userVO
  if (handOver !== lastHandOver) return
  enter('setUserInfo', details)
  ready = true
  if (waiting) void enterFlow(...waiting)
  else if (shell.client === 'browser' && !address) enter('goToMain')
  waiting = undefined
}

declare global {
  interface Window {
    standIn?: { enter: typeof welcome; open: typeof open; call: typeof enter }
  }
}

window.standIn = { enter: welcome, open, call: enter }
