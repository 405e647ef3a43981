/** Figures of the home page. */
import type { Day, Money } from '@/records/common';
import type { Today } from '@/records/reports';
import type { Calls } from '../calls';
import { order } from '../documents/omContract';
import { delivery } from '../documents/omOrder';
import { salesReturn } from '../documents/omReturnorder';
import { auditedRows } from '../records';
import { day, sum } from '../values';
import { within } from './sales';

/** How many documents of a kind there are today, and what they come to. */
function turnover<Of extends { dealDate: Day }>(documents: Of[], amount: (document: Of) => Money) {
  // A document counts here only by its `dealDate`; the caller has already chosen which documents
  // are handed in.
  const rows = documents.filter(within(day()));
  return { count: rows.length, amount: sum(rows, amount).toFixed(2) };
}

/**
 * Each kind passes through `auditedRows` first, so that drafts stay out of the figures. The amount
 * is handed over as a function because a return keeps its total in `amount`, the other two in
 * `totalAmt`.
 */
export const homeCalls: Calls = {
  '/app/om/omReport/findOrderOrReturnAmtReport': (_fields, context): Today => {
    const ordered = turnover(auditedRows(order, context), ({ totalAmt }) => totalAmt);
    return {
      omContractAmt: ordered.amount,
      contractNum: ordered.count,
      omOrderAmt: turnover(auditedRows(delivery, context), ({ totalAmt }) => totalAmt).amount,
      omReturnAmt: turnover(auditedRows(salesReturn, context), ({ amount }) => amount).amount,
    };
  },
};
