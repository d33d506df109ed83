import { settings } from '../../settings'
import { openFlightOnAndroid } from '../../src/bridge'
import { startNotice } from './notice'

/** The flight-status app's own script defines it. */
declare function getclientversion(): string

// The load event waits for this script, and the shell for the load event.
if (settings.checkinScript) {
  document.head.append(Object.assign(document.createElement('script'), { src: settings.checkinScript }))
}

startNotice({
  text: '抱歉，您所办理航班或航空公司目前还不支持手机值机。',
  onTap() {
    openFlightOnAndroid('ca1000')
    prompt('请输入您的名字')
  },
  linkFor: () => getclientversion(),
})
