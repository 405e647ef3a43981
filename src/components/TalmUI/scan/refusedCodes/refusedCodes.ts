/**
 * Codes that were scanned and don't count, with the reason. The app lists them below any page until their user has seen
 * them: who scans looks at his boxes, and the page may have gone on meanwhile.
 */
import { shallowReactive } from 'vue';
import { soundAlarm } from '@/platform/system';

export const refusedCodes = shallowReactive(new Map<string, string>());

export function refuseCode(code: string, reason: string) {
  soundAlarm();
  // The last one stands at the end.
  refusedCodes.delete(code);
  refusedCodes.set(code, reason);
}
