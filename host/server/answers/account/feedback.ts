/*
 * Keeps the problems that users report and lets them be read again. `saveProblem` writes to the
 * list that `problems` holds for the world, and the queries read that same list.
 */
import type { NewProblem } from '../../../../app/services/problemFeedBack'
import { Refusal } from '../../refusal'
import { problems } from '../../world/account/problems'
import type { World } from '../../world/world'
import { page, type Answers } from '../answer'

function findProblem(world: World, id: string) {
  // The id comes as text while stored ids are numbers.
  const problem = problems(world).find((one) => one.id === Number(id))
  if (!problem) throw new Refusal('BIZ_PROBLEM_NOT_EXISTS', '该问题不存在')
  return problem
}

export const feedback: Answers = {
  saveProblem({ chnsName, employeeNo, type, title, content }: NewProblem, world, { user }) {
    const id = world.nextNumber()
    // Put in front, so the newest problem opens page 1.
    problems(world).unshift({
      id,
      serialNo: `FK${id}`,
      status: '0',
      chnsName: chnsName ?? undefined,
      employeeNo: employeeNo ?? undefined,
      submitAccount: user.userName,
      createTime: Date.now(),
      type: String(type),
      title,
      content,
      replies: [],
    })
  },

  // Filtered before paging, so that `totalCount` covers just the user's own problems.
  queryProblemPage: (paging: Parameters<typeof page>[1], world, { user }) =>
    page(
      problems(world).filter(({ submitAccount }) => submitAccount === user.userName),
      paging,
    ),

  queryProblemById: (id: string, world) => findProblem(world, id),
  queryReplyByProblemId: (id: string, world) => findProblem(world, id).replies,
}
