/** What is planned to come in (入库计划) and to go out (出库计划): it follows from audited orders. */
import type { PlannedLine, StockInPlan, StockOutPlan } from '../../src/records/stockDocuments';
import { Refusal, type Call, type Context, type Row } from '../calls';
import { has, ignored, is, since, until } from '../filters';
import { goodsIn } from '../lines';
import { listRows } from '../lists';
import { sum } from '../values';

type AnyPlan = StockInPlan & StockOutPlan;

/** A plan with the order that it follows from. */
interface Plan extends Omit<
  AnyPlan,
  'wmsInstockDetailList' | 'wmsOutstockDetailList' | 'instockType' | 'outstockType'
> {
  /** The lines of the order. */
  planned: Row[];
  wmsSupplier?: Row;
  customer?: Row;
}

interface Plans {
  /** What the names of query fields begin with. */
  stock: 'wmsInstock' | 'wmsOutstock';
  /** The audited orders that the plans follow from, and the field of their lines. */
  orders: string;
  lines: string;
  prefix: string;
  facts: Pick<AnyPlan, 'billType'> & Partial<Pick<AnyPlan, 'instockType' | 'outstockType'>>;
}

export const toComeIn: Plans = {
  stock: 'wmsInstock',
  orders: 'wmsPurchase',
  lines: 'wmsPurchaseDetailList',
  prefix: 'RKJH',
  facts: { instockType: '1', billType: '6' },
};
export const toGoOut: Plans = {
  stock: 'wmsOutstock',
  orders: 'omContract',
  lines: 'omContractDetailList',
  prefix: 'CKJH',
  facts: { outstockType: '0', billType: '0' },
};

/** What audited orders bring in or take out is planned with them. */
function plansOf({ orders, lines, prefix, facts }: Plans, { company }: Context): Plan[] {
  return company
    .table(orders)
    .rows.filter(({ auditStatus, status = auditStatus }) => status === '1')
    .map(({ id, no: billNo, dealDate, createDate, wmsSupplier, customer, [lines]: planned }) => {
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
}

const planFilters = (stock: string) =>
  Object.fromEntries(
    Object.entries({
      status: is('status'),
      searchNo: has('no'),
      no: has('no'),
      billNo: has('billNo'),
      beginDealDate: since('dealDate'),
      endDealDate: until('dealDate'),
      instockType: is('instockType'),
      outstockType: is('outstockType'),
      settleUintId: (row: Row, id: string) => [row.wmsSupplier?.id, row.customer?.id].includes(id),
      goodNo: has('planned.product.no'),
      goodMainNo: has('planned.product.mainNo'),
      goodName: has('planned.product.name'),
      ...ignored('supplierId', 'warehouse.id'),
    }).map(([name, test]) => [`${stock}.${name}`, test]),
  );

export const planList = (plans: Plans): Call =>
  listRows((_fields, context) => plansOf(plans, context), {
    filters: { ...planFilters(plans.stock), ...ignored('queryType', 'custom', 'supplier') },
    row: ({ planned: _planned, ...plan }) => plan,
  });

export const planView =
  (plans: Plans): Call =>
  ({ id }, context) => {
    const found = plansOf(plans, context).find(each => each.id === id);
    if (!found) throw new Refusal('计划不存在或已反审');
    const { planned, ...plan } = found;
    const lines = planned.map(line => {
      const shelf = goodsIn(line).warehouse;
      return { ...line, realNum: line.num, wmsWarehouse: shelf, warehouse: shelf } as PlannedLine;
    });
    return { data: { ...plan, warehouse: lines[0]?.warehouse?.rootParent, [`${plans.stock}DetailList`]: lines } };
  };

/** One path serves documents and, with `queryType` 0, plans. */
export const orPlans =
  (documents: Call, plans: Call): Call =>
  (fields, context) =>
    (fields.queryType === '0' ? plans : documents)(fields, context);
