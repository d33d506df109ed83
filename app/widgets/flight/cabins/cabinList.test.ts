import { beforeEach, expect, it } from 'vitest'
import { useFlightStore } from '@/core'
import type { Flight, FlightSolution, SolutionGroup } from '@/core/records/flight'
import type { CabinRow } from '@/services/rules/flight/cabins'
import { host, openWidget, settle, startApp } from '@host/testing'
import CabinList from './CabinList.vue'

const fare = (
  solutionIndex: number,
  price: number,
  flight: Partial<Flight>,
  fields?: Partial<FlightSolution>,
): FlightSolution => ({
  solutionIndex,
  price,
  flightSegType: 'OW',
  avSeats: 5,
  ...fields,
  flightVOForAppList: [{ cabinType: 'Y', cabinCode: 'Y', ...flight } as Flight],
})
const premium = (solutionIndex: number, price: number, cabinCode = 'L') =>
  fare(solutionIndex, price, { cabinCode, fareLegalRightVO: { cabinLabel: `礼遇${solutionIndex}` } })

beforeEach(() => {
  startApp()
  useFlightStore().COMMIT_FLIGHT_PARAMS({ privateBook: '1' })
})

async function open(cabinInfo: SolutionGroup) {
  const list = await openWidget(CabinList, { cabinInfo })
  return {
    list,
    press: (name: string, index = 0) => {
      const named = list.findAll('button').filter((button) => button.text().includes(name))
      return named[index].trigger('click')
    },
    chosen: () => list.emitted<[CabinRow]>('selCabin')?.at(-1)?.[0],
    offers: () => list.findAll('.more-seat').map((offers) => offers.text()),
  }
}

it('loads the services of each opened row once, and shows them in that row', async () => {
  host.answers.getEnjoyFlyingPrice = ({ solutionIndex }: { solutionIndex: number }) => [
    { productType: `服务${solutionIndex}`, ticketPrice: 1000 + solutionIndex },
  ]
  const enjoys = { isEnjoyFlying: '1' }
  const { press, offers, chosen } = await open({
    solutionGroupIndex: 4,
    solutionVOForAppList: [fare(0, 800, enjoys), fare(1, 900, { ...enjoys, fareRight: '1' })],
    rightSolutionVOForAppList: [premium(7, 950, 'Y')],
  })
  await press('选购')
  await press('选购')
  expect(offers()).toEqual([expect.stringContaining('普通预订'), expect.stringContaining('普通预订')])
  await settle()
  expect(offers()).toEqual([expect.stringMatching(/服务0.*1000/), expect.stringMatching(/服务1.*1001/)])

  await press('收起')
  await press('选购')
  await settle()
  expect(host.requests).toHaveLength(2)

  await press('订', 1)
  expect(chosen()).toMatchObject({ solutionIndex: 1, enjoyFlyingPrice: { ticketPrice: 1001 } })
})

it('offers premium fares at the top and in their cabin', async () => {
  const { list, press, chosen } = await open({
    solutionVOForAppList: [fare(0, 800, { cabinCode: 'L', fareRight: '1' }), fare(1, 900, {})],
    rightSolutionVOForAppList: [premium(3, 1200), premium(1, 850, 'X'), premium(2, 1100)],
  })
  expect(list.text()).not.toContain('礼遇3')
  expect(list.findAll('button')[0].attributes()).toHaveProperty('disabled')
  await press('礼遇2')
  expect(chosen()).toMatchObject({ solutionIndex: 0, fareLegalRightVO: { solutionIndex: 2 } })

  await press('选购')
  await press('订', 2)
  expect(chosen()!.fareLegalRightVO).toMatchObject({ solutionIndex: 3, fareRightVO: { cabinLabel: '礼遇3' } })
  await press('订')
  expect(chosen()!.fareLegalRightVO).toBeUndefined()
})

it('has tabs for the cabins, but none for a transfer', async () => {
  const fares = (flightSegType: string) => [
    fare(0, 800, {}, { flightSegType, avSeats: 'A' }),
    fare(1, 3000, { cabinType: 'C' }, { flightSegType }),
  ]
  const { list, press } = await open({ solutionVOForAppList: fares('OW') })
  expect(list.text()).toContain('余座 > 9')
  await press('公务舱')
  expect(list.findAll('li').map((row) => row.text())).toEqual([expect.stringMatching(/余座 5.*3000/)])
  expect((await open({ solutionVOForAppList: fares('TS') })).list.findAll('li')).toHaveLength(2)
})
