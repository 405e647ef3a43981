/*
 * Merges the calls of the five report modules into one table by path; of two equal paths the later
 * spread would win.
 */
import type { Calls } from '../calls';
import { homeCalls } from './home';
import { moneyCalls } from './money';
import { purchaseReportCalls } from './purchases';
import { salesCalls } from './sales';
import { stockReportCalls } from './stock';

export const reportCalls: Calls = {
  ...homeCalls,
  ...salesCalls,
  ...purchaseReportCalls,
  ...stockReportCalls,
  ...moneyCalls,
};
