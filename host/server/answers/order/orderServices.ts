/*
 * Answers questions about extras around an order: a prompt, a check on airlines, and addresses
 * that outsideAddress builds from the session's origin and a label ending in the given number.
 */
import { outsideAddress } from '../../outside'
import type { Answers } from '../answer'

/** What partners offer beside a flight: luggage delivery, lounges, and the electronic itinerary. */
export const orderServices: Answers = {
  getBaggagePrompt: () => '行李配送由第三方提供，费用需自行支付，不计入差旅订单。是否继续？',
  getBaggageDeliveryUrl: ({ oriSono }: { oriSono: number }, _, { origin }) =>
    outsideAddress(origin, `行李配送 ${oriSono}`),

  getOrderVipUrl: (journeyNo: number, _, { origin }) => outsideAddress(origin, `贵宾室预订 ${journeyNo}`),
  getVipOrderQueryH5url: ({ supplierOrderNoEq }: { supplierOrderNoEq: string }, _, { origin }) =>
    outsideAddress(origin, `贵宾室订单 ${supplierOrderNoEq}`),

  // An empty list passes too, since `every` holds for no elements; ['CA', 'MF'] fails on its
  // second code.
  orderJudgeEleAuth: ({ airlineList }: { airlineList: string[] }) =>
    airlineList.every((airline) => ['CA', 'MU', 'CZ', 'HU'].includes(airline)),
}
