/** What is planned to come in (入库计划) and to go out (出库计划): it follows from audited orders. */
import { AUDITED } from '../../src/records/codes';
import type { Named, Quantity, Stamped } from '../../src/records/common';
import type { PlannedLine, StockInPlan, StockOutPlan } from '../../src/records/stockDocuments';
import { Refusal, type Call, type Context } from '../calls';
import { has, ignored, is, since, until, type Filter } from '../filters';
import { goodsIn, type SomeGoods } from '../lines';
import { listRows } from '../lists';
import { sum } from '../values';

/**
 * Both kinds of plan in one type, so that the code below can name any field of either.
 */
type AnyPlan = StockInPlan & StockOutPlan;

/** What a plan keeps of the order that it follows from. */
interface Ordered {
  /**
   * A plan has one partner or the other, so whoever reads them has to allow for either being
   * absent.
   */
  wmsSupplier?: Named;
  customer?: Named;
  /**
   * A line without `fetchedNum` counts as nothing fetched yet.
   */
  planned: (SomeGoods & { fetchedNum?: Quantity })[];
}

/**
 * `toComeIn` gives `instockType` and `toGoOut` gives `outstockType`; the other one stays undefined
 * on the plan.
 */
type Facts = Pick<AnyPlan, 'billType'> & Partial<Pick<AnyPlan, 'instockType' | 'outstockType'>>;

/**
 * The two detail lists give way to `planned`, which `planView` hands out again under the name that
 * the kind of plan needs.
 */
type Plan = Omit<AnyPlan, 'wmsInstockDetailList' | 'wmsOutstockDetailList' | keyof Facts> & Facts & Ordered;

interface Plans {
  /** What the names of query fields begin with. */
  stock: 'wmsInstock' | 'wmsOutstock';
  /** The audited orders that the plans follow from. */
  orders: (
    context: Context,
  ) => (Ordered & Pick<Stamped, 'createDate'> & { id: string; no: string; dealDate: string })[];
  /**
   * Stands before the digits of the order's number: with "RKJH", an order "AB-2024-07" gives the
   * plan "RKJH202407".
   */
  prefix: string;
  facts: Facts;
}

export const toComeIn: Plans = {
  stock: 'wmsInstock',
  // Worked out anew from the table on each call, so an order that is no longer audited loses its
  // plan at once.
  orders: ({ company }) =>
    company
      .table('wmsPurchase')
      .rows.filter(({ auditStatus }) => auditStatus === AUDITED)
      .map(order => ({ ...order, planned: order.wmsPurchaseDetailList })),
  prefix: 'RKJH',
  facts: { instockType: '1', billType: '6' },
};
export const toGoOut: Plans = {
  stock: 'wmsOutstock',
  orders: ({ company }) =>
    company
      .table('omContract')
      .rows.filter(({ status }) => status === AUDITED)
      .map(order => ({ ...order, planned: order.omContractDetailList })),
  prefix: 'CKJH',
  facts: { outstockType: '0', billType: '0' },
};

/** What audited orders bring in or take out is planned with them. */
const plansOf = ({ orders, prefix, facts }: Plans, context: Context): Plan[] =>
  orders(context).map(({ id, no: billNo, dealDate, createDate, wmsSupplier, customer, planned }) => {
    // Totals over all lines decide the status: of 10 planned, 0 fetched gives "0", 4 gives "1",
    // and 10 or more gives "2".
    const done = sum(planned, line => line.fetchedNum ?? 0);
    return {
      id,
      no: `${prefix}${billNo.replace(/\D/g, '')}`,
      billNo,
      createDate,
      wmsSupplier,
      customer,
      planned,
      ...facts,
      dealDate: `${dealDate} 00:00:00`,
      status: done ? (done < sum(planned, line => line.num) ? '1' : '2') : '0',
    };
  });

/**
 * Puts the kind's name before each field, so "billNo" is asked for as "wmsInstock.billNo" or
 * "wmsOutstock.billNo".
 */
const planFilters = (stock: string) =>
  Object.fromEntries(
    Object.entries<Filter<Plan>>({
      status: is('status'),
      searchNo: has('no'),
      no: has('no'),
      billNo: has('billNo'),
      beginDealDate: since('dealDate'),
      endDealDate: until('dealDate'),
      instockType: is('instockType'),
      outstockType: is('outstockType'),
      // One field asks for the partner of either kind, so the id may be the supplier's or the
      // customer's.
      settleUintId: (row, id) => [row.wmsSupplier?.id, row.customer?.id].includes(id),
      goodNo: has('planned.product.no'),
      goodMainNo: has('planned.product.mainNo'),
      goodName: has('planned.product.name'),
      ...ignored('supplierId', 'warehouse.id'),
    }).map(([name, test]) => [`${stock}.${name}`, test]),
  );

export const planList = (plans: Plans): Call =>
  listRows((_fields, context) => plansOf(plans, context), {
    filters: { ...planFilters(plans.stock), ...ignored('queryType', 'custom', 'supplier') },
    // Rows go out without their lines; only `planView` sends these.
    row: ({ planned: _planned, ...plan }) => plan,
  });

export const planView =
  (plans: Plans): Call =>
  ({ id }, context) => {
    // A plan has the id of its order, and is not found once that order is no longer audited.
    const found = plansOf(plans, context).find(each => each.id === id);
    if (!found) throw new Refusal('计划不存在或已反审');
    const { planned, ...plan } = found;
    const lines = planned.map(line => {
      // The shelf comes from the goods, not from the order's line, and the planned number is
      // offered as the real one.
      const shelf = goodsIn(line).warehouse;
      return { ...line, realNum: line.num, wmsWarehouse: shelf, warehouse: shelf } as PlannedLine;
    });
    // The first line alone decides the warehouse of the whole plan: the root above its shelf.
    const warehouse = context.company.table('wmsWarehouse').get(lines[0]?.warehouse?.rootParent?.id);
    return { data: { ...plan, warehouse, [`${plans.stock}DetailList`]: lines } };
  };

/** One path serves documents and, with `queryType` 0, plans. */
export const orPlans =
  (documents: Call, plans: Call): Call =>
  (fields, context) =>
    (fields.queryType === '0' ? plans : documents)(fields, context);
