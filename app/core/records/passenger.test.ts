import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it } from 'vitest'
import { useLoginStore } from '@/core/stores/login'
import { tempPassengersToRecords, toBookingPassengers, type SelectedPerson } from './passenger'

const policy = { travelPolicyId: 1 }
const person: SelectedPerson = {
  parId: 7,
  parChnName: '陈静',
  hostName: 'CHEN/JING YI',
  gender: 'M',
  costCenter: '研发部',
  costCenterType: '2',
  travelProxy: policy,
  certCardVOAPPs: [{ type: '1', certNO: '110105198206150227' }],
}
const traveller = {
  seqId: 9,
  name: '高远',
  sex: 'M',
  mobilePhone: '13900009001',
  mail: 'gy@mail.com',
  engsName: 'GAO',
  tempPsgCertPOs: [{ certType: '2', certNo: 'G1' }],
}

beforeEach(() => setActivePinia(createPinia()))

it('puts persons first and gives temporary travellers their cost centre and policy', () => {
  const [first, second] = toBookingPassengers([traveller, person])
  expect(first).toMatchObject({
    parId: 7,
    gender: 'F',
    engsName_edit: 'CHEN',
    enggName_edit: 'JING YI',
    costCenterType: '2',
  })
  expect(second).toMatchObject({
    seqId: 9,
    parChnName: '高远',
    hostName: '高远',
    gender: 'M',
    mobile: '13900009001',
    email: 'gy@mail.com',
    engsName_edit: 'GAO',
    costCenter: '研发部',
    costCenterType: '2',
    travelProxy: policy,
  })
})

it('takes the cost centre of the user when no person is chosen', () => {
  useLoginStore().userVO = { parInfo: { costCenter: '市场部', travelProxy: policy } }
  expect(toBookingPassengers([{ ...traveller, costCenter: '自费' }])[0]).toMatchObject({
    costCenter: '自费',
    costCenterType: '1',
    travelProxy: policy,
  })
})

it('drops the rules for a user who books outside of them', () => {
  useLoginStore().userVO = { userManageType: '1' }
  for (const passenger of toBookingPassengers([person, traveller])) {
    expect(passenger).not.toHaveProperty('travelProxy')
    expect(passenger).toHaveProperty('costCenter', '研发部')
  }
})

it('keeps a temporary traveller whole when the selection is converted again', () => {
  const [converted] = toBookingPassengers([traveller])
  expect(toBookingPassengers([converted])).toEqual([converted])

  const fromJourney = {
    seqId: -2,
    psgParId: -2,
    parChnName: '高远',
    mobile: '139',
    certCardVOAPPs: [{ type: '2', certNO: 'G1', defaultCert: true }],
  }
  expect(toBookingPassengers([fromJourney])[0]).toMatchObject(fromJourney)
})

it('lists temporary travellers like persons', () => {
  expect(tempPassengersToRecords([traveller, { name: '无证' }])).toMatchObject([
    { parChnName: '高远', gender: 'M', certCardVOAPPs: [{ certName: '护照', certNO: 'G1' }] },
    { parChnName: '无证', certCardVOAPPs: [] },
  ])
})
