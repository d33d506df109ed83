/*
 * Answers lookups of people, and keeps the temporary travellers and delivery addresses of the
 * world. Lists searched by text pass through `has` and then `page`, while saves, updates and
 * deletions change the world itself, so later queries see them. New records are numbered by
 * world.nextNumber(), and an update that finds no record throws a Refusal.
 */
import { Refusal } from '../refusal'
import type { World } from '../world/world'
import { page, type Answers } from './answer'

interface Paging {
  currentPage?: number
  numPerPage?: number
}

type TempPassenger = Record<string, unknown>

/** A new default address takes the mark from the old one. */
const keepOneDefault = (
  addresses: World['addresses'],
  { defaultFlag, userId }: World['addresses'][number],
) => {
  // An address saved without the mark leaves the user's present default alone.
  if (defaultFlag !== '1') return
  for (const address of addresses) if (address.userId === userId) address.defaultFlag = '0'
}

/**
 * An empty or missing text matches everything; otherwise one value containing it, in upper or
 * lower case, is enough.
 */
const has = (text: string | undefined, ...values: unknown[]) =>
  !text || values.some((value) => String(value).toLowerCase().includes(text.toLowerCase()))

export const people: Answers = {
  queryPar: ({ queryString, ...paging }: Paging & { queryString?: string }, world) =>
    page(
      world.people.filter((one) =>
        has(queryString, one.parChnName, one.parEngName, one.mobile, one.employeeNo),
      ),
      paging,
    ),

  queryParInfo: (_: unknown, world, { user }) => world.people.find(({ parId }) => parId === user.parId),

  queryParForAppByParIds: ({ parIds }: { parIds: (number | string)[] | string }, world) => {
    // String() joins an array with commas, so [3, 5] and "3,5" both become ['3', '5']. The answer
    // follows the order of world.people, and unknown ids drop out.
    const ids = String(parIds).split(',')
    return world.people.filter(({ parId }) => ids.includes(String(parId)))
  },

  queryByParIdsAll: (parIds: (number | string)[], world) =>
    parIds.map((id) => {
      const person = world.people.find(({ parId }) => parId === Number(id))
      // An unknown id still gets an empty object, so the answers line up with the asked ids place
      // by place.
      if (!person) return {}
      // The cards go out here as certNo and certType, while parVO keeps the stored names certNO
      // and type.
      const parCertVOs = person.certCardVOAPPs.map(({ certNO, type, ...rest }) => ({
        ...rest,
        certNo: certNO,
        certType: type,
      }))
      return { parVO: person, parCertVOs }
    }),

  queryParPrefVOByParId: () => ({ autoTopend: '0' }),

  /** Those of the given temporary travellers whom the company employs. */
  checkRealPar: (list: { parName: string; idCardNo: string }[], world) =>
    list.filter(({ idCardNo }) =>
      world.people.some((person) => person.certCardVOAPPs.some(({ certNO }) => certNO === idCardNo)),
    ),

  /** The managers, for whom a secretary books. */
  queryPars4tarnvik: (_: unknown, world) => ({
    parVOPagedResult: page(
      world.people.map((one) => ({ ...one, defaultCheckedFlag: one.userLevel === '2' })),
      { currentPage: -1 },
    ),
  }),

  queryCardBinList: () => ['中国工商银行', '中国银行', '中国建设银行', '交通银行'],

  queryTempPsg: ({ textMsIg, ...paging }: Paging & { textMsIg?: string }, world) =>
    page(
      world.tempPassengers.filter((one) => has(textMsIg, one.name, one.mobilePhone)),
      paging,
    ),

  saveTempPsg(traveller: TempPassenger, world) {
    const seqId = world.nextNumber()
    // The new number is written after the spread, so it replaces any seqId that was sent; the
    // newest traveller comes first.
    world.tempPassengers.unshift({ ...(traveller as World['tempPassengers'][number]), seqId })
    return seqId
  },

  updateTempPsg(traveller: TempPassenger, world) {
    const known = world.tempPassengers.find(({ seqId }) => seqId === Number(traveller.seqId))
    if (!known) throw new Refusal('BIZ_TEMPPSG_NOT_EXISTS', '临客不存在')
    Object.assign(known, traveller)
  },

  /** Takes the ids joined by commas. */
  delTempPsg(seqIds: string, world) {
    const gone = seqIds.split(',')
    world.tempPassengers = world.tempPassengers.filter(({ seqId }) => !gone.includes(String(seqId)))
  },

  queryAdrList: (userId: number, world) =>
    world.addresses.filter((address) => address.userId === Number(userId)),

  saveAdr(address: World['addresses'][number], world) {
    // Runs before the push: afterwards it would also clear the mark of the address being added.
    keepOneDefault(world.addresses, address)
    world.addresses.push({ ...address, addressId: world.nextNumber() })
  },

  updateAdr(address: World['addresses'][number], world) {
    const known = world.addresses.find(({ addressId }) => addressId === Number(address.addressId))
    if (!known) throw new Refusal('BIZ_ADDRESS_NOT_EXISTS', '地址不存在')
    // Comes after the check, so a refused update leaves the old default in place, and before
    // Object.assign, which gives this address back the mark it has just lost with the others.
    keepOneDefault(world.addresses, address)
    Object.assign(known, address)
  },

  delAdr({ addressId }: { addressId: number | string }, world) {
    world.addresses = world.addresses.filter((address) => address.addressId !== Number(addressId))
  },
}
