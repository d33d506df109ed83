/*
 * Opens refund and change widgets one at a time through the host's testing helpers and checks what
 * they show or emit. The approver cases share one rule with its list of approvers, and an `open`
 * helper that hands back a reader for the latest event. The change cases pass small records
 * instead, with `isRefund: false` or `type: 'change'`, and match the text on the screen.
 */
import { describe, expect, it } from 'vitest'
import { controls, isDisabled, openWidget, settle, tap, text } from '@host/testing'
import ChooseApvPsg from './approval/ChooseApvPsg.vue'
import FlightRefundDetailInsureItem from './detail/FlightRefundDetailInsureItem.vue'
import FlightRefundDetailItem from './detail/FlightRefundDetailItem.vue'
import TrainChgRefundList from './list/TrainChgRefundList.vue'

describe('the approver choice', () => {
  // Ids 3 and 4 share a name on level 1, so one tap on that name has to give "3,4". Ids 1 and 2
  // stand first on their levels, which gives "1,2" for an urgent application.
  const apverVOList = [
    { apverLevel: '1', apverParId: 1, apverName: '陈静' },
    { apverLevel: '2', apverParId: 2, apverName: '孙涛' },
    { apverLevel: '1', apverParId: 3, apverName: '赵敏' },
    { apverLevel: '1', apverParId: 4, apverName: '赵敏' },
  ]

  async function open(psgParId = 10_001) {
    const wrapper = await openWidget(ChooseApvPsg, {
      applyInfoVO: { tktID: 9 },
      bcTktVO: { psgParId },
      apvRule: { chooseApverMode: '0', sendApvMode: '0', apverVOList },
    })
    // The prop is set only after mounting, so the widget sees it change as it does when a page
    // opens it.
    await wrapper.setProps({ showRefundAlertApvPsg: true })
    await settle()
    // A function, because each 送审 emits again: every call reads the newest event, and gives
    // undefined before the first.
    return () => wrapper.emitted('refundApplyTktSave')?.at(-1)
  }

  it('chooses namesakes together, and begins anew on all levels for an urgent application', async () => {
    const handedBack = await open()
    await tap('1级审批人')
    await tap('赵敏')
    await tap('送审')
    expect(handedBack()).toEqual([{ tktID: 9, approvalUrgency: '0', selectedApvers: '3,4' }])

    // The widget is still open with "3,4" chosen. Changing the type has to drop that choice.
    await tap('审批类型')
    await tap('紧急送审')
    await tap('送审')
    expect(handedBack()).toEqual([{ tktID: 9, approvalUrgency: '1', selectedApvers: '1,2' }])
  })

  it('offers a temporary traveller nothing urgent', async () => {
    await open(-3)
    expect(isDisabled('审批类型')).toBe(true)
  })
})

describe('in a change', () => {
  it('the new flight has its own fields and tells its stop', async () => {
    const flightVO = {
      airlineShortName: '东航',
      airlineCode: 'MU',
      fltNo: '5102',
      cabinType: 'Y',
      cabinCode: 'V',
      departureDate: '2026-05-01',
      arrivalDate: '2026-05-01',
      departureTime: '08:00',
      arrivalTime: '10:35',
      takeOffStnCn: '首都',
      takeOffTerminal: 'T2',
      stopCityList: [{ cityName: '济南', arrivalTime: '09:00', departureTime: '09:30' }],
    }
    await openWidget(FlightRefundDetailItem, { flightVO, isRefund: false })
    await tap('经停济南')
    // The dots don't match a line break, so all of this has to stand in one line and in this
    // order. 08:00 to 10:35 makes the 2小时35分.
    expect(text()).toMatch(/东航MU5102 经济舱\(V\).*现航班.*首都T2.*2小时35分.*停.*到达时间：09:00/)
  })

  it('an insurance shows its old and its new policy', async () => {
    const insureVO = { name: '意外险', salePrice: '30', insureMaxNum: 1, insureStatus: '2' }
    const policies = {
      oAirLineCode: 'CA1',
      olderInsureNumbers: 'P1',
      nAirLineCode: 'CA2',
      insureNumbers: 'P2',
    }
    await openWidget(FlightRefundDetailInsureItem, {
      insureVO: { ...insureVO, ...policies },
      isRefund: false,
    })
    // Only the old policy, P1, carries the mark 已退保.
    expect(text().replaceAll(' ', '')).toBe('意外险:￥30.00x1份/人CA1:P1(已退保)CA2:P2')
  })

  it('a train list shows both trains with the new seat', async () => {
    // The order itself has no carriage or seat number, so the 01车03A expected beside G1 comes from
    // this record too.
    const trainChangedTktPO = { trainCode: 'G2', seatType: '2', trainBox: '01', trainSeatNo: '03A' }
    const order = {
      trainCode: 'G1',
      seatType: '3',
      passengerVOList: [{ trainBCStatus: '8', trainChangedTktPO }],
    }
    await openWidget(TrainChgRefundList, { type: 'change', monthData: [order] })
    expect(controls()[1]).toMatch(/旧车次.*G1 一等座 01车03A.*新车次.*G2 一等座 01车03A.*已改签/)
  })
})
