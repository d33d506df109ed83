import type { FlightSolution } from '../../../../app/core/records/flight'
import { policies } from '../../world/company'
import { premiumFrom } from '../../world/flight/flights'
import { Refusal } from '../../refusal'
import type { Answers, Session } from '../answer'
import { foundFare, foundFlight } from './flight'

/** The leg and the place in its search of a fare that the user has chosen. */
interface Chosen {
  sequenceOd: number
  owSolutionGroupIndex?: number
  owSolutionIndex?: number
}

const chosenFare = (session: Session, chosen: Chosen) =>
  foundFare(session, chosen.sequenceOd, chosen.owSolutionGroupIndex, chosen.owSolutionIndex)

/** What fares cost in the search that have become dearer since. */
const searched = new WeakMap<FlightSolution, FlightSolution>()

/** How a fare becomes dearer; a premium fare goes with the plain one. */
function priceChange(session: Session, chosen: Chosen) {
  const owSolutionIndex = chosen.owSolutionIndex! % premiumFrom
  const plain = chosenFare(session, { ...chosen, owSolutionIndex })
  const { price, discount } = searched.get(plain) ?? plain
  const priceOld = Number(price) + Number(chosenFare(session, chosen).price) - Number(plain.price)
  return { plain, priceOld, priceNew: priceOld + 130, discountNew: Number(discount) + 1 }
}

/** What is sold with a ticket: the kind, what it holds, and its price. */
const services: [productType: string, productDetail: string, price: number][] = [
  ['接送机', '含出发地送机或到达地接机一次，经济型车，30公里以内，超出部分按实际里程另付。', 80],
  ['贵宾休息室', '凭登机牌可使用出发机场贵宾休息室一次，含简餐、饮料与淋浴。', 120],
  ['行李与选座', '额外10公斤托运行李；<br/>起飞前24小时起可免费选择前排座位。', 150],
  // The services stand in place of the plain fare, so one of them has to be had at its price.
  ['优先登机', '可在登机口走优先通道，先于经济舱其他旅客登机。', 0],
]

/** Refund, change and transfer; "%" of the ticket price, dearer tickets lose less. */
function refundRules(discount: number) {
  if (discount < 4) return []
  const [before, after] = discount < 7 ? [30, 60] : [5, 10]
  return [
    `退票：起飞前48小时以外收取票面价${before}%\n起飞前48小时以内及起飞后收取票面价${after}%`,
    `改期：起飞前48小时以外免费\n起飞前48小时以内及起飞后收取票面价${before}%，另付舱位差价`,
    discount < 7 ? '签转：不得签转' : '签转：允许签转，另付差价',
  ]
}

export const enjoyFlyingProducts = ({ price, cnTax, yqTax }: FlightSolution) =>
  services.map(([productType, productDetail, extra], index) => ({
    productNo: `YX${index + 1}`,
    productName: productType,
    productType,
    productDetail,
    ticketPrice: Number(price) + extra,
    airportTax: cnTax,
    fuelTax: yqTax,
    serviceFee: 0,
    agentServiceFee: 0,
  }))

export const cabin: Answers = {
  querySpecificClassAllPrice: (
    { fightQueryType, solutionGroupIndex }: { fightQueryType: string; solutionGroupIndex?: number },
    _world,
    session,
  ) => foundFlight(session, Number(fightQueryType), solutionGroupIndex),

  getEnjoyFlyingPrice: (
    fields: { isRT: string; solutionGroupIndex?: number; solutionIndex?: number },
    _world,
    session,
  ) => {
    const fare = foundFare(session, Number(fields.isRT), fields.solutionGroupIndex, fields.solutionIndex)
    return enjoyFlyingProducts(searched.get(fare) ?? fare)
  },

  queryFlightRule: (
    fields: { isReturn: number; solutionGroupIndex?: number; solutionIndex?: number },
    _world,
    session,
  ) => {
    const fare = foundFare(session, Number(fields.isReturn), fields.solutionGroupIndex, fields.solutionIndex)
    if (fare.source === 'LCC_NDC') {
      return [
        { refundAndReissues: ['退票#不得退票，仅退税费'], baggageAllow: ['手提行李7公斤', '无免费托运行李'] },
      ]
    }
    const [{ cabinType }] = fare.flightVOForAppList
    const baggageAllow = { C: '托运行李30公斤', F: '托运行李40公斤', Y: '托运行李20公斤' }[cabinType ?? '']
    return [{ refundAndReissues: refundRules(Number(fare.discount)), baggageAllow }]
  },

  /** Of seven flights in a row, one has become dearer and one is sold out. */
  checkPriceAndCabin: (fields: Chosen, _world, session) => {
    const { cnTax, yqTax } = chosenFare(session, fields)
    const turn = fields.owSolutionGroupIndex! % 7
    if (turn === 5) throw new Refusal('BIZ_CABIN_SOLD_OUT', '舱位余座不足，请重新选择')
    if (turn !== 2) return { checkResult: '0' }
    const { priceOld, priceNew, discountNew } = priceChange(session, fields)
    return {
      checkResult: '1',
      checkFailedMessage: `您选择的舱位价格已由${priceOld}元变为${priceNew}元，是否继续预订？`,
      priceNew,
      discountNew,
      totalNewCnTax: cnTax,
      totalNewYqTax: yqTax,
    }
  },

  /** Comes once the traveller has taken the new price, which the order then has. */
  checkPolicyAndCountFees: (fields: Chosen & { travelPolicyId?: number }, _world, session) => {
    const limit = policies.find(({ travelPolicyId }) => travelPolicyId === fields.travelPolicyId)?.discount
    const { plain, discountNew } = priceChange(session, fields)
    if (!searched.has(plain)) {
      searched.set(plain, { ...plain })
      Object.assign(plain, { price: Number(plain.price) + 130, discount: discountNew })
    }
    return { owList: limit && discountNew > limit ? [{ reasonDesc: `折扣高于差旅标准：${limit}折` }] : [] }
  },
}
