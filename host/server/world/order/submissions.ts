import type { OrderSubmission } from '../../../../app/services/journey'
import { Refusal } from '../../refusal'
import { askApprover } from '../approval/approvals'
import { storeFile } from '../files'
import type { Journey } from './journeyRecord'
import { moveJourney } from './journeys'
import type { User } from '../account/users'
import { subject, type World } from '../world'

export interface ApprovalForm extends OrderSubmission {
  selectedApvers?: string
  approvalUrgency?: string
  submitDirectly?: string
}

/** The transaction password of a user who hasn't set another. */
export const firstPayPwd = '246810'

/** The transaction passwords that users have set, by user id. */
export const payPasswords = subject(() => new Map<number, string>())

export function checkPayPwd(world: World, journey: Journey, user: User, payPwd?: string) {
  if (journey.isPayPwd && journey.isPayPwd !== '0') checkOwnPayPwd(world, user, payPwd)
}

export function checkOwnPayPwd(world: World, user: User, payPwd?: string) {
  if (payPwd !== (payPasswords(world).get(user.userId) ?? firstPayPwd)) {
    throw new Refusal('BIZ_PAY_PWD_WRONG', '交易密码错误')
  }
}

const places = ['', 1, 2, 3, 4] as const

/** The pictures take the places that the journey has left. */
export function attachPictures(world: World, journey: Journey, form: OrderSubmission) {
  const pictures = places.flatMap((place) => form[`attachFile${place}`] ?? [])
  const free = places.map((place) => `icsAttachment${place}`).filter((field) => !journey[field])
  for (const [index, { fileName, fileContent }] of pictures.slice(0, free.length).entries()) {
    journey[free[index]] = storeFile(world, fileName, fileContent)
  }
}

/** What the traveller has filled in stays on the journey. */
export function keepForm(world: World, journey: Journey, form: OrderSubmission) {
  const { travelPurpose, description, customFieldVals } = form
  if (travelPurpose !== undefined) journey.travelPurpose = travelPurpose
  if (description !== undefined) Object.assign(journey, { description, appJourneyDesc: description })
  if (customFieldVals) journey.customFieldVals = customFieldVals.filter(({ inputValueChn }) => inputValueChn)
  attachPictures(world, journey, form)
}

/** The approvers are named in the order of their levels. */
export function sendToApprovers(world: World, journey: Journey, form: ApprovalForm) {
  const { selectedApvers = '', approvalUrgency, submitDirectly } = form
  Object.assign(moveJourney(journey, 'sendForApproval'), { approvalUrgency, submitDirectly })
  journey.chosenApvers = selectedApvers.split(',').map(Number)
  askApprover(world, journey, 1)
}
