import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, describe, expect, it } from 'vitest'
import {
  resetBookingStores,
  useCarStore,
  useFlightStore,
  usePsgStore,
  useRefundStore,
  useTravelStore,
} from './booking'
import { useHybridToH5Store } from './handover'
import { useLoginStore } from './login'

beforeEach(() => setActivePinia(createPinia()))

describe('travellers', () => {
  it('keeps the first record of each', () => {
    const kept = [{ parId: 1 }, { seqId: 5 }, { psgParId: -3 }, { psgParId: 8, seqId: 6 }]
    usePsgStore().COMMIT_SELECT_PSG([
      ...kept,
      { parId: 1, mobile: 'again' },
      { seqId: 5, mobile: 'again' },
      { psgParId: -3, mobile: 'again' },
    ])
    expect(usePsgStore().selectPsg).toEqual(kept)
    // Told apart by `seqId`, though the number of an earlier one is the same.
    usePsgStore().COMMIT_SELECT_PSG([{ psgParId: 8, seqId: 6 }, { psgParId: 8 }])
    expect(usePsgStore().selectPsg).toHaveLength(2)
  })

  const certs = [
    { type: '2', certNO: 'old' },
    { type: '2', certNO: 'new', expiryDate: '2031-01-01' },
  ]
  const user = { parId: 7, parChnName: '张伟', contactName: '刘洋', emgName: '家人', emgMobile: '110' }

  it('offers the user as contact behind the travellers, and leaves the login record whole', () => {
    useLoginStore().userVO = { parInfo: { ...user, certCardVOAPPs: certs } }
    usePsgStore().COMMIT_SELECT_PSG([{ parId: 1, parChnName: '陈静' }])
    expect(usePsgStore().contactPsg).toMatchObject([
      { contact_index: 0, parChnName: '陈静', defaultContact: false },
      { contact_index: 1, parChnName: '张伟', defaultContact: true, certCardVOAPPs: [{ certNO: 'new' }] },
      { contact_index: 2, parChnName: '刘洋', parId: 7, defaultContact: false },
      { contact_index: 3, parChnName: '家人', mobile: '110', defaultContact: false },
    ])
    expect(useLoginStore().userVO.parInfo?.certCardVOAPPs).toEqual(certs)
  })

  it('takes the user among the travellers as contact', () => {
    useLoginStore().userVO = { parInfo: { parId: 7 } }
    usePsgStore().COMMIT_SELECT_PSG([{ parId: 1 }, { psgParId: 7 }])
    expect(usePsgStore().contactPsg.map(({ defaultContact }) => defaultContact)).toEqual([false, true])
  })
})

it('clears the chosen car with a new form, unless told to keep it', () => {
  const store = useCarStore()
  const form = { carInfo: { productUuid: 'A' } }
  store.COMMIT_CAR_PARAMS(form, 'JJ', false)
  expect(store.carParams.JJ.carInfo).toEqual({ productUuid: 'A' })
  store.COMMIT_CAR_PARAMS(store.carParams.JJ, 'JJ')
  expect(store.carParams.JJ.carInfo).toBeNull()
})

it('gives every traveller of a travel order the chosen project', () => {
  const store = useTravelStore()
  store.travelList[0].psg = [{ parId: 1, costCenter: '研发部' }]
  store.updateTravelPsgConstCenter({
    costCenterType: '2',
    consterVO: { costCenterName: '北辰/登月', depId: 3, itemId: 4, itemName: '登月' },
  })
  expect(store.travelList[0].psg[0]).toMatchObject({
    parId: 1,
    costCenter: '北辰/登月',
    costCenterType: '2',
    departmentId: 4,
    departmentName: '登月',
  })
})

it('never shares a blank plan', () => {
  const store = useTravelStore()
  store.clearTravelDetail()
  store.travelList[0].psg.push({ parId: 1 })
  expect(store.travelFormData.psg).toEqual([])
  store.clearTravelDetail()
  expect(store.travelList).toEqual([store.travelFormData])
})

it('resets the booking flows and nothing else', async () => {
  useLoginStore().userVO = { corpCode: 'beichen' }
  useHybridToH5Store().COMMIT_INTER_MODIFY_PSG({ parId: 1 })
  useFlightStore().COMMIT_FLIGHT_PARAMS({ fakeRT: true })
  useRefundStore().updateAlertInfoVO({ reason: '会议改期', mobile: '139' })
  expect(useRefundStore().getAlertInfoVO.reason).toBe('会议改期')

  await resetBookingStores()
  expect(useLoginStore().userVO.corpCode).toBe('beichen')
  expect(useHybridToH5Store().interModifyPsgInfo).toEqual({})
  expect(useFlightStore().flightParams).toEqual({})
  expect(useRefundStore().alertInfoVO).toEqual({ reason: '', mobile: '' })
})
