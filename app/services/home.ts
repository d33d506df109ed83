import { listCall, maybeCall, required, requiredCall } from '@/core/request/serverCall'
import { serviceApi } from '@/core/request/serviceApi'

/** An offer on the home page. */
export interface Advertisement {
  /** "0" banner, "1" right upper, "2" right lower and "3" left tile of the mall, "5" another section. */
  type?: string
  /** With type "5": "1" duty-free, "5" visa and travel. */
  belongTo?: string
  /** The picture's path on the server. */
  imgURL?: string
  redirectURL?: string
  /** "1": the mall that gives out addresses of its own; any other takes an app ticket. */
  mallSupplier?: string
  /** `hasPermission` "0": the user may not use it. */
  additionalInfo?: { hasPermission?: string }
}

export const queryAdvertisementList = listCall<{ status: '1'; mallSupplier: '1' }, Advertisement>(
  'queryAdvertisementList',
)

/** The app ticket that signs the user in to a mall. */
export const WMgetAppTicket = async () => required(await serviceApi.WMgetAppTicket<string | null>({}))

/** The address at which the mall lets the user in. */
export const XFTgetAppTicket = requiredCall<
  {
    /** "1" from WeChat, "3" from anywhere else. */
    channelSource: '1' | '3'
    returl?: string
    openId?: string
  },
  string
>('XFTgetAppTicket')

const queryEvent = maybeCall<object, { eventType?: string }>('queryEventForUi', { quiet: true })

/** The event that the pages are dressed for; type "1" asks for grey. */
export const queryEventForUi = () => queryEvent({}, true)
