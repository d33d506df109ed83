/** The fields that a company adds to the forms which submit a journey. */
import type { Id } from '@/core/records/person'
import type { CustomField } from '@/core/records/user'

export const fieldsInUse = (fields: CustomField[] = []) => fields.filter(({ canuse }) => canuse === '1')

/** Empty copies, for a form whose values must not stay in the user record. */
export const blankFields = (fields?: CustomField[]): CustomField[] =>
  fieldsInUse(fields).map((field) => ({ ...field, customFieldInfo: '' }))

/** The word that marks a required entry is no entry. */
export const isUnfilled = (text?: string) => !text || text === '必填'

export const lacksRequiredField = (fields?: CustomField[]) =>
  fieldsInUse(fields).some(({ mustfill, customFieldInfo }) => mustfill === '1' && isUnfilled(customFieldInfo))

/** The `customFieldVals` of a request; a field that never got a value has `noValue`. */
export const customFieldVals = (journeyNo: Id | undefined, fields: CustomField[], noValue?: string) =>
  fields.map(({ nameChn, customFieldInfo }) => ({
    journeyNo,
    customNameChn: nameChn,
    inputValueChn: customFieldInfo ?? noValue,
  }))
