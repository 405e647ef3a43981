/**
 * Codes that were scanned and don't count, with the reason. The app lists them below any page until their user has seen
 * them: who scans looks at his boxes, and the page may have gone on meanwhile.
 */
import { soundAlarm } from '@/platform/system';
import { useStore } from '@/store';

export function refuseCode(code: string, reason: string) {
  const { refusedCodes } = useStore();
  soundAlarm();
  // The last one stands at the end.
  refusedCodes.delete(code);
  refusedCodes.set(code, reason);
}
