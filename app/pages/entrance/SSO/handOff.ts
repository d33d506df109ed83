import type { RouteLocationRaw } from 'vue-router'
import {
  FlowEnded,
  queryParByEmpNos,
  stillOnPage,
  toBookingPassengers,
  useApvOrderStore,
  useLoginStore,
  usePsgStore,
} from '@/core'
import { isPrivate } from '@/core/records/booking'
import { choosesFlightFirst } from '@/core/stores/login'
import { Dialog } from '@/lib'
import { queryApvFormShow, queyApvInfoByApvNo } from '@/services/approval'
import type { Ticket } from './signIn'
import { targetOf, type Target } from './targets'

/** Puts what the ticket carries into the stores, and gives the page that takes the entry's place. */
export async function handOff(ticket: Ticket): Promise<RouteLocationRaw> {
  const target = targetOf(ticket.targetType)
  const { applyApprovalFormNo, otherApvNo, journeyNo } = ticket.params

  if (target.right && !target.right(useLoginStore().userVO)) return homeAfter(target.refusal)
  if (target.name === 'ApvOrderDetail' && applyApprovalFormNo) return approvalForm(applyApprovalFormNo)
  if (target.books && otherApvNo && !isPrivate(ticket.params)) return outsideApproval(ticket, target)
  if (target.name === 'FlightQuery' && choosesFlightFirst()) return { name: target.name }
  if (target.books) return travellerChoice(target)
  return {
    name: target.name,
    query: {
      journeyType: target.kind,
      routeParams: JSON.stringify({ id: journeyNo }),
      approvalFormNo: ticket.marlundApprovalFormNo,
    },
  }
}

const travellerChoice = ({ kind, name }: Target) => ({
  name: 'ChoosePsg',
  query: { type: kind, routeName: name },
})

/** However the alert is closed: behind it lies an empty page. */
async function homeAfter(message?: string) {
  await stillOnPage(Dialog.alert(message).catch(() => {}))
  return { name: 'Home' }
}

async function approvalForm(applyApprovalFormNoEq: string) {
  const form = await queryApvFormShow({ applyApprovalFormNoEq })
  if (!form || !Object.keys(form).length) return { name: 'Home' }
  useApvOrderStore().COMMIT_APVORDER_ITEM(form)
  return { name: 'ApvOrderDetail', query: { fromSSO: 'true' } }
}

async function outsideApproval({ corpCode: corpCodeEq, params }: Ticket, target: Target) {
  const { otherApvNo = '', empNos } = params
  const { userVO } = useLoginStore()
  // The form says who travels, so the travellers come before the flights.
  userVO.corpPrefConfig = { ...userVO.corpPrefConfig, commonBookConfig: '1' }

  const forms = useApvOrderStore()
  forms.COMMIT_APVORDER(await queyApvInfoByApvNo({ otherApvNo, corpCodeEq }))
  forms.COMMIT_EXTERNAL_APVORDER(otherApvNo)
  if (!empNos) return travellerChoice(target)

  const answer = await queryParByEmpNos({ employeeListIn: empNos.split(','), corpCodeEq }).catch(
    (failure: unknown) => {
      if (failure instanceof FlowEnded) return failure
      throw failure
    },
  )
  if (answer instanceof FlowEnded) {
    // The road to the server has said the same, in an alert that nobody can wait for.
    Dialog.closeAll()
    return homeAfter(answer.envelope?.messageDescription || '数据请求失败')
  }
  usePsgStore().COMMIT_SELECT_PSG(toBookingPassengers(answer))
  return travellerChoice(target)
}
