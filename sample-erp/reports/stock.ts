/** What came onto the shelves and left them, as the audited documents have changed it, and what lies there. */
import type { Day } from '@/records/common';
import type { StockMovement, StockWorth } from '@/records/reports';
import type { StockLot } from '@/records/stock';
import type { Calls, Context } from '../calls';
import { has, is, since, until } from '../filters';
import { goodsIn, type AnyKind } from '../lines';
import { listRows } from '../lists';
import type { TableName } from '../tables';
import { exact, sum } from '../values';

/** Documents that move stock: their code in the dictionary "bill_type", and that of such a movement, if it has one. */
const kinds: { [Table in TableName]?: [billType: string, dealType?: string] } = {
  omOrder: ['7'],
  omReturnorder: ['1'],
  wmsPurchaseIn: ['26'],
  wmsPurchaseCancel: ['27'],
  wmsInstockReal: ['19'],
  wmsOutstockReal: ['21'],
  wmsAdjustStock: ['15', '2'],
  wmsMoveStock: ['57', '3'],
  wmsUpdateStock: ['22', '4'],
};

/** A document that moves stock, with its day under one of three names. */
interface Mover {
  /**
   * The key by which the audits of the document are found.
   */
  id: string;
  no: string;
  dealDate?: Day;
  date?: Day;
  /**
   * Taken first for the day of the movement, then `date`, then `dealDate`; with none of them the
   * day is "".
   */
  moveDate?: Day;
}

/**
 * One change of one stock lot. `incNum` is signed, positive for stock coming in. `goods` and `to`
 * stay whole so that filters can reach into them by path, such as "to.omContractNo"; `stockRow`
 * later replaces them with the columns that lists show.
 */
interface Movement extends Omit<StockMovement, 'incNum' | 'billRelationNo' | 'omContractNo' | 'warehouse'> {
  id: string;
  incNum: number;
  goods: AnyKind;
  to: StockLot;
}

/** Each change that an audit has made to the stock. */
export const stockLines = ({ company }: Context, tables = Object.keys(kinds) as TableName[]): Movement[] =>
  tables.flatMap(table => {
    // Tables passed in must have an entry in `kinds`, which the `!` takes for granted. Without a
    // deal type of its own, a movement gets "0" for coming in and "1" for going out.
    const [billType, dealType] = kinds[table]!;
    const movers = company.table(table).rows as Mover[];
    return movers.flatMap(({ id, no, dealDate = '', date = dealDate, moveDate: billDate = date }) =>
      company.audits
        .of(id)
        .filter(({ field, num }) => field === 'stockNum' && num !== 0)
        .map(({ to, num }) => ({ to: to as StockLot, incNum: num }))
        .map(({ to, incNum }, index) => ({
          id: `${id}-${index}`,
          uniqueCode: `${no}-${index + 1}`,
          billType,
          billNo: no,
          billDate,
          incNum,
          goods: goodsIn(to),
          to,
          dealType: dealType ?? (incNum > 0 ? '0' : '1'),
        })),
    );
  });

/** Such a change as lists show it. */
export const stockRow = ({ goods, to, ...line }: Movement) => ({
  ...line,
  product: to.product,
  material: to.material,
  warehouse: to.warehouse,
  omContractNo: to.omContractNo,
  packingAndinnerBoxCountShow: goods.packingAndinnerBoxCountShow,
  wmsStock: { isCommon: to.isCommon, customerName: to.customerName },
  billRelationNo: line.billNo,
});

/**
 * Newest day first. Days are compared as ISO text, and the stable sort leaves movements of one day
 * in the order of `kinds`.
 */
export const journal = (context: Context) =>
  stockLines(context).toSorted((one, other) =>
    one.billDate < other.billDate ? 1 : one.billDate > other.billDate ? -1 : 0,
  );

export const stockReportCalls: Calls = {
  '/app/wms/wmsStockJournal/getWmsStockJournalDetailReport': listRows((_fields, context) => journal(context), {
    filters: {
      beginDateStr: since('billDate'),
      endDateStr: until('billDate'),
      productNo: has('goods.no', 'goods.code'),
      mainNo: has('goods.mainNo'),
      searchInAndOutStockNo: has('billNo'),
      billRelationNo: has('billNo'),
      searchContractNo: has('to.omContractNo'),
      customerName: has('to.customerName'),
      dealType: is('dealType'),
      stockSource: is('billType'),
      // Matches the warehouse or its parent, so asking for a parent also finds what lies in the
      // warehouses below it.
      warehouseIds: ({ to }, ids) => ids.split(',').some(id => [to.warehouse.id, to.warehouseParent.id].includes(id)),
    },
    row: stockRow,
    // In and out are summed apart instead of cancelling out: +5 and -3 give 5 in and 3 out.
    totals: rows => ({
      inStockNum: sum(rows, ({ incNum }) => Math.max(incNum, 0)),
      outStockNum: sum(rows, ({ incNum }) => Math.max(-incNum, 0)),
      productCount: new Set(rows.map(({ goods }) => goods)).size,
    }),
  }),

  '/app/wms/wmsStock/findWmsStockStandardCost': (_fields, { company }): StockWorth => {
    const lots = company.table('wmsStock').rows;
    // Stock is added up over all lots of the same goods, because the minimum applies to the total:
    // lots of 3 and 4 against a minimum of 10 make one warning, not two.
    const stored = new Map<AnyKind, number>();
    for (const lot of lots) stored.set(goodsIn(lot), exact((stored.get(goodsIn(lot)) ?? 0) + Number(lot.stockNum)));
    // `minStock` stands in only when `minimumStock` is undefined. Without a minimum the limit is
    // 0, which only negative stock falls below. Goods without any lot are not in the map and so
    // never warn.
    const isLow = ([{ minStock, minimumStock = minStock }, num]: [AnyKind, number]) => num < Number(minimumStock || 0);
    return {
      stockCostAmt: sum(lots, ({ stockNum, costPrice }) => Number(stockNum) * Number(costPrice ?? 0)).toFixed(2),
      stockNum: sum(lots, ({ stockNum }) => stockNum),
      wmsStockWarnNum: [...stored].filter(isLow).length,
    };
  },
};
