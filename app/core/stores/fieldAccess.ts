type Getters<S> = { [Field in keyof S & string as `get${Capitalize<Field>}`]: (state: S) => S[Field] }
type Updates<S> = { [Field in keyof S & string as `update${Capitalize<Field>}`]: (value: S[Field]) => void }

/** A getter `getRefundList` and an action `updateRefundList` for each field of a store that pages read and replace. */
export function fieldAccess<S extends object>(state: () => S) {
  const getters: Record<string, unknown> = {}
  const actions: Record<string, unknown> = {}
  for (const field of Object.keys(state()) as (keyof S & string)[]) {
    const name = field[0].toUpperCase() + field.slice(1)
    getters[`get${name}`] = (store: S) => store[field]
    actions[`update${name}`] = function (this: S, value: S[typeof field]) {
      this[field] = value
    }
  }
  return { getters, actions } as { getters: Getters<S>; actions: Updates<S> }
}
