/** The status of one flight, which the user may follow. */
import { shallowReactive } from 'vue'
import { Toast } from '@/lib/toast'
import { sendRequest } from '../../bridge'
import { askToUnfollow, followOutcome, readFlags, tellAlreadyFollowed, tellFailed } from '../../following'
import {
  isFollowed,
  readFlights,
  readRecord,
  type FlightStatus,
  type FollowedFlight,
  type JsonText,
} from '../../records'
import { track } from '../../tracker'

const pageName = 'FlightBoardDetail'

const countTip = (count: number) => `亲！你已关注了${count}条航班信息`

/** Such a flight can't be followed any more. */
const isOver = (flight?: FlightStatus) => flight?.pstatus === '到达' || flight?.pstatus === '取消'

/** Tells whether a tap counts. Taps go in pairs, and the second doesn't count within a second of the first. */
function createTapGuard() {
  let stamp: number | undefined
  // A set stamp means that a pair is open. Taps at 0, 300 and 600 ms: the first counts and sets
  // it, the second clears it without counting, the third counts as a new first.
  return () => {
    const first = stamp
    stamp = first === undefined ? Date.now() : undefined
    return first === undefined || Date.now() - first >= 1000
  }
}

export function createDetail() {
  // Shallow: replacing a member redraws the page, changing a field inside `flight` does not.
  const state = shallowReactive({
    flight: undefined as FlightStatus | undefined,
    isNotFound: false,
    isAssistant: false,
    hidesArrows: false,
    /** Whether the button and its tip are there. */
    offersFollowing: true,
    isFollowed: false,
    tip: '亲！你还没有关注过任何航班信息。',
  })
  let platform = ''
  // Kept by hand between renders, since a follow result brings no new list.
  let followedCount = 0
  const tapCounts = createTapGuard()

  function render(kind: string, reply?: JsonText, list?: JsonText, showFlag?: unknown, hideArrow?: unknown) {
    // Both texts are parsed before anything is assigned, so one that isn't JSON throws and leaves
    // the state as it was.
    const flight: FlightStatus | undefined = readFlights(reply)[0]
    const followed = readRecord<FollowedFlight[]>(list) ?? []
    platform = kind
    followedCount = followed.length
    Object.assign(state, { flight, isNotFound: !flight }, readFlags(showFlag, hideArrow))
    // Only the flight's own date counts: the same flight followed for another day leaves this one
    // unfollowed.
    state.isFollowed = !!flight && isFollowed(flight, followed, [flight.pdate1])
    // A flight that is over keeps the button only while it is followed, so that it can still be
    // unfollowed. This reads `isAssistant` and `isFollowed`, so both must be set first.
    state.offersFollowing = !state.isAssistant && (state.isFollowed || !isOver(flight))
    if (followedCount) state.tip = countTip(followedCount)
    track('Page', state.isAssistant ? 'FlightOrderAssistant' : pageName)
  }

  function showFollowResult(type: unknown, result: unknown) {
    const outcome = followOutcome(result)
    const wasToFollow = type === 'subscribe'
    // A failure ends here, with the count, the tip and the button untouched.
    if (outcome === 'failed') return tellFailed(wasToFollow ? '关注' : '取消关注')

    if (outcome === 'alreadyFollowed') tellAlreadyFollowed()
    else if (wasToFollow) Toast('关注成功')
    else if (type === 'cancelSubscribe' && isOver(state.flight)) state.offersFollowing = false

    // A flight the shell already had counts as followed too, so the button turns to unfollowing.
    state.isFollowed = wasToFollow || outcome === 'alreadyFollowed'
    followedCount += state.isFollowed ? 1 : -1
    state.tip = countTip(followedCount)
  }

  function openAirport(code: string) {
    track('Button', state.isAssistant ? 'SingleFlightOrderAssistant' : pageName, 'Airport')
    sendRequest(platform, 'airport', code)
  }

  async function toggleFollowing() {
    // The flight is checked first, so a tap without one doesn't use up half of a pair.
    if (!state.flight || !tapCounts()) return
    track('Button', pageName, state.isFollowed ? 'Unfollow' : 'Follow')
    // Following goes out at once, unfollowing only after the user confirms. Neither changes
    // `isFollowed`: that waits for `showFollowResult`.
    if (!state.isFollowed) sendRequest(platform, 'follow')
    else if (await askToUnfollow()) sendRequest(platform, 'unfollow')
  }

  return { state, entries: { render, showFollowResult }, openAirport, toggleFollowing }
}

export type Detail = ReturnType<typeof createDetail>
