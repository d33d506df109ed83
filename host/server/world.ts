/*
 * Builds the world in memory and fills it with sample data. The plain lists come first, then the
 * journeys, which are made from the users and people already in it. Each sample journey is created
 * and then moved on by named steps until it reaches the state it should show. Dates are counted
 * from the present, so the samples stay recent whenever a world is made.
 */
import { at } from './clock'
import {
  createJourney,
  flightItem,
  hotelItem,
  moveJourney,
  noteApproval,
  trainItem,
  type Journey,
} from './journeys'
import { createAddresses, createPeople, createTempPassengers } from './people'
import { addUnpaidJourneys } from './unpaidJourneys'
import { createUsers } from './users'

/**
 * Everything the server knows: one company with its people, its rules (company.ts) and their journeys. What one answer
 * changes here, the next one finds.
 */
export function createWorld() {
  // Counted up before it is handed out, so the first number is 80001. The counter lives in this
  // closure, so each world counts for itself.
  let number = 80_000
  const world = {
    users: createUsers(),
    people: createPeople(),
    tempPassengers: createTempPassengers(),
    addresses: createAddresses(),
    journeys: [] as Journey[],
    errorReports: createErrorReports(),
    /** Between two cities. */
    flightsADay: 60,
    /** A number that nothing else has. */
    nextNumber: () => ++number,
  }
  // Needs the finished object, since it reads users and people from it and passes the world on to
  // the item builders. The unpaid journeys are added after these.
  addJourneys(world)
  addUnpaidJourneys(world)
  return world
}

interface ErrorReport {
  reportTime: number
  deviceCorp?: string
  appVersion?: string
  exceptionDesc?: string
}

/**
 * Taken from what createWorld returns, so a property added there is part of the type at once.
 */
export type World = ReturnType<typeof createWorld>

const beijing: [string, string, string, string] = ['PEK', '北京', '首都国际机场', 'T3']
const shanghai: [string, string, string, string] = ['SHA', '上海', '虹桥国际机场', 'T2']

/** One journey in each state that an order list shows, the newest last. */
function addJourneys(world: World) {
  // Goes by position: the first user is the traveller and the second the secretary, and person(0)
  // is the first of the people. Reordering those lists changes whose journeys these are.
  const [traveller, secretary] = world.users
  const person = (index: number) => world.people[index]
  const day = 86_400_000

  // The creation times run 40, 3, 2 and 1 days back through this function, which keeps the newest
  // last.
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
  moveJourney(visit, 'submit')
  moveJourney(visit, 'issue')

  // Shared by two journeys. The meeting spreads it into a new object with day 8, so the training
  // keeps day 9.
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
  // No step follows the approval note, so this journey stays where sending it for approval has
  // left it.
  moveJourney(meeting, 'sendForApproval')
  noteApproval(world, meeting, 10_003)

  // Never moved, so it shows the state that createJourney itself gives, here for a private
  // journey.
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

/**
 * The index serves as hours: the three reports are dated at(0), one hour before and two hours
 * before, newest first. The report is spread last, so a field of its own would win over the
 * defaults.
 */
const createErrorReports = (): ErrorReport[] =>
  [
    { deviceCorp: 'Apple', exceptionDesc: 'TypeError: undefined is not an object' },
    { deviceCorp: 'HUAWEI', exceptionDesc: 'ReferenceError: plan is not defined' },
    { deviceCorp: 'H5', exceptionDesc: 'ChunkLoadError: Loading chunk 12 failed' },
  ].map((report, hours) => ({ reportTime: at(0) - hours * 3_600_000, appVersion: '7.46.2', ...report }))
