/** What a form of the Marlund edition allows, product by product. */
import { useLoginStore } from '@/core'
import type { Id } from '@/core/records/person'
import { isEmpty, rounded } from '@/data'
import type { MarlundForm } from '@/services/marlund'
import { products, type Product } from '@/services/rules/approval/products'

export interface FormPart {
  product: Product
  title: string
  /** Texts from the server, which may hold markup. */
  standards: string[]
  journeyNos: Id[]
  canBook: boolean
}

/** The least that any traveller may add to the company's price, and what he has left of it. */
export function supplementAmountOf({ passengerList = [] }: MarlundForm) {
  const amounts = passengerList
    .filter(({ supplementAmount }) => !isEmpty(supplementAmount))
    .map(({ supplementAmount, availableSuppAmount }) => ({
      minAmount: Number(supplementAmount),
      availableAmount: Number(availableSuppAmount ?? 0),
    }))
  return amounts.sort((one, other) => one.minAmount - other.minAmount).at(0)
}

export function supplementText(form: MarlundForm) {
  const { minAmount = 0, availableAmount = 0 } = supplementAmountOf(form) ?? {}
  if (minAmount <= 0) return ''
  if (availableAmount > minAmount) return `${minAmount}`
  const used = rounded(minAmount - availableAmount)
  return `${minAmount} ( 已使用:${used} 剩余:${availableAmount} )`
}

/** Without an air part, some users may still fly, at the price of the train. */
function airPart({ airBook, trainBook }: MarlundForm): FormPart | undefined {
  if (!airBook && useLoginStore().userVO.marlundTrainFlightPriceCompareFlag !== '1') return undefined
  return {
    product: 'flight',
    title: '交通工具：飞机',
    standards: airBook?.cabinType ? [airBook.cabinType] : [],
    journeyNos: airBook?.airJourneyNo ?? [],
    canBook: Boolean((airBook ?? trainBook)?.canBook),
  }
}

const trainPart = ({ trainBook }: MarlundForm): FormPart | undefined =>
  trainBook && {
    product: 'train',
    title: '交通工具：火车',
    standards: [trainBook.highestSeat ?? ''],
    journeyNos: trainBook.trainJourneyNo ?? [],
    canBook: Boolean(trainBook.canBook),
  }

const hotelPart = ({ hotelBook, passengerList = [] }: MarlundForm): FormPart | undefined =>
  hotelBook && {
    product: 'hotel',
    title: '住宿：酒店',
    standards: [
      `${hotelBook.hotelPrice ?? ''}`,
      hotelBook.roomNights ? `最多入住：${hotelBook.roomNights}天` : '酒店入住天数不限制',
    ],
    journeyNos: hotelBook.hotelJourneyNo ?? [],
    canBook: passengerList.some(({ hotelJourneyNo }) => !hotelJourneyNo),
  }

/** A booking page that asks for a form can only be given its own product. */
export function partsOf(form: MarlundForm, journeyType?: string) {
  const isOver = ['0', '2', '3'].includes(form.approvalStatus ?? '')
  const isUsable = Boolean(form.bookAuth) && !form.approvalLockStatus && !isOver
  const isAskedFor = (product: Product) => !journeyType || journeyType === products[product].bookingPage
  return [airPart(form), trainPart(form), hotelPart(form)]
    .filter((part) => part !== undefined)
    .map((part) => ({ ...part, canBook: part.canBook && isUsable && isAskedFor(part.product) }))
}
