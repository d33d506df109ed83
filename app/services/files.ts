import { settings } from '@/settings'

/**
 * The address of a stored file. Each folder of the path is encoded by itself, so that no character of a file name
 * changes the address.
 */
export const serverFileUrl = (
  path: string,
  download: 'fileDownload' | 'fileDownloadByUrl' = 'fileDownload',
) => `${settings.serverBase}file/${download}.json?path=${path.split('/').map(encodeURIComponent).join('/')}`
