import type { Problem, ProblemReply } from '../../../../app/services/problemFeedBack'
import { at } from '../clock'
import { subject } from '../world'

/** The feedback of all users, the newest first. */
export const problems = subject((): (Problem & { replies: ProblemReply[] })[] => [
  {
    id: 2202,
    serialNo: 'FK2202',
    status: '0',
    submitAccount: 'zhangwei',
    createTime: at(-1, '16:42'),
    type: '1',
    title: '希望酒店列表能按距离排序',
    content: '去客户现场时，想先看离得最近的协议酒店。',
    replies: [],
  },
  {
    id: 2201,
    serialNo: 'FK2201',
    status: '1',
    submitAccount: 'zhangwei',
    createTime: at(-9, '09:15'),
    type: '0',
    title: '行程单什么时候寄出',
    content: '上周去上海的机票选了邮寄报销凭证，到现在还没有收到。',
    replies: [
      {
        replyAccount: '客服小周',
        createTime: at(-9, '10:03'),
        replyContent: '您好，行程单在航班起飞后三个工作日内寄出，我们正在为您查询。',
      },
      {
        replyAccount: '客服小周',
        createTime: at(-8, '14:30'),
        replyContent: '行程单今天已经寄出，请注意查收。',
      },
    ],
  },
])
