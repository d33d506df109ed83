import { beforeEach, expect, it } from 'vitest'
import { changeTrainPassengers, journeyPassengers } from '@/core/records/journeyPassengers'
import { useJourneyStore, usePsgStore, useRefundStore } from '@/core/stores/booking'
import { useLoginStore } from '@/core/stores/login'
import { asked, host, resultOf, startApp } from '@host/testing'
import { queryParInfo, queryTempPsg, queryTravelPolicy } from './people'

beforeEach(() => startApp())

it('asks for the policies of the user’s company, and lets the caller’s fields win', async () => {
  const { corpCode, corpId, agentId } = useLoginStore().userVO
  const policies = await resultOf(queryTravelPolicy({ departmentIdEq: 2, numPerPage: 20 }))
  expect(asked('queryTravelPolicy')[0]).toEqual({
    departmentIdEq: 2,
    numPerPage: 20,
    currentPage: -1,
    corpCodeEq: corpCode,
    corpIdEq: corpId,
    agentIdEq: agentId,
  })
  expect(policies[0]).toHaveProperty('travelPolicyId')
})

it('refreshes the person of the user', async () => {
  host.world.people[0].mobile = '13900000000'
  await resultOf(queryParInfo())
  expect(useLoginStore().userVO.parInfo).toMatchObject({ mobile: '13900000000', birthday: '1990-03-07' })
  expect(host.requests[0].data).toEqual({})
})

it('lists temporary travellers like persons', async () => {
  const { resultList } = await resultOf(queryTempPsg({ currentPage: 1, numPerPage: 20 }))
  expect(resultList?.[0]).toMatchObject({ parChnName: '高远', certCardVOAPPs: [{ certName: '身份证' }] })
})

it('takes the travellers of a journey with their certificates and its policy', async () => {
  useJourneyStore().COMMIT_JOURNEY_VO({
    travelPolicyId: 302,
    apvruleId: 5,
    costCenterInfo: '研发部',
    passengerVOList: [
      { psgParId: 10001, psgName: '张伟', hostName: 'ZHANG/WEI' },
      { psgParId: -2, psgName: '高远', isTempPsg: '1', hostName: 'GAO/YUAN', certNo: 'G1', certType: '2' },
    ],
  })
  const [person, traveller] = await resultOf(journeyPassengers())
  expect(person).toMatchObject({
    parId: 10001,
    hostName: 'ZHANG/WEI',
    engsName: 'ZHANG',
    costCenter: '研发部',
    apvrule: { apvRuleId: 5 },
    certCardVOAPPs: [{ type: '1', defaultCert: true }, { type: '2' }],
  })
  expect(person.travelProxy).toHaveProperty('travelPolicyId', 302)
  expect(traveller).toMatchObject({
    parId: undefined,
    seqId: -2,
    hostName: '高远',
    certCardVOAPPs: [{ certNO: 'G1', certName: '护照', defaultCert: true }],
  })
})

it('keeps every temporary traveller of a journey, whose ids may all be -1', async () => {
  useJourneyStore().COMMIT_JOURNEY_VO({
    passengerVOList: ['高远', '林晓'].map((psgName) => ({ psgParId: -1, psgName, isTempPsg: '1' })),
  })
  usePsgStore().COMMIT_SELECT_PSG(await resultOf(journeyPassengers()))
  expect(usePsgStore().selectPsg.map(({ parChnName }) => parChnName)).toEqual(['高远', '林晓'])
})

it('takes the travellers of a train change', async () => {
  useRefundStore().updateAlertJourneyVO({
    trainItemVO: { passengerVOList: [{ passengerId: 0, psgName: '高远', departMentId: 3 }] },
  })
  expect(await changeTrainPassengers()).toMatchObject([
    { parId: undefined, parChnName: '高远', departmentId: 3, costCenterType: '1', travelProxy: null },
  ])
})
