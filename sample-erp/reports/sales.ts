/** What was ordered, delivered and returned: line by line, by product, over time and by customer. */
import { FINISHED } from '../../src/records/codes';
import type { Category, Day, Money, Named } from '../../src/records/common';
import type { SalesReturn, SalesReturnLine } from '../../src/records/deliveries';
import type { Product } from '../../src/records/goods';
import type { Shelf } from '../../src/records/stock';
import type {
  OrdersCompared,
  ProductMonth,
  RankedCustomer,
  RecentSales,
  SalesCompared,
  SalesTrend,
  SoldLine,
} from '@/records/reports';
import { readJson, Refusal, type Call, type Calls, type Context, type Fields } from '../calls';
import { order } from '../documents/omContract';
import { delivery } from '../documents/omOrder';
import { salesReturn } from '../documents/omReturnorder';
import { has, ignored, is } from '../filters';
import { goodsIn, type OfGoods } from '../lines';
import { listRows } from '../lists';
import { auditedRows } from '../records';
import { day, exact, inCents, sum } from '../values';
import { journal, stockLines } from './stock';

/** Documents of the days from `begin` to `end`. */
export const within =
  (begin: string, end = day()) =>
  ({ dealDate }: { dealDate: Day }) =>
    dealDate >= begin && dealDate <= end;

/**
 * One document line as the sales reports see it. `type` tells where it came from: "" for an order,
 * "0" for a delivery, "1" for a return. `num` and `amount` are plain numbers here, so they can be
 * added up directly, and both keep the sign they have on the document; `signed` turns returns
 * negative only when something is summed.
 */
interface Line extends SoldLine {
  id: string;
  dealDate: Day;
  num: number;
  amount: number;
  customer: Named;
  customerId: string;
  productNo?: string;
  productName: string;
  productMainNo?: string;
  productPrice: Money;
  productUnit: string;
}

/** The lines of a document, each with what reports show and sort by. There are many: one plain literal. */
const linesOf = (
  type: string,
  { no, dealDate, customer }: Pick<SalesReturn, 'no' | 'dealDate' | 'customer'>,
  lines: (OfGoods & Pick<SalesReturnLine, 'id' | 'price' | 'num' | 'discount' | 'amount'> & { wmsWarehouse?: Shelf })[],
) =>
  lines.map((line): Line => {
    // Number, name and unit come from the goods that `goodsIn` finds for the line, be it a product
    // or a material. Goods without a `no` show their `code` instead.
    const goods = goodsIn(line);
    return {
      id: line.id,
      type,
      no,
      dealDate,
      product: line.product,
      material: line.material,
      price: line.price,
      num: Number(line.num),
      discount: line.discount,
      amount: Number(line.amount) || 0,
      customer,
      customerId: customer.id,
      customerName: customer.name,
      wmsWarehouse: line.wmsWarehouse,
      packingAndinnerBoxCountShow: goods.packingAndinnerBoxCountShow ?? '',
      productNo: goods.no ?? goods.code,
      productName: goods.name,
      productMainNo: goods.mainNo,
      productPrice: line.price,
      productUnit: goods.unitType.name,
    };
  });

/**
 * Orders carry the type "", which `signed` counts as positive just like a delivery.
 */
const ordered = (context: Context) =>
  auditedRows(order, context).flatMap(each => linesOf('', each, each.omContractDetailList));
const delivered = (context: Context) =>
  auditedRows(delivery, context).flatMap(each => linesOf('0', each, each.omOrderDetailList));
/**
 * The "1" given here is what `signed` looks for. A return line that lost it would be added to
 * sales instead of taken off.
 */
const returned = (context: Context) =>
  auditedRows(salesReturn, context).flatMap(each => linesOf('1', each, each.omReturnorderDetailList));

/** What counts for sales and against them. */
const signed = ({ type }: Pick<Line, 'type'>, value: number) => (type === '1' ? -value : value);

/** One row for each document, which comes to what stands on its own paper. */
function documentsOf(lines: Line[]) {
  // Keyed by the document number alone, so numbers must differ between all documents passed in,
  // also between deliveries and returns. Lines of one document share type and day, so it does not
  // matter that the last line sets them. Amounts are brought to cents once, after adding up:
  // rounding each line first could give another total than the document shows.
  const documents = new Map<string, Pick<Line, 'type' | 'dealDate' | 'amount'>>();
  for (const { no, type, dealDate, amount } of lines) {
    documents.set(no, { type, dealDate, amount: exact((documents.get(no)?.amount ?? 0) + amount) });
  }
  return [...documents.values()].map(document => ({ ...document, amount: inCents(document.amount) }));
}

const salesReport: Call = listRows((_fields, context) => [...delivered(context), ...returned(context)], {
  filters: {
    source: is('type'),
    customer: is('customerId'),
    orderAndReturnNo: has('no'),
    ...ignored('groupBy'),
  },
  // Totals over the filtered rows. Only deliveries count as documents, while quantity and amount
  // are net of returns: 10 delivered and 3 returned give an `orderNum` of 1 and a `productCount`
  // of 7.
  totals: rows => ({
    orderNum: new Set(rows.filter(({ type }) => type === '0').map(({ no }) => no)).size,
    productCount: sum(rows, row => signed(row, row.num)),
    totalAmt: sum(documentsOf(rows), row => signed(row, row.amount)),
  }),
});

/** What a report may be narrowed by. */
interface Asked {
  customerTypeId?: string;
  productTypeId?: string;
  no?: string;
  mainNo?: string;
  /**
   * Wins over `mainNo`, which only stands in when this field is absent.
   */
  searchMainNo?: string;
  printedVersion?: string;
}

/** What figures are made of. */
interface Counted extends OfGoods {
  dealDate: Day;
  /**
   * Receipts from the factory have no type, and no customer either.
   */
  type?: string;
  customer?: Named;
  num: number;
  amount: number;
}

/** Which goods and customers a report is about. */
function chosen(context: Context, fields: Asked): (line: Pick<Counted, 'product' | 'customer'>) => boolean {
  const { company } = context;
  // The empty defaults let the two `has` checks below run on text even when nothing was asked for.
  const { customerTypeId, productTypeId, mainNo = '', searchMainNo = mainNo, no = '', printedVersion } = fields;
  // A category matches by its own id or by one of the comma-separated ids in `pIds`. With id "7"
  // and `pIds` "1,3" it is found under "7", "1" and "3". A missing category yields only undefined
  // and "", which match no real id.
  const below = (type: Partial<Category> | undefined, id: string) =>
    [type?.id, ...(type?.pIds ?? '').split(',')].includes(id);
  // The customer is looked up again in its table because the category is read from there. A line
  // without a customer drops out as soon as a customer category is asked for, and a line without a
  // product as soon as a product category or a printed version is.
  return ({ product, customer }) =>
    (!customerTypeId || below(company.table('crmCustomer').get(customer?.id)?.customerType, customerTypeId)) &&
    (!productTypeId || below(product?.productType, productTypeId)) &&
    has<Partial<Product>>('mainNo')(product ?? {}, searchMainNo, context) &&
    has<Partial<Product>>('no')(product ?? {}, no, context) &&
    (!printedVersion || product?.printedVersion === printedVersion);
}

/** What the factory's own receipts are worth. */
const made = (context: Context) =>
  stockLines(context, ['wmsInstockReal']).map(({ to, incNum, billDate: dealDate }) => ({
    dealDate,
    product: to.product,
    material: to.material,
    num: incNum,
    amount: exact(incNum * Number(goodsIn(to).salePrice)),
  }));

/** One month of each finished product, or of all together; its columns also go by their captions, by which users sort. */
const adviceReport: Call = (fields, context) => {
  // Takes "2024-3" as well as "2024-03" and pads the month, since it is compared as text with the
  // start of ISO days. Without a month asked for, today's date supplies year and month, and its
  // day is left over.
  const [year, month = ''] = (fields.yearAndMonth || day()).split('-');
  const asked = `${year}-${month.padStart(2, '0')}`;
  const isChosen = chosen(context, readJson(fields.queryStr));
  // All four sources pass through the same test: day in the month, finished goods, and chosen by
  // the query.
  const inMonth = (lines: Counted[]) =>
    lines.filter(line => line.dealDate.startsWith(asked) && goodsIn(line).type === FINISHED && isChosen(line));
  const [orders, deliveries, returns, receipts] = [
    inMonth(ordered(context)),
    inMonth(delivered(context)),
    inMonth(returned(context)),
    inMonth(made(context)),
  ];
  // The whole journal, not just this month's, because opening and closing stock add up everything
  // that went before.
  const movements = journal(context);
  // Lines of audited orders of any date: what is still to be delivered does not depend on the
  // month asked for.
  const open = auditedRows(order, context).flatMap(each => each.omContractDetailList);
  // Products that were ordered, delivered, returned or received in the month. One that merely lies
  // in stock gets no row.
  const shown = new Set([orders, deliveries, returns, receipts].flat().map(line => goodsIn(line).id));

  // Works out one row for a set of goods, either a single product or all shown ones together.
  // `facts` are spread first, so a figure of the same name would replace them.
  function rowOf(ids: Set<string>, facts: object) {
    // The type parameter `Line` hides the interface of that name here; it lets the same filter
    // serve report lines and order lines.
    const of = <Line extends OfGoods>(lines: Line[]) => lines.filter(line => ids.has(goodsIn(line).id));
    const num = (lines: Counted[]) => sum(of(lines), line => line.num);
    const amount = (lines: Counted[]) => sum(of(lines), line => line.amount).toFixed(2);
    const moved = movements.filter(({ goods }) => ids.has(goods.id));
    // Every positive change of the month, from whichever kind of document, so a customer's return
    // that raises stock is included as well.
    const incoming = moved.filter(({ billDate, incNum }) => billDate.startsWith(asked) && incNum > 0);
    // Adds up the changes of all months that pass the test, compared as "YYYY-MM" text. For
    // "2024-03", with +100 in February and -30 in March, opening stock is 100 and closing stock
    // 70. A movement without a day has "" as its month, which sorts before any other, so it counts
    // as opening stock.
    const until = (isBefore: (date: string) => boolean) =>
      sum(
        moved.filter(({ billDate }) => isBefore(billDate.slice(0, 7))),
        ({ incNum }) => incNum,
      );
    // Quantities are numbers and amounts are text with two decimals. `omContractReportNum` is
    // ordered less fetched over all open lines: 100 ordered and 40 fetched leave 60.
    const row = {
      omContractNum: num(orders),
      omOrderNum: num(deliveries),
      omReturnNum: num(returns),
      openNum: until(date => date < asked),
      closeNum: until(date => date <= asked),
      inStockNum: sum(incoming, ({ incNum }) => incNum),
      omContractReportNum: sum(of(open), line => Number(line.num) - Number(line.fetchedNum ?? 0)),
      omContractAmt: amount(orders),
      omOrderAmt: amount(deliveries),
      omReturnAmt: amount(returns),
      instockRealDetailAmt: amount(receipts),
    } satisfies ProductMonth;
    // Each figure appears twice, under its own name and under its caption, so that sorting by
    // either finds a column.
    return { ...facts, ...row, ...Object.fromEntries(Object.entries(captions).map(([name, key]) => [name, row[key]])) };
  }

  // Types "2" and "4" give one row for each product; any other type gives a single row over all of
  // them, even when nothing is shown.
  const isByProduct = fields.type === '4' || fields.type === '2';
  const rows = isByProduct
    ? [...shown].map(id => {
        // The `!` relies on each shown id being in `wmsProduct`. It holds as long as goods of the
        // type FINISHED are kept in that table.
        const product = context.company.table('wmsProduct').get(id)!;
        const { no, name, mainNo, printedVersion: print, packingCount, productType, unitType } = product;
        const facts = { no, name, mainNo, print, packingCount, productType: productType?.name, unit: unitType.name };
        return rowOf(new Set([id]), { product, ...facts });
      })
    : [rowOf(shown, {})];
  // Only paging and sorting go on to `listRows`; month and query have already been applied above.
  const { pageNo = '', pageSize = '', orderByList = '' } = fields;
  // `listRows` sorts and pages the rows. In the reply each product's row is wrapped in an array of
  // its own, while the single total row stays bare.
  const { data, ...reply } = listRows(() => rows)({ pageNo, pageSize, orderByList }, context) as { data: typeof rows };
  return { ...reply, data: { mapList: isByProduct ? data.map(row => [row]) : data } };
};

/**
 * Caption to column name. `as const` keeps the names as literals, so `row[key]` is checked against
 * the columns of `rowOf`. It may stand below its user because it is read only when a call comes
 * in, after the module has loaded.
 */
const captions = {
  订单数量: 'omContractNum',
  销货数量: 'omOrderNum',
  销退数量: 'omReturnNum',
  期初数量: 'openNum',
  期末数量: 'closeNum',
  入库数量: 'inStockNum',
  订单未出数量: 'omContractReportNum',
  订单金额: 'omContractAmt',
  销货金额: 'omOrderAmt',
  销退金额: 'omReturnAmt',
  产值: 'instockRealDetailAmt',
} as const;

/** The last twelve months, or with `type` "1" the last thirty days, the one before them first. */
export function periodsOf(type = ''): string[] {
  // 31 days, from `day(-30)` to today.
  if (type === '1') return Array.from({ length: 31 }, (_, index) => day(index - 30));
  const today = new Date();
  return Array.from({ length: 13 }, (_, index) => {
    // Months are counted through from year 0, so year ends need no special case and the 31st
    // cannot spill into the next month. In February 2024 today is 2024 * 12 + 1 = 24289; index 0
    // gives 24277, which reads back as 2023 and 1 + 1, thus "2023-02".
    const months = today.getFullYear() * 12 + today.getMonth() + index - 12;
    return `${Math.floor(months / 12)}-${String((months % 12) + 1).padStart(2, '0')}`;
  });
}

/**
 * Works for months and days alike: "2024-03" becomes "2023-03". For 29 February the result names
 * no real day, so nothing is found under it and its amount is 0.
 */
const yearBefore = (period: string) => `${Number(period.slice(0, 4)) - 1}${period.slice(4)}`;

/** What rows come to in a period. */
export function amountsIn<Of extends { dealDate: Day }>(rows: Of[], length: number, value: (row: Of) => number) {
  // `length` cuts the day down to the period: 7 characters for a month, 10 for a day. The rows are
  // walked once; the returned function only looks up, and gives 0 for a period without rows.
  const sums = new Map<string, number>();
  for (const row of rows) {
    const period = row.dealDate.slice(0, length);
    sums.set(period, exact((sums.get(period) ?? 0) + value(row)));
  }
  return (period: string) => sums.get(period) ?? 0;
}

/** Over nothing there is none. */
const growth = (now: number, before: number) =>
  before ? Math.round(((now - before) / Math.abs(before)) * 10_000) / 100 : undefined;

/** Each period beside the same one a year ago, and its growth over both that one and the period before it. */
function comparison({ type, ...fields }: Fields, context: Context, rows: Line[]) {
  // `type` picks the kind of period and is kept out of `fields`, which only narrow the lines.
  const periods = periodsOf(type);
  // Lines must be filtered before they are merged, since a merged document no longer knows its
  // products. Its amount then covers just the chosen lines.
  const documents = documentsOf(rows.filter(chosen(context, fields)));
  const amountOf = amountsIn(documents, periods[0]!.length, row => signed(row, row.amount));
  // Leaving out the first period shifts the index by one, so `periods[index]` is the period just
  // before `period`. That is what the extra first period is for.
  return periods.slice(1).map((period, index) => {
    // From 100 to 150 the growth is 50, in percent with two decimals. Dividing by the absolute
    // value keeps the sign right after a negative period: from -100 to 50 it is 150. A base of 0
    // leaves the ratio undefined.
    const [yearAmt, lastYearAmt] = [amountOf(period), amountOf(yearBefore(period))];
    return {
      period,
      yearAmt,
      lastYearAmt,
      yearOnYearRatio: growth(yearAmt, lastYearAmt),
      monthOnMonthRatio: growth(yearAmt, amountOf(periods[index]!)),
    };
  });
}

/** The first days of this week, month, quarter and year. */
function spanStarts(): string[] {
  // `getDay` counts from Sunday as 0, so the shift by 6 gives the days since Monday: 0 on Monday,
  // 2 on Wednesday, 6 on Sunday.
  const [monday, month] = [day(-((new Date().getDay() + 6) % 7)), day().slice(0, 7)];
  // First month of the quarter: May is ceil(5 / 3) = 2, and 2 * 3 - 2 = 4, April.
  const quarter = Math.ceil(Number(month.slice(5)) / 3) * 3 - 2;
  return [
    monday,
    `${month}-01`,
    `${month.slice(0, 5)}${String(quarter).padStart(2, '0')}-01`,
    `${month.slice(0, 5)}01-01`,
  ];
}

export const salesCalls: Calls = {
  '/app/om/omReport/findOrderOrReturnDetailReport': salesReport,
  '/app/om/omReport/findOrderOrReturnReport': adviceReport,
  '/app/om/omReport/findYearAndMonthRatioForOmContract': (fields, context): OrdersCompared => {
    // Compares orders only; the rows are then turned into one array for each series, in step with
    // `categories`.
    const compared = comparison(fields, context, ordered(context));
    return {
      categories: compared.map(({ period }) => period),
      series: {
        yearAmt: compared.map(({ yearAmt }) => yearAmt),
        lastYearAmt: compared.map(({ lastYearAmt }) => lastYearAmt),
        yearOnYearRatio: compared.map(({ yearOnYearRatio }) => yearOnYearRatio),
        monthOnMonthRatio: compared.map(({ monthOnMonthRatio }) => monthOnMonthRatio),
      },
    };
  },
  '/app/om/omReport/findYearAndMonthRatio': (fields, context): SalesCompared => {
    // Deliveries less returns, as `comparison` signs them.
    const mapList = comparison(fields, context, [...delivered(context), ...returned(context)]);
    return { dateTitleList: mapList.map(({ period }) => period), mapList };
  },
  '/app/om/omReport/getOrderOrReturnChartData': ({ type, ...fields }, context): SalesTrend => {
    // No growth is shown here, so the extra first period is dropped.
    const periods = periodsOf(type).slice(1);
    const isChosen = chosen(context, fields);
    // Not signed: returns are a series of their own and stay positive.
    const amountOf = (rows: Pick<Counted, 'dealDate' | 'amount'>[]) =>
      amountsIn(rows, periods[0]!.length, row => row.amount);
    // The first three are merged into documents, while receipts are summed line by line. Having no
    // customer, receipts come to 0 once a customer category is asked for.
    const [omContractAmt, omOrderAmt, omReturnAmt, instockRealDetailAmt] = [
      amountOf(documentsOf(ordered(context).filter(isChosen))),
      amountOf(documentsOf(delivered(context).filter(isChosen))),
      amountOf(documentsOf(returned(context).filter(isChosen))),
      amountOf(made(context).filter(isChosen)),
    ];
    return {
      dateTitleList: periods,
      omSalesTrendReportList: periods.map(period => ({
        omContractAmt: omContractAmt(period),
        omOrderAmt: omOrderAmt(period),
        omReturnAmt: omReturnAmt(period),
        instockRealDetailAmt: instockRealDetailAmt(period),
      })),
    };
  },
  '/app/om/omReport/findContractTopByCustomer': (
    { type, top, customerTypeId },
    context,
  ): { crmCustomerReportList: RankedCustomer[] } => {
    // `type` is the position in `spanStarts`: 0 week, 1 month, 2 quarter, 3 year. Anything beyond
    // that, or no number at all, finds no start and is refused.
    const begin = spanStarts()[Number(type)];
    if (!begin) throw new Refusal('没有该统计周期');
    const orders = auditedRows(order, context).filter(within(begin)).filter(chosen(context, { customerTypeId }));
    // Keyed by the customer object itself, so orders are counted together only if they hold the
    // same object.
    const byCustomer = new Map<Named, { customerName: string; omContractCount: number; totalAmt: number }>();
    for (const { customer, totalAmt } of orders) {
      const { omContractCount = 0, totalAmt: sumBefore = 0 } = byCustomer.get(customer) ?? {};
      const customerName = customer.name;
      byCustomer.set(customer, {
        customerName,
        omContractCount: omContractCount + 1,
        totalAmt: exact(sumBefore + Number(totalAmt)),
      });
    }
    // The sort is stable: customers with equal totals stay in the order in which they first
    // appeared. `top` must be a number, because `slice` takes NaN as 0 and would return nobody.
    const ranked = [...byCustomer.values()].toSorted((one, other) => other.totalAmt - one.totalAmt);
    return { crmCustomerReportList: ranked.slice(0, Number(top)) };
  },
  '/app/om/omReport/recentOrderAmtCount': (_fields, context): RecentSales => {
    // Offsets in days from today, both ends included: `sold(-7)` covers today and the seven days
    // before it, `sold(-1, -1)` yesterday alone. Returns are not taken off.
    const sold = (begin: number, end = 0) =>
      sum(auditedRows(delivery, context).filter(within(day(begin), day(end))), ({ totalAmt }) => totalAmt);
    return {
      ToDayAmt: sold(0),
      LastOneDayAmt: sold(-1, -1),
      LastSevenDayAmt: sold(-7),
      LastThirtyDayAmt: sold(-30),
    };
  },
};
