/**
 * Codes that were scanned and don't count, with the reason. The app lists them below any page until their user has seen
 * them: who scans looks at his boxes, and the page may have gone on meanwhile.
 */
import { soundAlarm } from '@/platform/system';
import { useStore } from '@/store';

/** How often each was scanned in vain: five boxes of the same goods are five to count again. */
const scans = new Map<string, number>();

export function refuseCode(code: string, reason: string) {
  const { refusedCodes } = useStore();
  soundAlarm();
  const times = (refusedCodes.has(code) ? scans.get(code)! : 0) + 1;
  scans.set(code, times);
  // The last one stands at the end.
  refusedCodes.delete(code);
  refusedCodes.set(code, times > 1 ? `${reason}（${times}次扫码）` : reason);
}

/** It counts: nobody has to see any more that it didn't before. */
export const settleCode = (code: string) => void useStore().refusedCodes.delete(code);
