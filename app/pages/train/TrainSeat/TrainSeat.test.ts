import { expect, it } from 'vitest'
import {
  aJourney,
  answerDialogs,
  aPassenger,
  asked,
  aTrain,
  aTrainItem,
  aTrainSeat,
  dialog,
  dialogs,
  fill,
  goBack,
  host,
  openPage,
  route,
  startApp,
  tap,
  text,
  wait,
} from '@host/testing'
import { useJourneyStore, usePsgStore, useRefundStore, useTrainStore } from '@/core'
import type { TrainParams, TrainTickets } from '@/core/records/train'
import type { UserVO } from '@/core/records/user'

const params = () => useTrainStore().trainParams

interface Case {
  tickets?: TrainTickets
  /** The tickets that the list showed, and those that there are by now. */
  shown?: number
  left?: number
  fields?: TrainParams
  userVO?: UserVO
}

/** Two travellers before a train with one class. */
function prepare({ tickets, shown = 20, left = shown, fields, userVO }: Case = {}) {
  startApp({ userVO })
  usePsgStore().COMMIT_SELECT_PSG([aPassenger({ psgParId: 7 }), aPassenger({ parId: 10_002 })])
  useTrainStore().COMMIT_TRAIN_PARAMS({
    depDate: '2026-01-05',
    tickets: {
      ticketModel: '1',
      channel: '2',
      canGrabTicket: '1',
      trainPurchaseFee: 20,
      sameWayServiceFee: 2,
      ...tickets,
    },
    trainVO: aTrain({ trainIndex: 4, seatList: [aTrainSeat({ seatIndex: 2, leftNumber: String(shown) })] }),
    ...fields,
  })
  host.answers.querytTicketNum = () => ({ checkTktNumFlag: left > 0, surplusTktNum: left })
}

async function choose(times = 1) {
  await openPage('/train/seat')
  await tap(/^(预订|抢票|无票)$/, { times })
}

it.each<[string, Case, object]>([
  ['an own account', {}, { serviceFee: 5, agentFee: 0, grabFee: 0, techService: 2 }],
  ['the agent', { tickets: { ticketModel: '0' } }, { techService: 0, trainPurchaseFee: 20 }],
  ['a grab', { shown: 0 }, { grabFee: 15, techService: 2 }],
  ['a grab in a plain channel', { shown: 0, tickets: { channel: '1' } }, { grabFee: 0, techService: 0 }],
])('works out the fees of %s, once', async (_, given, fees) => {
  prepare(given)
  answerDialogs()
  await choose(2)
  expect(route().name).toBe('TrainBook')
  expect(asked('querytTicketNum')).toMatchObject([{ psgNum: 2, travelTime: '2026-01-05', seatType: '3' }])
  expect(params()).toMatchObject({ trainPlusFee: [fees], isTicketGrab: given.shown === 0 })
})

it.each<[string, Case]>([
  ['where the company does not grab', { shown: 0, tickets: { canGrabTicket: '0' } }],
  ['for the agent', { left: 1, tickets: { ticketModel: '0' } }],
  ['in a change', { left: 1, fields: { changeJourney: true } }],
])('offers no grab %s', async (_, given) => {
  prepare(given)
  answerDialogs()
  await choose()
  expect(dialogs().at(-1)).toBe('您所预订的车票余票不足')
  expect(route().name).toBe('TrainSeat')
})

it.each([
  [0, 6, '该车现在有票，是否需要直接预订?', '取消'],
  [20, 1, '您所预订的车票余票不足，是否需要抢票?', '我再看看'],
])(
  'shows the new count when %i tickets have become %i and the user declines',
  async (shown, left, question, no) => {
    prepare({ shown, left })
    await choose()
    expect(dialog()).toBe(question)
    await tap(no)
    expect(text()).toContain(`550${left}张`)
    expect(asked('queryTrainServiceFee')).toEqual([])
  },
)

it('asks the server nothing for a choice that the agent can’t buy, or that isn’t the journey’s model', async () => {
  prepare({ shown: 1, tickets: { ticketModel: '0' } })
  await choose()
  expect([dialogs(), asked('trainValidateTime')]).toEqual([[], []])

  prepare({ tickets: { ticketModel: '0' }, fields: { addJourney: true } })
  useJourneyStore().COMMIT_JOURNEY_VO(aJourney({ trainItemVOList: [aTrainItem()] }))
  await choose()
  expect(dialog()).toContain('火车票预订模式已变更')
  expect(asked('trainValidateTime')).toEqual([])
})

it.each([
  ['queryTrainServiceFee', { hasServiceFee: null, serviceFee: null }, 'TrainBook'],
  ['queryTrainServiceFee', { hasServiceFee: '1' }, 'TrainSeat'],
  ['queryTrainAgentFee', null, 'TrainBook'],
  ['queryTrainGrabFee', null, 'TrainSeat'],
  ['queryTrainGrabFee', 0, 'TrainBook'],
] as const)(
  'needs the amount of a fee only where one applies: %s answers %j',
  async (operation, answer, page) => {
    prepare({ shown: 0 })
    host.answers[operation] = () => answer
    answerDialogs()
    await choose()
    expect(route().name).toBe(page)
    expect(dialogs().includes('服务器没有返回数据，请稍后重试')).toBe(page === 'TrainSeat')
  },
)

it('ends every choice at night', async () => {
  prepare()
  host.wish('trains: night')
  await choose()
  expect(dialog()).toBe('当日23：20至次日5：10不可进行火车票操作')
  expect(asked('querytTicketNum')).toEqual([])
})

it.each([
  ['trainValidateTime', true],
  ['querytTicketNum', true],
  ['queryTrainAgentFee', false],
] as const)(
  'neither changes nor books for a user who has left during %s',
  async (operation, changeJourney) => {
    prepare({ fields: { changeJourney } })
    host.trouble(operation, { slow: 20_000 })
    await choose()
    await goBack()
    await wait(30_000)
    expect(asked('trainSubmitChgApply')).toEqual([])
    expect(route().path).toContain('outside')
  },
)

it('lets the user choose the model where the company allows both', async () => {
  prepare({ tickets: { ticketModel: '2' } })
  await openPage('/train/seat')
  await tap('订', { near: '+20元 优购预订' })
  await tap('确认接受')
  expect(params().tickets?.selectTicketModel).toBe('0')
})

it('submits the crew’s change again from the supplement question after the SMS check', async () => {
  prepare({ fields: { changeJourney: true }, userVO: { cfgUserLevel: '0' } })
  useRefundStore().updateAlertJourneyVO({
    trainItemVO: aTrainItem(),
    changeReason: '改期',
    changeMobile: '139',
  })
  host.answers.supAmountForSubmitTrainChgApply = () => ({ usedSuppAmount: '12.5' })
  host.answers.trainSubmitChgApply = () => {}
  host.trouble('trainSubmitChgApply', { code: 'YEE_ERROR_108' })
  answerDialogs()
  await choose()
  host.trouble('trainSubmitChgApply')
  await fill('验证码', '123456')
  await tap('确定')

  expect(dialogs().filter((message) => message.includes('升级补差12.5元'))).toHaveLength(2)
  expect(asked('querytTicketNum')).toHaveLength(1)
  expect(asked('trainSubmitChgApply')[1]).toEqual({
    chgPsgIds: [10_001, 10_002],
    selectPsgParIdList: [7, -100_002],
    applyBCDesc: '改期',
    phoneNo: '139',
    trainApplyPsgPO: {},
    trainItemId: 1,
    trainInfoIndex: 4,
    trainSeatInfoIndex: 2,
    contrPolicy: '0',
  })
  expect(dialogs()).toContain('改签申请已提交')
})
