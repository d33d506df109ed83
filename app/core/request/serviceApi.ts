import { serviceUrls, type OperationName } from './operations'

/**
 * Resolves with the answer's `responseObject`; rejects with a `FlowEnded` that carries the failed envelope, after the
 * user has been told. `hideLoading` keeps the loading mask away.
 */
export type ServiceCall = <T = unknown>(fields?: unknown, hideLoading?: boolean) => Promise<T>

export type ServiceApi = Record<OperationName, ServiceCall>

export const serviceApi = Object.fromEntries(
  Object.keys(serviceUrls).map((name) => [name, () => Promise.reject(new Error(name))]),
) as unknown as ServiceApi
