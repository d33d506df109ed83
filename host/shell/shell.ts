import { computed, markRaw, reactive, watch } from 'vue'
import type { IntlPassenger } from '../../app/core/records/intlPassenger'
import { serviceUrls, type OperationName } from '../../app/core/request/operations'
import { localStore } from '../../app/data/localStore'
import { createMapApi, deviceAt } from '../map'
import { company } from '../server/world/company'
import type { Person } from '../server/world/people'
import {
  callPages,
  clientNames,
  deliver,
  installShell,
  installVisibility,
  tellVisibility,
  type Client,
  type ShellCall,
} from './channels'
import { isSeen, phone, show, takeAway, top, type Screen } from './stack'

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
  screen: top,
  notice: '',
  calls: [] as LoggedCall[],
  /** A new number is a new web view, which opens the entry page with `place` behind it. */
  view: { number: 0, place: (search ? `?${search}` : '') + (path ? `#${path}` : '') },
})

const session = crypto.randomUUID()
let pages: Window | undefined
let ready = false
let waiting: (() => unknown) | undefined
let lastId = 0
let lastHandOver = 0
/** The page that the pages were opened at; none in a new web view. */
let address = ''

home()

const showsPages = computed(() => shell.client === 'browser' || isSeen('pages'))
// At once: the pages know that they are seen before an entry is called.
watch(showsPages, () => pages && tellVisibility(pages), { flush: 'sync' })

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

export function pressBackKey() {
  if (shell.screen.name === 'pages') enter('goBack')
  else if (shell.screen.name === 'alipay') leaveAlipay('success')
  else takeAway(shell.screen.name)
}

/** Whether Alipay could be opened; it has nothing else to tell. */
export function leaveAlipay(status: 'success' | 'fail') {
  takeAway('alipay')
  enter('setAliPayCallStatus', status)
}

/** Does it at once or when the pages are there; by then the user is signed in, too. */
function whenReady(deed: () => unknown) {
  if (ready) deed()
  else waiting = deed
}

/** A tile of home leads to a screen of the shell's own or to a flow. */
export function openTile(entry: string) {
  if (entry === 'booking') whenReady(openBooking)
  else if (entry === 'orders') whenReady(openOrders)
  else open(entry, entry === 'TRAVEL' ? 'FlightBook' : undefined)
}

const openBooking = async () => (shell.screen = { name: 'booking', passenger: await loadPassenger() })

async function openOrders() {
  const list = await load('queryJourneyList', { journeyType: '0', currentPage: 1, numPerPage: 20 })
  shell.screen = { name: 'orders', journeys: list?.resultList ?? [] }
}

/** Opens a flow of the pages. */
export function open(entry: string, argument?: unknown) {
  shell.screen = { name: 'pages' }
  whenReady(() => enterFlow(entry, argument))
}

/**
 * Before a train change the shell hands over the ticket: the first train of the journey that the argument names. Before
 * the passenger form it hands over the traveller of its own booking; the argument is the language.
 */
async function enterFlow(entry: string, argument?: unknown) {
  if (entry === 'ALERTTRAIN') {
    const journey = await load('queryJourneyByNo', argument)
    const ticket = journey?.trainItemVOList?.[0]
    if (ticket) enter('setChangeTrainInfo', ticket, { reason: '行程变更', mobile: journey.contactTel })
  }
  if (entry === 'INTER-BOOK-MODIFY-PSG') {
    const passenger = booking()?.passenger ?? (await loadPassenger())
    enter('setInterBookModifyPsgInfo', { ...passenger, language: argument })
  }
  enter('routeType', entry, argument)
}

/** The user, with his passport if he has one. */
async function loadPassenger(): Promise<IntlPassenger> {
  const person: Person | undefined = await load('queryParInfo')
  const passport = person?.certCardVOAPPs.find(({ type }) => type === '2')
  return { ...person, [shell.client === 'ios' ? 'prefCertCard' : 'certCardVOAPP']: passport }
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

function enter(entry: string, ...args: unknown[]) {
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
  installVisibility(view, () => showsPages.value)
  // Nobody tells a browser that the pages are there.
  if (shell.client === 'browser') view.addEventListener('load', () => void start())
}

/** A browser has no screens but the pages. */
function lowest(): Screen {
  return { name: shell.client === 'browser' ? 'pages' : 'home' }
}

export function home() {
  show([lowest()], 'back')
}

const signOut = () => show([{ name: 'signedOut' }])
/** The way back from a finished order leads home. */
const finishOrder = (journeyNo: unknown) =>
  show([lowest(), { name: 'ordered', journeyNo: String(journeyNo) }])

const readJson = (value: unknown) => (typeof value === 'string' ? JSON.parse(value) : value)

const leavePages = () => takeAway('pages')

/** The shell's own booking, if one is under way. */
const booking = () => phone.value.stack.find((screen) => screen.name === 'booking')

function takePassenger(passenger: unknown) {
  const form = booking()
  if (form) form.passenger = readJson(passenger)
}

/** The pages may go home in the same breath: the booking comes over what shows then. */
const bookFrom = (title: string, records: unknown) =>
  setTimeout(() => (shell.screen = { name: 'handed', title, records }))

const takeTravelOrder = (order: unknown) => bookFrom('从出差单预订', readJson(order))

/** On iOS the two texts come in one record. */
function takeApprovalForm(first: string | { approvel: string; psgList: string }, second?: string) {
  const { approvel, psgList } = typeof first === 'string' ? { approvel: first, psgList: second } : first
  const records = { approvel: readJson(approvel), psgList: readJson(psgList) }
  const form = booking()
  if (form) form.approvalForm = records.approvel
  else bookFrom('从审批单预订', records)
}

/** What the shell does on a call, by the names of all platforms. It only mentions any other. */
const deeds: Record<string, (...args: never[]) => unknown> = {
  trigger: start,
  loadPage: start,
  nativeMethod: (deed: number) => [home, leavePages, signOut][deed](),
  backHome: home,
  hybridBack: leavePages,
  timeOut: signOut,
  pushtoLoginOut: signOut,
  pushtoCancelPrivacyPolicy: signOut,
  pushtoModifyPwd: signOut,
  pushToOrderFinish: finishOrder,
  toOrderFinish: finishOrder,
  pushToNewOrderDetail: (order: string | { journeyNo: string }) =>
    showOrder(typeof order === 'object' ? order.journeyNo : order),
  getPassengerFromNative: takePassenger,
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

/** Gives the content of an answer; nothing when the server refuses. */
const load = async (operation: OperationName, requestObject?: unknown) =>
  (await ask(serviceUrls[operation], { requestObject }))?.responseObject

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
  return load('login', fields)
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
  if (waiting) waiting()
  else if (shell.client === 'browser' && !address) enter('goToMain')
  waiting = undefined
}

declare global {
  interface Window {
    standIn?: { enter: typeof welcome; open: typeof open; call: typeof enter }
  }
}

window.standIn = { enter: welcome, open, call: enter }
