import { ref } from 'vue'
import { queryJson, useRoute } from '@/core'
import { isSamePersonId as isSameId, type Id } from '@/core/records/person'
import { required } from '@/core/request/serverCall'
import { takeHanded } from '@/services/rules/handedRecord'
import { useLoad } from '@/widgets/common/loading/useLoad'

/**
 * What a form begins with: the record that its list has handed over, or else the one that `loadAll` finds by the id in
 * the address. An address without an id adds a record.
 */
export function useEditedRecord<T extends { [field in Field]?: Id | null }, Field extends string>(
  key: string,
  idField: Field,
  loadAll: () => Promise<T[]>,
  edit: (record: T) => void,
) {
  const named = queryJson<T>(useRoute(), key, {} as T)
  const id = named[idField]
  const isWhole = Object.keys(named).length > 1
  const given = takeHanded<T>(named) ?? (isWhole ? named : undefined)

  const isReady = ref(!id || Boolean(given))
  if (id && given) edit(given)

  const { load, failed } = useLoad(async () => {
    if (isReady.value) return
    const found = (await loadAll()).find((one) => isSameId(one[idField], id))
    edit(await required(found, '未找到该信息'))
    isReady.value = true
  })
  return { id, isReady, load, failed }
}
