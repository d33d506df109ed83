/*
 * Shows a notice whose tap opens one fixed flight in the Android shell, and whose link takes over
 * the text of the shell's first call unchanged.
 */
import { openFlightOnAndroid } from '../../src/bridge'
import { startNotice } from './notice'

startNotice({ text: 'FlightList', onTap: () => openFlightOnAndroid('CA1519'), linkFor: (given) => given })
