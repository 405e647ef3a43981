/** Customers, leads and suppliers. */
import type { Calls, Row } from './calls';
import { labelOf } from './dictionaries';
import { has, is } from './filters';
import { list, recordCalls, type Entity } from './records';

/** A contact of its own gets an id once it has a name; forms show it only then. */
const withId = (person: Row | undefined, id: string) => ({ ...person, id: person?.name ? person.id || id : '' });

/**
 * `complete` fills in what a form may leave out, while `row` and `view` return copies with texts
 * for display, so the codes in the record stay as they are.
 */
const customer: Entity = {
  name: '客户',
  table: 'crmCustomer',
  prefix: 'KH',
  numberField: 'code',
  status: 'status',
  required: { name: '客户名称', 'customerType.id': '客户分类', settlementMode: '结款方式' },
  links: { customerType: 'crmCustomerType', dealBy: 'crmConsignee' },
  filters: {
    status: is('status'),
    customerClass: is('customerClass'),
    customerLevel: is('customerLevel'),
    cooperateState: is('cooperateState'),
    settlementMode: is('settlementMode'),
  },
  // Labels take the place of codes under the same names, so a row of the list can't serve as a
  // record to save.
  row: record => ({
    ...record,
    status: record.status === '1' ? '已审核' : '未审核',
    customerClass: labelOf('customer_type', record.customerClass),
    customerLevel: labelOf('customer_level', record.customerLevel),
    cooperateState: labelOf('cooperate_state', record.cooperateState),
    contacterName: record.crmContacter?.name,
    contacterTel: record.crmContacter?.tel,
  }),
  view: record => ({ ...record, isCustomerCreditShow: record.isCustomerCredit === '1' ? '是' : '否' }),
  complete: record => {
    // Needs `code` to be set by now, as the id is built from it: code KH7 gives "contacterKH7". An
    // id that the person already has is kept, and clearing the name empties it.
    record.crmContacter = withId(record.crmContacter, `contacter${record.code}`);
    record.crmConsignee = withId(record.crmConsignee, `consignee${record.code}`);
    // The zero stands before the spread, so an amount already used wins over it.
    record.crmCustomerCredit = { amountUsed: 0, ...record.crmCustomerCredit };
    record.delFlag ??= '0';
  },
  usedBy: { omContract: 'customer.id', crmQuote: 'customer.id', fiCashier: 'settleUnitId', fiCost: 'settleUnitId' },
};

const clue: Entity = { name: '潜在客户', table: 'crmClue' };

const supplier: Entity = {
  name: '供应商',
  table: 'wmsSupplier',
  prefix: 'GYS',
  status: 'auditStatus',
  required: { name: '供应商全称', 'supplierType.id': '供应商分类' },
  links: { supplierType: 'wmsSupplierType', outsideWarehouse: 'wmsWarehouse' },
  filters: {
    auditStatus: is('auditStatus'),
    supplierLevel: is('supplierLevel'),
    'supplierType.id': is('supplierType.id'),
    searchName: has('name', 'pinyinAbbreviation'),
  },
  row: record => ({ ...record, supplierTypeName: record.supplierType?.name ?? '' }),
  complete: record => {
    // Ids follow the position: the second card of supplier GYS3 gets "GYS3-2" and account "2".
    // Taking out the first card therefore renumbers those behind it, and an id tells a place in
    // the list rather than a certain card.
    record.fiBankCardList = (record.fiBankCardList ?? []).map((card: Row, index: number) => ({
      ...card,
      id: `${record.no}-${index + 1}`,
      accountId: String(index + 1),
    }));
    // Set only when null or undefined, so a flag that is already there survives another save.
    record.delFlag ??= '0';
  },
  usedBy: { wmsPurchase: 'wmsSupplier.id', fiCashier: 'settleUnitId', fiCost: 'settleUnitId' },
};

/**
 * Leads have a list and nothing else here; customers and suppliers get the calls that
 * `recordCalls` makes from their descriptions.
 */
export const partnerCalls: Calls = {
  ...recordCalls('/app/crm/crmCustomer', customer, { list: 'getListData' }),
  '/app/crm/crmClue/getList': list(clue, { under: 'list' }),
  ...recordCalls('/app/wms/wmsSupplier', supplier, { remove: 'delete' }),
};
