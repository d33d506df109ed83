/*
 * Fills the world with journeys that are created but never moved on to submission or issue here.
 * Each one is put together from flight, train, hotel or car items, handed to `createJourney`, and
 * then overwritten with the pay, approval and state fields of its case. That order matters, as the
 * fields have to replace what creation set. All belong to the first user, and the travellers are
 * picked from the world's people.
 */
import { at } from '../clock'
import { createJourney, flightItem, hotelItem, trainItem, type NewJourney } from '../order/journeys'
import type { World } from '../world'

/**
 * The tuple type is written out because a plain array literal would be inferred as `string[]`,
 * which has no fixed length.
 */
const beijing: [string, string, string, string] = ['PEK', '北京', '首都国际机场', 'T3']
const shanghai: [string, string, string, string] = ['SHA', '上海', '虹桥国际机场', 'T2']
const urumqi: [string, string, string, string] = ['URC', '乌鲁木齐', '地窝堡国际机场', 'T3']
const tokyo: [string, string, string, string] = ['HND', '东京', '羽田机场', 'T3']

/** Business journeys to finish and to pay, each for another reason. */
export function addUnpaidJourneys(world: World) {
  const [booker] = world.users
  const [zhang, , , , , , , ouyang] = world.people
  // Found by the dot in the name, to have a long one in the group. The world must contain such a
  // person; otherwise the group would hold `undefined` and its items couldn't be built.
  const uyghur = world.people.find(({ parChnName }) => parChnName.includes('·'))!
  // `fields` is typed as a bare object, so the compiler won't notice a misspelt name in it.
  const add = (travellers: NewJourney['travellers'], items: NewJourney['items'], fields: object) =>
    Object.assign(createJourney(world, { booker, travellers, items }), fields)

  // Flight number, airline and hours are the same for every call. Where two flights must follow
  // each other on one day, the caller has to replace the times.
  const fly = (travellers: NewJourney['travellers'], from: typeof beijing, to: typeof beijing, day: number) =>
    flightItem(
      world,
      travellers,
      { from, to, flight: 'CA1501', airline: '国航', day, leaves: '08:00', arrives: '10:15' },
      860,
    )

  const there = fly([zhang], beijing, shanghai, 15)
  const back = fly([zhang], shanghai, beijing, 18)
  // Both directions become one item. `there` was priced for one way, so the total is set by hand
  // to 2 × 860 = 1720.
  add(
    [zhang],
    {
      airItemVOList: [
        {
          ...there,
          totalPrice: 1720,
          flightSegType: 'RT',
          segmentVOList: [...there.segmentVOList, ...back.segmentVOList],
        },
      ],
    },
    { airItemPayStatus: '', needApv: '0', sendApvMode: '0' },
  )

  // A bit of everything, with long names; two trains and two flights with a change between them.
  const group = [uyghur, ouyang]
  const first = fly(group, beijing, shanghai, 20)
  const second = fly(group, shanghai, urumqi, 20)
  const [toUrumqi] = second.segmentVOList
  // The change is between two stations of one city, 南京南 at 13:20 and 南京 at 14:05, which leaves 45
  // minutes.
  const legs = [
    { train: 'G7', from: '北京南', to: '南京南', day: 24, leaves: '10:00', arrives: '13:20' },
    { train: 'D3074', from: '南京', to: '苏州北', day: 24, leaves: '14:05', arrives: '15:10' },
  ].map((leg) => trainItem(world, group, leg, 443.5))
  const stay = { name: '虹桥枢纽国家会展中心城市便捷酒店', address: '上海市盈港东路168号', city: 'SHA' }
  // `index` picks the one passenger from `group`. The pickup at 05:30 on day 20 comes before the
  // group's first flight at 08:00 that day.
  const ride = (index: number, serviceType: string) => ({
    carItemId: world.nextNumber(),
    carItemStatus: '1',
    referenceId: 71_001,
    serviceType,
    startPosAddress: '望京东路8号院2号楼',
    endPosAddress: '首都国际机场T3航站楼国内出发',
    pickupDateTime: at(20, '05:30'),
    createTime: Date.now(),
    passengerVOList: [{ psgName: group[index].parChnName, mobile: group[index].mobile }],
  })
  // The second flight gets new times, since `fly` would let it leave at 08:00 like the first. With
  // departure at 14:00 after a landing at 10:15, the change takes the 3:45 given as
  // `transferDuration`. Two travellers on two trains make four tickets, numbered by leg.
  add(
    group,
    {
      airItemVOList: [
        {
          ...first,
          flightSegType: 'TS',
          segmentVOList: [
            { ...first.segmentVOList[0], transferDuration: '3:45' },
            {
              ...toUrumqi,
              takeoffTime: at(20, '14:00'),
              arriveTime: at(21, '00:20'),
              flytime: '5:20',
              tpm: 3290,
            },
          ],
        },
      ],
      trainItemVOList: [
        {
          ...legs[0],
          trainSegmentVOList: legs,
          passengerVOList: legs.flatMap(({ passengerVOList }, index) =>
            (passengerVOList as object[]).map((ticket) => ({ ...ticket, trainSequenceNo: index + 1 })),
          ),
        },
      ],
      hotelItemVOList: [
        { ...hotelItem(world, group, { ...stay, day: 21, nights: 3 }, 468), paymentMethod: 'S' },
      ],
      carItemVOList: [ride(0, 'SJ'), ride(1, 'SJ')],
    },
    { airItemPayStatus: '0', needApv: '0', bookType: '2', deliveryFee: 15 },
  )

  // State and amount to repay are written straight onto the journey; no payment or move leads to
  // them.
  add(
    [zhang],
    {
      trainItemVOList: [
        trainItem(
          world,
          [zhang],
          { train: 'G7', from: '北京南', to: '上海虹桥', day: 5, leaves: '19:00', arrives: '23:38' },
          553,
        ),
      ],
    },
    {
      airItemPayStatus: '2',
      needApv: '0',
      bookType: '2',
      jourState: '6',
      jourRepayVO: { repayAmount: 45.5 },
    },
  )

  const room = { name: '望江酒店', address: '上海市虹桥路1600号', city: 'SHA', day: 9, nights: 2 }
  // Goes onto the hotel item, while the journey gets its own `exceedStandardFlag`; change the two
  // together.
  const excess = { paymentMethod: 'Y', exceedStandardAmount: 160 }
  add(
    [zhang],
    { hotelItemVOList: [{ ...hotelItem(world, [zhang], room, 580), ...excess }] },
    {
      airItemPayStatus: '0',
      needApv: '0',
      bookType: '2',
      exceedStandardFlag: '1',
    },
  )
  // The failure is on the hotel item alone. With no fields, the journey stays as `createJourney`
  // leaves it.
  add(
    [zhang],
    { hotelItemVOList: [{ ...hotelItem(world, [zhang], room, 580), hotelBookStatus: 'FAILURE' }] },
    {},
  )

  // The way back ends in Shanghai, not in Beijing where the trip began, so it is no plain round
  // trip.
  const abroad = [fly([zhang], beijing, tokyo, 30), fly([zhang], tokyo, shanghai, 36)]
  // `add` can't be used here, as it has no way to pass `international` to `createJourney`.
  Object.assign(
    createJourney(world, {
      booker,
      travellers: [zhang],
      items: { airItemVOList: [{ ...abroad[0], jourType: 'MD', listODAirItemVO: abroad }] },
      international: true,
    }),
    { airItemPayStatus: '0', needApv: '1', sendApvMode: '0' },
  )
}
