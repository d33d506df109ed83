import { page, type Answers } from './answer'

export const change: Answers = {
  /** The company has an agreement with one airline's own sales site. */
  queryPage: ({ airlineCodeEq }: { airlineCodeEq: string }) =>
    airlineCodeEq === 'MU' ? page([{ airlineCode: 'MU', protocolType: '2' }], {}) : {},
}
