/*
 * Fills a world with four journeys and brings each to a different point of its life.
 * `createJourney` adds a journey with its items, and `moveJourney` then carries it on by named
 * steps, in the order in which a real one would take them. The creation times run from 40 days ago
 * to one day ago. The first two people and users of the samples are looked up by index, so the
 * world must have them before this runs.
 */
import { askApprover } from '../approval/approvals'
import { createJourney, flightItem, hotelItem, moveJourney, trainItem } from '../order/journeys'
import type { World } from '../world'

const beijing: [string, string, string, string] = ['PEK', '北京', '首都国际机场', 'T3']
const shanghai: [string, string, string, string] = ['SHA', '上海', '虹桥国际机场', 'T2']

/** One journey in each state that an order list shows, the newest last. */
export function addFirstJourneys(world: World) {
  const [traveller, secretary] = world.users
  const person = (index: number) => world.people[index]
  // Milliseconds, for creation times. The `day` inside the items below is something else: a count
  // of days from today, which may be negative.
  const day = 86_400_000

  // Ordered 40 days ago for a train 30 days ago, so the trip is already over.
  const visit = createJourney(world, {
    booker: traveller,
    travellers: [person(0)],
    createtime: Date.now() - 40 * day,
    items: {
      trainItemVOList: [
        trainItem(
          world,
          [person(0)],
          { train: 'G7', from: '北京南', to: '上海虹桥', day: -30, leaves: '10:00', arrives: '14:35' },
          553,
        ),
      ],
    },
  })
  // The two steps are taken in turn: the journey is submitted before its tickets are issued.
  moveJourney(visit, 'submit')
  moveJourney(visit, 'issue')

  // Shared by two journeys. The second one moves it to day 8, so that the stay begins on the day
  // of its flight.
  const stay = { name: '望江酒店', address: '上海市虹桥路1600号', city: 'SHA', day: 9, nights: 2 }
  const training = createJourney(world, {
    booker: secretary,
    travellers: [person(0), person(7)],
    createtime: Date.now() - 3 * day,
    items: { hotelItemVOList: [hotelItem(world, [person(0), person(7)], stay, 460)] },
  })
  moveJourney(training, 'cancel')

  const meeting = createJourney(world, {
    booker: traveller,
    travellers: [person(0)],
    createtime: Date.now() - 2 * day,
    items: {
      airItemVOList: [
        flightItem(
          world,
          [person(0)],
          {
            from: beijing,
            to: shanghai,
            flight: 'CA1501',
            airline: '国航',
            day: 8,
            leaves: '08:00',
            arrives: '10:15',
          },
          860,
        ),
      ],
      hotelItemVOList: [hotelItem(world, [person(0)], { ...stay, day: 8 }, 460)],
    },
  })
  moveJourney(meeting, 'sendForApproval')
  // Sending the journey does not replace this call; the approver of level 1 is asked separately,
  // once the journey has been sent.
  askApprover(world, meeting, 1)

  // No step follows, so this one stays as `createJourney` leaves it.
  createJourney(world, {
    booker: traveller,
    travellers: [person(0)],
    createtime: Date.now() - day,
    private: true,
    items: {
      airItemVOList: [
        flightItem(
          world,
          [person(0)],
          {
            from: shanghai,
            to: beijing,
            flight: 'MU5102',
            airline: '东航',
            day: 12,
            leaves: '18:30',
            arrives: '20:50',
          },
          790,
        ),
      ],
    },
  })
}
