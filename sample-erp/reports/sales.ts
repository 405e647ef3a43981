/** What was ordered, delivered and returned: line by line, by product, over time and by customer. */
import type {
  OrdersCompared,
  RankedCustomer,
  RecentSales,
  SalesCompared,
  SalesTrend,
  SoldLine,
} from '@/records/reports';
import { readJson, type Call, type Calls, type Context, type Fields, type Row } from '../calls';
import { has, ignored, is } from '../filters';
import { goodsIn } from '../lines';
import { listRows } from '../lists';
import { day, exact, sum } from '../values';
import { journal, stockLines } from './stock';

/** Documents of the days from `begin` to `end`. */
export const within =
  (begin: string, end = day()) =>
  ({ dealDate }: Row) =>
    dealDate >= begin && dealDate <= end;

/** The lines of all documents of a kind, each with what reports show and sort by. There are many: one plain literal. */
const linesIn = ({ company }: Context, table: string, list: string, type: string): (SoldLine & Row)[] =>
  company.table(table).rows.flatMap(({ no, dealDate, customer, [list]: lines }) =>
    lines.map((line: Row): SoldLine & Row => {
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
        packingAndinnerBoxCountShow: goods.packingAndinnerBoxCountShow,
        productNo: goods.no ?? goods.code,
        productName: goods.name,
        productMainNo: goods.mainNo,
        productPrice: line.price,
        productUnit: goods.unitType.name,
      };
    }),
  );

const ordered = (context: Context) => linesIn(context, 'omContract', 'omContractDetailList', '');
const delivered = (context: Context) => linesIn(context, 'omOrder', 'omOrderDetailList', '0');
const returned = (context: Context) => linesIn(context, 'omReturnorder', 'omReturnorderDetailList', '1');

/** What counts for sales and against them. */
const net = (rows: Row[], value: (row: Row) => number) => sum(rows, row => (row.type === '1' ? -1 : 1) * value(row));

const salesReport: Call = listRows((_fields, context) => [...delivered(context), ...returned(context)], {
  filters: {
    source: is('type'),
    customer: is('customerId'),
    orderAndReturnNo: has('no'),
    ...ignored('groupBy'),
  },
  totals: rows => ({
    orderNum: new Set(rows.filter(({ type }) => type === '0').map(({ no }) => no)).size,
    productCount: net(rows, ({ num }) => num),
    totalAmt: net(rows, ({ amount }) => amount),
  }),
});

/** Which goods and customers a report is about. */
function chosen({ company }: Context, fields: Row): (line: Row) => boolean {
  const { customerTypeId, productTypeId, mainNo, searchMainNo = mainNo, no, printedVersion } = fields;
  const below = (type: Row | undefined, id: string) => [type?.id, ...(type?.pIds ?? '').split(',')].includes(id);
  return ({ product, customer }) =>
    (!customerTypeId || below(company.table('crmCustomer').get(customer.id)?.customerType, customerTypeId)) &&
    (!productTypeId || below(product?.productType, productTypeId)) &&
    (!searchMainNo || !!product?.mainNo.includes(searchMainNo)) &&
    (!no || !!product?.no.includes(no)) &&
    (!printedVersion || product?.printedVersion === printedVersion);
}

/** What the factory's own receipts are worth. */
const made = (context: Context): Row[] =>
  stockLines(context, ['wmsInstockReal']).map(({ goods, incNum, billDate: dealDate }) => ({
    dealDate,
    product: goods,
    customer: {},
    num: incNum,
    amount: exact(incNum * goods.salePrice),
  }));

/** One month of each product, or of all together; its columns also go by their captions, by which users sort. */
const adviceReport: Call = (fields, context) => {
  const [year, month] = (fields.yearAndMonth || day()).split('-');
  const asked = `${year}-${month.padStart(2, '0')}`;
  const isChosen = chosen(context, readJson(fields.queryStr));
  const inMonth = ({ dealDate }: Row) => dealDate.startsWith(asked);
  const kinds = [ordered, delivered, returned, made].map(read => read(context).filter(isChosen));
  const [orders, deliveries, returns, receipts] = kinds.map(rows => rows.filter(inMonth));
  const movements = journal(context);
  const open = context.company.table('omContract').rows.flatMap(each => each.omContractDetailList);

  function rowOf(isOf: (goods: Row) => boolean, facts: Row): Row {
    const of = (rows: Row[]) => rows.filter(row => isOf(goodsIn(row)));
    const num = (rows: Row[]) => sum(of(rows), row => row.num);
    const amount = (rows: Row[]) => sum(of(rows), row => row.amount).toFixed(2);
    const moved = movements.filter(({ goods }) => isOf(goods));
    const incoming = moved.filter(({ billDate, incNum }) => billDate.startsWith(asked) && incNum > 0);
    const until = (isBefore: (date: string) => boolean) =>
      sum(
        moved.filter(({ billDate }) => isBefore(billDate.slice(0, 7))),
        ({ incNum }) => incNum,
      );
    const row = {
      omContractNum: num(orders),
      omOrderNum: num(deliveries),
      omReturnNum: num(returns),
      openNum: until(date => date < asked),
      closeNum: until(date => date <= asked),
      inStockNum: sum(incoming, ({ incNum }) => incNum),
      omContractReportNum: sum(of(open), line => line.num - (line.fetchedNum ?? 0)),
      omContractAmt: amount(orders),
      omOrderAmt: amount(deliveries),
      omReturnAmt: amount(returns),
      instockRealDetailAmt: amount(receipts),
    };
    return { ...facts, ...row, ...Object.fromEntries(Object.entries(captions).map(([name, key]) => [name, row[key]])) };
  }

  const isByProduct = fields.type === '4' || fields.type === '2';
  const goods = new Set([orders, deliveries, returns, receipts].flat().map(goodsIn));
  const rows = isByProduct
    ? [...goods].map(product => {
        const { no, name, mainNo, printedVersion: print, packingCount, productType, unitType } = product;
        const facts = { no, name, mainNo, print, packingCount, productType: productType?.name, unit: unitType.name };
        return rowOf(each => each === product, { product, ...facts });
      })
    : [rowOf(each => goods.has(each), {})];
  const { pageNo = '', pageSize = '', orderByList = '' } = fields;
  const { data, ...reply } = listRows(() => rows)({ pageNo, pageSize, orderByList }, context) as Row;
  return { ...reply, data: { mapList: isByProduct ? data.map((row: Row) => [row]) : data } };
};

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
export function periodsOf(type: string): string[] {
  if (type === '1') return Array.from({ length: 31 }, (_, index) => day(index - 30));
  const [year, month] = day().split('-').map(Number);
  return Array.from({ length: 13 }, (_, index) => {
    const months = year * 12 + month - 1 + index - 12;
    return `${Math.floor(months / 12)}-${String((months % 12) + 1).padStart(2, '0')}`;
  });
}

const yearBefore = (period: string) => `${Number(period.slice(0, 4)) - 1}${period.slice(4)}`;

/** What rows come to in a period. */
export function amountsIn(rows: Row[], length: number, value: (row: Row) => number = row => row.amount) {
  const sums = new Map<string, number>();
  for (const row of rows) {
    const period = row.dealDate.slice(0, length);
    sums.set(period, exact((sums.get(period) ?? 0) + value(row)));
  }
  return (period: string) => sums.get(period) ?? 0;
}

const growth = (now: number, before: number) => (before ? Math.round(((now - before) / before) * 10_000) / 100 : 0);

/** Each period beside the same one a year ago, and its growth over both that one and the period before it. */
function comparison({ type, ...fields }: Fields, context: Context, rows: Row[]) {
  const periods = periodsOf(type);
  const amountOf = amountsIn(rows.filter(chosen(context, fields)), periods[0].length, row =>
    row.type === '1' ? -row.amount : row.amount,
  );
  return periods.slice(1).map((period, index) => {
    const [yearAmt, lastYearAmt] = [amountOf(period), amountOf(yearBefore(period))];
    return {
      period,
      yearAmt,
      lastYearAmt,
      yearOnYearRatio: growth(yearAmt, lastYearAmt),
      monthOnMonthRatio: growth(yearAmt, amountOf(periods[index])),
    };
  });
}

/** The first days of this week, month, quarter and year. */
function spanStarts(): string[] {
  const [monday, month] = [day(-((new Date().getDay() + 6) % 7)), day().slice(0, 7)];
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
    const mapList = comparison(fields, context, [...delivered(context), ...returned(context)]);
    return { dateTitleList: mapList.map(({ period }) => period), mapList };
  },
  '/app/om/omReport/getOrderOrReturnChartData': ({ type, ...fields }, context): SalesTrend => {
    const periods = periodsOf(type).slice(1);
    const isChosen = chosen(context, fields);
    const [omContractAmt, omOrderAmt, omReturnAmt, instockRealDetailAmt] = [ordered, delivered, returned, made].map(
      read => amountsIn(read(context).filter(isChosen), periods[0].length),
    );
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
    const orders = context.company
      .table('omContract')
      .rows.filter(within(spanStarts()[Number(type)]))
      .filter(chosen(context, { customerTypeId }));
    const byCustomer = new Map<Row, { customerName: string; omContractCount: number; totalAmt: number }>();
    for (const { customer, totalAmt } of orders) {
      const { omContractCount = 0, totalAmt: sumBefore = 0 } = byCustomer.get(customer) ?? {};
      const customerName = customer.name;
      byCustomer.set(customer, {
        customerName,
        omContractCount: omContractCount + 1,
        totalAmt: exact(sumBefore + totalAmt),
      });
    }
    const ranked = [...byCustomer.values()].toSorted((one, other) => other.totalAmt - one.totalAmt);
    return { crmCustomerReportList: ranked.slice(0, Number(top)) };
  },
  '/app/om/omReport/recentOrderAmtCount': (_fields, { company }): RecentSales => {
    const sold = (begin: number, end = 0) =>
      sum(company.table('omOrder').rows.filter(within(day(begin), day(end))), ({ totalAmt }) => totalAmt);
    return {
      ToDayAmt: sold(0),
      LastOneDayAmt: sold(-1, -1),
      LastSevenDayAmt: sold(-7),
      LastThirtyDayAmt: sold(-30),
    };
  },
};
