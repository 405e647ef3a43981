/** What was bought and sent back, line by line or in groups. What was sent back counts against the rest. */
import type { Day, Named } from '@/records/common';
import type { PurchasedLine } from '@/records/reports';
import type { Calls, Context } from '../calls';
import { purchase } from '../documents/wmsPurchase';
import { purchaseReturn } from '../documents/wmsPurchaseCancel';
import { has, type Filter } from '../filters';
import { goodsIn, type AnyKind } from '../lines';
import { listRows } from '../lists';
import { auditedRows } from '../records';
import { exact, sum } from '../values';

/**
 * The head that purchases and returns have in common; it is copied onto each of their lines.
 */
interface Purchase {
  no: string;
  dealDate: Day;
  wmsSupplier: Named;
  dealBy?: Named;
}

/**
 * A line that stands on its own, with quantity and amount as signed numbers, ready to be summed.
 */
interface Line extends PurchasedLine, Purchase {
  id: string;
  num: number;
  amount: number;
}

const linesOf = (
  type: '0' | '1',
  { no, dealDate, wmsSupplier, dealBy }: Purchase,
  lines: (Omit<PurchasedLine, 'type'> & { id: string })[],
) =>
  lines.map(({ id, product, material, price, num, discountRate, amount }): Line => {
    // Only quantity and amount turn negative for a return, the price doesn't: 3 pieces at 2 become
    // -3 and -6. Plain sums over both types then give what was really kept.
    const sign = type === '1' ? -1 : 1;
    const [counted, paid] = [sign * Number(num), sign * Number(amount || 0)];
    const what = { id, type, product, material, price, num: counted, discountRate, amount: paid };
    return { ...what, no, dealDate, wmsSupplier, dealBy };
  });

/**
 * Spare parts that went back are in a list of their own within the return and are joined to its
 * other lines here.
 */
const allLines = (context: Context) => [
  ...auditedRows(purchase, context).flatMap(each => linesOf('0', each, each.wmsPurchaseDetailList)),
  ...auditedRows(purchaseReturn, context).flatMap(each =>
    linesOf('1', each, [...each.wmsPurchaseCancelDetailList, ...each.wmsPurchaseCancelAssistDetailList]),
  ),
];

/** By what lines are put together; a supplier or purchaser stands where else the goods do. */
const groups: Record<string, (line: Line) => Partial<AnyKind> | undefined> = {
  product: goodsIn,
  supplier: ({ wmsSupplier }) => wmsSupplier,
  dealBy: ({ dealBy }) => dealBy,
};

/**
 * Puts lines together and gives one row for each group. The type is part of the key, so purchases
 * and returns of the same supplier stay two rows. Lines without a purchaser share the key that
 * ends in "undefined" and form one group.
 */
function grouped(lines: Line[], groupOf: (line: Line) => Partial<AnyKind> | undefined) {
  const groups: Record<string, Line[]> = {};
  for (const line of lines) (groups[`${line.type}${groupOf(line)?.id}`] ??= []).push(line);
  return Object.values(groups).map(members => {
    const { id, type } = members[0]!;
    const { no, name, packingAndinnerBoxCountShow, outerBoxSpecs } = groupOf(members[0]!) ?? {};
    const num = sum(members, line => line.num);
    const amount = sum(members, line => line.amount);
    // The average weighted by quantity: 2 pieces for 10 and 3 for 20 give 30 / 5, "6.00". In a
    // group of returns both signs cancel out. A quantity of 0 has no price, which avoids the
    // division by zero.
    const price = num ? exact(amount / num).toFixed(2) : '';
    return { id, type, num, amount, price, product: { no, name, packingAndinnerBoxCountShow, outerBoxSpecs } };
  });
}

const filters: Record<string, Filter<Line>> = {
  'wmsPurchase.searchNo': has('no'),
  'wmsPurchase.wmsSupplier.name': has('wmsSupplier.name'),
};

export const purchaseReportCalls: Calls = {
  '/app/wms/wmsPurchase/getDataForWmsPurchaseDetailReport': ({ groupBy = '', ...fields }, context) => {
    const all = () => allLines(context);
    // A missing or unknown `groupBy` finds no function here and leads to the plain list of lines.
    const groupOf = groups[groupBy];
    if (!groupOf) return listRows(all, { under: 'list', filters })(fields, context);
    // The page is held back until the groups are made. Cut earlier, a group would come only to
    // those of its lines that happened to be on the page.
    const { pageNo = '', pageSize = '', ...query } = fields;
    const { list } = listRows(all, { under: 'list', filters })(query, context) as { list: Line[] };
    // The query has already done its work on the lines and its fields mean nothing to groups, so
    // only the page is passed on.
    return listRows(() => grouped(list, groupOf), { under: 'list' })({ pageNo, pageSize }, context);
  },
};
