/** The followed flights, a card each. The shell names a card by its position, which changes when one before it goes. */
import { shallowReactive } from 'vue'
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

export interface Card {
  id: number
  /** Its entry in the shell's list. */
  followed?: FollowedFlight
  flight: FlightStatus
}

type StatusRequest = 'fillCard' | 'refreshCard'

/** Of requests that are closer together an iPhone sends only the last. */
const requestInterval = 1000

/** The shell brings the status of the first flight only; it stands on the other cards until theirs come. */
function firstCards(flights: FlightStatus[], followed?: FollowedFlight[]) {
  if (!followed || !flights.length) return []
  const shown = [...followed.map(() => flights[0]), ...flights.slice(followed.length)]
  return shown.map((flight, id) => shallowReactive<Card>({ id, flight, followed: followed[id] }))
}

const belongsTo = ({ followed }: Card, flight?: FlightStatus) =>
  !!followed && !!flight && isFollowed(flight, [followed], [flight.pdate1])

export function createSearch() {
  const state = shallowReactive({
    isDrawn: false,
    isAssistant: false,
    hidesArrows: false,
    /** Until the shell has answered, nobody knows whether its list still counts the card: no position is named. */
    isUnfollowing: false,
    cards: [] as Card[],
  })
  let platform = ''
  let markedForDeletion: Card | undefined
  /** The open refreshes, the latest first. An answer repeats the position that was named, even after a deletion. */
  let refreshes: { position: number; card: Card }[] = []
  const heldRefreshes = new Map<Card, StatusRequest>()

  const pageName = (normal = 'FlightBoardFollowed') =>
    state.isAssistant ? 'RoundFlightOrderAssistant' : normal

  function askForStatus(request: StatusRequest, card: Card) {
    if (state.isUnfollowing) return void heldRefreshes.set(card, request)
    const position = state.cards.indexOf(card)
    if (position < 0) return
    refreshes.unshift({ position, card })
    sendRequest(platform, request, position)
  }

  function render(kind: string, reply?: JsonText, list?: JsonText, showFlag?: unknown, hideArrow?: unknown) {
    const followed = readRecord<FollowedFlight[]>(list)
    const cards = firstCards(readFlights(reply), followed)
    platform = kind
    Object.assign(state, { isDrawn: true, cards }, readFlags(showFlag, hideArrow))
    track('Page', cards.length ? pageName() : pageName('FightBoardUnfollow'))
    for (const card of cards.slice(1, followed?.length)) {
      setTimeout(() => askForStatus('fillCard', card), card.id * requestInterval)
    }
  }

  function refreshPage(named: number | string, reply?: JsonText) {
    const [flight] = readFlights(reply)
    const position = Number(named)
    // Around a deletion two cards may have named the same position: then the flight tells them apart.
    const askers = refreshes.filter((open) => open.position === position).map(({ card }) => card)
    const card = askers.find((asker) => belongsTo(asker, flight)) ?? askers[0] ?? state.cards[position]
    refreshes = refreshes.filter((open) => open.position !== position || open.card !== card)
    if (card && flight) card.flight = flight
  }

  function takeResult(result: unknown) {
    const outcome = followOutcome(result)
    if (outcome === 'alreadyFollowed') return tellAlreadyFollowed()
    if (outcome === 'failed' || !markedForDeletion) return tellFailed('取消关注')
    state.cards = state.cards.filter((card) => card !== markedForDeletion)
    markedForDeletion = undefined
  }

  function showFollowResult(_type: unknown, result: unknown) {
    takeResult(result)
    state.isUnfollowing = false
    const held = [...heldRefreshes]
    heldRefreshes.clear()
    held.forEach(([card, request], index) => {
      setTimeout(() => askForStatus(request, card), index * requestInterval)
    })
  }

  function openAirport(code: string) {
    track('Button', pageName(), 'Airport')
    sendRequest(platform, 'airport', code)
  }

  function refresh(card: Card) {
    track('Button', pageName(), 'Refresh')
    askForStatus('refreshCard', card)
  }

  async function deleteFlight(card: Card) {
    track('Button', pageName(), 'Cancel')
    if (!(await askToUnfollow()) || state.isUnfollowing || !state.cards.includes(card)) return
    state.isUnfollowing = true
    markedForDeletion = card
    sendRequest(platform, 'unfollowCard', state.cards.indexOf(card))
  }

  return { state, entries: { render, refreshPage, showFollowResult }, openAirport, refresh, deleteFlight }
}

export type Search = ReturnType<typeof createSearch>
