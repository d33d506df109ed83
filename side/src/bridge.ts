/** The way from the flight-status pages to the shell and the SDK inside it. Answers come through each page's entries. */

interface AndroidObjects {
  jsInterface: { onNativeFunction(request: string, ...values: (string | number)[]): void }
  quillmarsdk: { go(flightNo: string): void; goAirport(code: string): void }
}

const android = window as unknown as AndroidObjects

const native = (request: string, ...values: (string | number)[]) =>
  android.jsInterface.onNativeFunction(request, ...values)

/** What each request carries. */
interface Values {
  airport: [code: string]
  follow: []
  unfollow: []
  unfollowCard: [position: number]
  fillCard: [position: number]
  refreshCard: [position: number]
  resultPage: [page: number, direction: 'previous' | 'next']
  flight: [flightNo: string, from: string, to: string, airline: string]
}

/** The iPhone shell reads the values of an address as they stand, so they are not escaped. */
const requests: {
  [Name in keyof Values]: { iphone(...values: Values[Name]): string; android(...values: Values[Name]): void }
} = {
  airport: {
    iphone: (code) => `airport?code=${code}`,
    android: (code) => android.quillmarsdk.goAirport(code),
  },
  follow: {
    iphone: () => 'subscribe/subscribe',
    android: () => native('attentionService'),
  },
  unfollow: {
    iphone: () => 'subscribe/cancelSubscribe',
    android: () => native('cancelAttentionService'),
  },
  unfollowCard: {
    iphone: (position) => `subscribe/cancelSubscribe?index=${position}`,
    android: (position) => native('cancelAttentionService', position),
  },
  fillCard: {
    iphone: (position) => `subscribe/refresh?index=${position}&init=1`,
    android: (position) => native('refreshBg', position),
  },
  refreshCard: {
    iphone: (position) => `subscribe/refresh?index=${position}&init=0`,
    android: (position) => native('refresh', position),
  },
  resultPage: {
    iphone: (page) => `search/byArea?page=${page}`,
    android: (page, direction) => native('service', page, direction === 'previous' ? 1 : 0),
  },
  flight: {
    iphone: (flightNo, from, to, airline) =>
      `search/byFlightNo?flightno=${flightNo}&dep=${from}&arr=${to}&airline=${airline}`,
    android: (flightNo, from, to) => native('go', flightNo, from, to),
  },
}

/** On any platform but exactly "iphone" or "android" a request goes nowhere. */
export function sendRequest<Name extends keyof Values>(
  platform: string,
  name: Name,
  ...values: Values[Name]
) {
  // The shell catches this navigation and cancels it.
  if (platform === 'iphone') location.href = `quillmarsdk://flightstatus.${requests[name].iphone(...values)}`
  if (platform === 'android') requests[name].android(...values)
}

/** For the pages that only the Android shell opens. */
export const openFlightOnAndroid = (flightNo: string) => android.quillmarsdk.go(flightNo)
