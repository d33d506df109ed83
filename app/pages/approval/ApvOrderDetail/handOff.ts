/** From a form, or one of its items, to a booking. */
import {
  hybridApprovelOrderBook,
  hybridBack,
  hybridBackHome,
  router,
  useApvOrderStore,
  useClientStore,
  useLoginStore,
  usePsgStore,
} from '@/core'
import { choosesFlightFirst } from '@/core/stores/login'
import type { ApprovalFormDetail } from '@/services/approval'
import { keepFormOver } from '@/services/rules/approval/keepForm'
import {
  leaveJourney,
  loadTravellers,
  personIds,
  products,
  shellBooksFlights,
  type Product,
} from '@/services/rules/approval/products'
import { buildItemApprovalForm, type FormItem } from './items'
import { chosenForm } from './load'

/** The booking pages here name themselves in `fromPage` too; their booking must not end in the shell. */
export const isAskedByShell = (fromPage?: string) =>
  fromPage === 'FlightBook' && useClientStore().appFirstPage === 'APV-ORDER-DETAIL'

/** Under this flag the home page keeps the stored form for whatever is booked next. */
const openHome = () => router.push({ name: 'Home', params: { flag: 'clearStore' } })

function answerOpener(form: ApprovalFormDetail, fromPage: string) {
  if (!isAskedByShell(fromPage) || !shellBooksFlights()) return router.back()
  hybridApprovelOrderBook(form)
  hybridBack()
}

async function bookWholeForm(form: ApprovalFormDetail) {
  if (!shellBooksFlights()) return openHome()
  hybridApprovelOrderBook(form)
  keepFormOver(hybridBackHome)
}

async function bookItem(form: ApprovalFormDetail, product: Product) {
  const named = form.approvalPassengerVOList ?? []
  const parIds = personIds(named)
  const travellers = parIds.length ? await loadTravellers(parIds) : []
  if (product === 'flight' && shellBooksFlights()) return hybridApprovelOrderBook(form, travellers)
  if (product === 'flight' && named.length && choosesFlightFirst()) return openHome()

  const { queryPage, emptyRecord } = products[product]
  leaveJourney(product)
  // The query pages prefer what they find there to the form's city and dates.
  emptyRecord()
  if (named.length) usePsgStore().COMMIT_SELECT_PSG(travellers)
  const isUserAlone =
    named.length === 1 && String(parIds[0]) === String(useLoginStore().userVO.parInfo?.parId)
  const query = { isFromApprovalDetail: 'true' }
  return router.push(
    isUserAlone
      ? { name: queryPage, query }
      : { path: '/choosePsg', query: { type: product, routeName: queryPage, ...query } },
  )
}

/** Without an item it is the whole form, and that as the opener has stored it. */
export async function handOffApprovalForm(loaded: ApprovalFormDetail, item?: FormItem, fromPage?: string) {
  if (chosenForm().approvalMechanism !== '1') return
  const chosen = item ? buildItemApprovalForm(loaded, item) : chosenForm()
  const form = { ...chosen, approvalNumber: chosen.applyApprovalFormNo }
  const store = useApvOrderStore()
  store.COMMIT_APVORDER(form)
  store.COMMIT_EXTERNAL_APVORDER(loaded.externalApprovalNumber ?? null)

  if (fromPage) answerOpener(form, fromPage)
  else if (item) await bookItem(form, item.product)
  else await bookWholeForm(form)
}
