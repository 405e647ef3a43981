/** What was bought and sent back, line by line or in groups. What was sent back counts against the rest. */
import type { PurchasedLine } from '@/records/reports';
import type { Calls, Context, Row } from '../calls';
import { has, type Filter } from '../filters';
import { goodsIn } from '../lines';
import { listRows } from '../lists';
import { exact, sum } from '../values';

interface Line extends PurchasedLine {
  id: string;
  num: number;
  amount: number;
  no: string;
  dealDate: string;
  wmsSupplier: Row;
  dealBy: Row;
}

const sign = { 0: 1, 1: -1 };

const linesIn = ({ company }: Context, table: string, list: string, type: '0' | '1'): Line[] =>
  company.table(table).rows.flatMap(({ no, dealDate, wmsSupplier, dealBy, [list]: lines }) =>
    lines.map(({ id, product, material, price, num, discountRate, amount }: Row): Line => ({
      id,
      type,
      product,
      material,
      price,
      num: sign[type] * num,
      discountRate,
      amount: sign[type] * (amount || 0),
      no,
      dealDate,
      wmsSupplier,
      dealBy,
    })),
  );

/** By what lines are put together; a supplier or purchaser stands where else the goods do. */
const groups: Record<string, (line: Row) => Row | undefined> = {
  product: goodsIn,
  supplier: ({ wmsSupplier }) => wmsSupplier,
  dealBy: ({ dealBy }) => dealBy,
};

function grouped(lines: Row[], groupOf: (line: Row) => Row | undefined): Row[] {
  const groups: Record<string, Row[]> = {};
  for (const line of lines) (groups[`${line.type}${groupOf(line)?.id}`] ??= []).push(line);
  return Object.values(groups).map(members => {
    const { id, type } = members[0];
    const { no, name, packingAndinnerBoxCountShow, outerBoxSpecs } = groupOf(members[0]) ?? {};
    const num = sum(members, line => line.num);
    const amount = sum(members, line => line.amount);
    const price = num ? exact(amount / num).toFixed(2) : '';
    return { id, type, num, amount, price, product: { no, name, packingAndinnerBoxCountShow, outerBoxSpecs } };
  });
}

const filters: Record<string, Filter<Line>> = {
  'wmsPurchase.searchNo': has('no'),
  'wmsPurchase.wmsSupplier.name': has('wmsSupplier.name'),
};

export const purchaseReportCalls: Calls = {
  '/app/wms/wmsPurchase/getDataForWmsPurchaseDetailReport': ({ groupBy, ...fields }, context) => {
    const all = () => [
      ...linesIn(context, 'wmsPurchase', 'wmsPurchaseDetailList', '0'),
      ...linesIn(context, 'wmsPurchaseCancel', 'wmsPurchaseCancelDetailList', '1'),
    ];
    if (!groups[groupBy]) return listRows(all, { under: 'list', filters })(fields, context);
    const { pageNo, pageSize, ...query } = fields;
    const { list } = listRows(all, { under: 'list', filters })(query, context) as Row;
    return listRows(() => grouped(list, groups[groupBy]), { under: 'list' })({ pageNo, pageSize }, context);
  },
};
