/** What the form holds of a sales return, what is wrong with it, and the record that is saved. */
import {
  customerField,
  lawOf,
  personField,
  salesmanField,
  type CustomerFields,
} from '@/components/TalmUI/form/documentForm/customerHead';
import type { Problem } from '@/components/TalmUI/form/documentForm/problem';
import type { fieldObj } from '@/components/TalmUI/form/tl_form/types';
import { choiceOf, fieldsByName, fillFields, recordOf } from '@/components/TalmUI/form/tl_form/values';
import { isTooMuch } from '@/components/TalmUI/lines/returnedLines';
import type { Line } from '@/components/TalmUI/lines/tl_formTable_comb/declaration';
import { optionsOf } from '@/components/TalmUI/list/tl_searchPage/searchFields';
import { warehouseIdOf } from '@/components/TalmUI/picker/shelfField';
import { accountPicker } from '@/subPackageC/fiCashier/fiCashier';
import { dateOnly, getDays } from '@/utils/dates';
import { unitOf } from '@/utils/goods';
import { numMul, numSub } from '@/utils/numbers';
import { isBlank, isZero, linked } from '@/utils/records';
import { amount } from './returnLines';

type Row = Record<string, any>;

/** What a customer fills in. */
export const customerNames: CustomerFields = { 联系人: { person: 'contacter', phone: 'contacterPhone' } };

export interface ReturnOrder {
  id: string;
  type: string;
  head: fieldObj[];
  more: fieldObj[];
  /** `{}` while none is chosen. */
  customer: Row;
  /** The delivered batch that the goods come from; `{}` for none. */
  batch: Row;
  /** The lines were just taken from it, and none can be added. */
  isTaken: boolean;
  lines: Line[];
  /** Spare parts that come back with the goods. */
  parts: Line[];
  /** The lines whose goods have spare parts, as they were taken or loaded. */
  sources: Line[];
}

export const rebateKinds = ['不参与返利', '参与返利', '按销货日期参与返利'];
const TICKED = '0';

/** Goods go back into order stock for a new delivery, into scrap for none; with common stock the user decides. */
export function followManner({ more }: ReturnOrder) {
  const { returnManner, isUpdateOrder } = fieldsByName(more);
  const manner = String(returnManner.value);
  isUpdateOrder.disabled = manner !== '2';
  if (manner !== '2') isUpdateOrder.value = manner === '1' ? [TICKED] : [];
}

/** Where the goods go back to. */
export const manners = ['退回报废库存', '退回订单库存', '退回通用库存'];

const isTicked = ({ value }: Row) => value.includes(TICKED);

/** Whether spare parts may come back, too. */
export const hasParts = ({ more, batch }: ReturnOrder) => !!batch.id && isTicked(fieldsByName(more).isAssist);

/** Ties the return to a delivered batch, or with `{}` to none. */
export function tie(order: ReturnOrder, batch: Row) {
  const fields = fieldsByName(order.more);
  order.batch = linked(batch);
  order.isTaken = false;
  Object.assign(order, { lines: [], parts: [], sources: [] });
  fields['orderBatch.omOrder.no'].value = order.batch.omOrder?.no ?? '';
  fields['orderBatch.batchNo'].value = order.batch.batchNo ?? '';
  Object.assign(fields.isAssist, { isHidden: !order.batch.id, value: order.batch.id ? [TICKED] : [] });
  fields.isRebateCalc.array = optionsOf(rebateKinds)
    .slice(0, order.batch.id ? 3 : 2)
    .map(({ text, value }) => ({ label: text, value }));
  if (!order.batch.id) fields.isRebateCalc.value = '1';
}

const partsOf = ({ omOrderDetail }: Line): Row[] => omOrderDetail?.product?.assistProductList ?? [];
const withParts = (lines: Line[]) => lines.filter(line => partsOf(line).length).map(line => ({ ...line }));

const rebateText = (line: Row) =>
  `销货单${line.order?.no ?? ''}的销货明细,合计金额${line.amount}元,返利金额${line.rebateCostAmt}` +
  `元,销退数量${line.num},需扣减返利`;

/** Puts the chosen lines of a delivered batch into the form, in place of all that was there. */
export function takeBatch(order: ReturnOrder, batch: Row) {
  tie(order, batch);
  order.isTaken = true;
  const fields = fieldsByName(order.more);
  const { contacter, contacterId, contacterPhone, dealBy } = batch;
  if (contacter && contacterId) {
    const { array = [] } = fields.contacter;
    if (!array.some(({ value }: Row) => value === contacterId)) array.push({ text: contacter, value: contacterId });
    fields.contacter.value = contacterId;
  }
  if (contacterPhone) fields.contacterPhone.value = contacterPhone;
  if (dealBy?.id) Object.assign(fields['dealBy.name'], choiceOf(dealBy));
  for (const delivered of batch.omOrderDetailList as Row[]) {
    const fetchedNum = numSub(delivered.num, delivered.fetchedNum);
    if (fetchedNum <= 0) continue;
    order.lines.push({
      ...delivered,
      omOrderDetail: delivered,
      fetchedNum,
      num: '',
      type: '0',
      isAssist: '0',
      stockUnit: delivered.unitType,
      packingCount: delivered.product?.packingCount ?? '1',
      remarks: isZero(delivered.rebateCostAmt) ? (delivered.remarks ?? '') : rebateText(delivered),
    });
  }
  order.sources = withParts(order.lines);
}

/** A line for chosen goods, of no delivery. */
export function freeLine(row: Row, { customer }: ReturnOrder): Line {
  const { product, salePrice } = row;
  const unit = unitOf(row);
  return {
    product,
    salePrice,
    price: product.price ?? salePrice,
    discount: lawOf(customer) || '100',
    num: '',
    basicRatio: '1',
    stockRatio: '1',
    unitType: unit,
    stockUnit: unit,
    packingCount: product.packingCount,
    type: '0',
    isAssist: '0',
    remarks: '',
    wmsWarehouse: {},
  };
}

const most = (main: unknown, { composeNum }: Row) =>
  isBlank(main) || isBlank(composeNum) ? '' : numMul(main as number, composeNum);

/** The spare parts that can still be added, each with the line that it came with. */
export function offeredParts({ sources, parts }: ReturnOrder) {
  const isAdded = (source: Line, part: Row) =>
    parts.some(line => line.omOrderDetail?.id === source.omOrderDetail.id && line.product.id === part.id);
  return sources.flatMap(source =>
    partsOf(source)
      .filter(part => !isAdded(source, part))
      .map(product => ({ product, source })),
  );
}

/** A spare part starts with price, discount and shelf of the goods that it came with. */
export const partLine = ({ product, source }: ReturnType<typeof offeredParts>[number]): Line => ({
  ...source,
  product,
  num: '',
  type: '1',
  isAssist: '1',
  fetchedNum: most(source.fetchedNum, product),
  unit: '',
  unitType: product.unitType,
  stockUnit: product.unitType,
  salePrice: product.salePrice,
  costPrice: product.costPrice,
});

/** A stored line with what may still come back of its delivered line; its own return doesn't count. */
function storedLine(line: Line, numMap: Record<string, number>, isTied: boolean): Line {
  const { id, num, fetchedNum } = line.omOrderDetail ?? {};
  // Some servers count only what audited returns have taken back.
  const byOthers = Math.max(0, numSub(fetchedNum, numMap[id]));
  const open = isTied && id ? numSub(num, byOthers) : '';
  return { ...line, fetchedNum: line.isAssist == '1' ? most(open, line.product) : open };
}

/** The form of a stored return, which comes with the quantities that it takes back by delivered line, or of a new one. */
export function openReturn({ numMap = {}, ...stored }: Row): ReturnOrder {
  const head: fieldObj[] = [
    { name: 'no', label: '单号', tag: 'text', isHidden: !stored.id },
    { name: 'dealDate', label: '销退日期', tag: 'datetime', type: 2, required: true },
    { ...customerField },
  ];
  const more: fieldObj[] = [
    { name: 'orderBatch.omOrder.no', label: '关联销货单', tag: 'text' },
    { name: 'orderBatch.batchNo', label: '关联销货单批次', tag: 'text' },
    // Some servers tell the name here, and the id beside it.
    personField('contacter', '联系人', stored.contacterId || stored.contacter, stored.contacter),
    { name: 'contacterPhone', label: '联系人电话', tag: 'input', inputType: 'phone' },
    { ...salesmanField },
    {
      name: 'isUpdateOrder',
      label: '是否重新销货',
      tag: 'checkboxs',
      array: [{ label: '按销退数量重新进货', value: TICKED }],
    },
    {
      name: 'isAssist',
      label: '辅助商品退货',
      tag: 'checkboxs',
      array: [{ label: '是否允许辅助商品退货', value: TICKED }],
    },
    { name: 'actualAmt', label: '实退金额', tag: 'input', inputType: 'digit' },
    {
      name: 'returnManner',
      label: '退回库存类型',
      tag: 'picker',
      array: optionsOf(manners),
    },
    { name: 'fiAccount.name', label: '结算账户', tag: 'jumpSelectPage', extParams: { pageUrl: accountPicker } },
    { name: 'isRebateCalc', label: '是否对冲返利', tag: 'checkbox' },
    { name: 'remarks', label: '备注', tag: 'textarea' },
  ];
  const { value: contacter } = more[2]!;
  const order: ReturnOrder = {
    id: stored.id ?? '',
    type: stored.type ?? '0',
    customer: { ...linked(stored.customer) },
    head: fillFields(head, { ...stored, dealDate: dateOnly(stored.dealDate) || getDays(0).endTime }),
    more: fillFields(more, { ...stored, contacter, actualAmt: stored.actualAmt || '0' }),
    batch: {},
    isTaken: false,
    lines: [],
    parts: [],
    sources: [],
  };
  tie(order, stored.orderBatch);

  const fields = fieldsByName(more);
  fields.isUpdateOrder.value = stored.isUpdateOrder == '1' ? [TICKED] : [];
  fields.returnManner.value = stored.returnManner ?? 0;
  fields.isRebateCalc.value = stored.isRebateCalc ?? '1';
  if (order.batch.id) fields.isAssist.value = stored.isAssist == '1' ? [TICKED] : [];

  const lines = (stored.omReturnorderDetailList ?? []).map((line: Line) => storedLine(line, numMap, !!order.batch.id));
  order.lines = lines.filter(({ isAssist }: Line) => isAssist == '0');
  order.parts = lines.filter(({ isAssist }: Line) => isAssist == '1');
  order.sources = withParts(order.lines);
  return order;
}

export function returnProblem({ lines, parts }: ReturnOrder): Problem | undefined {
  if (!lines.length) return { text: '请添加主商品的明细' };
  for (const line of [...lines, ...parts]) {
    const name = `${line.isAssist == '1' ? '辅助商品' : '主商品'}${line.product?.id ? `  ${line.product.name}` : ''}`;
    const problems = {
      的销退数量不能为空: isBlank(line.num),
      的销退数量不能小于等于0: !(Number(line.num) > 0),
      的销退数量不能大于可销退数量: isTooMuch(line),
      的仓库不能为空: !line.wmsWarehouse?.id || !warehouseIdOf(line.wmsWarehouse),
    };
    const problem = Object.entries(problems).find(([, isWrong]) => isWrong);
    if (problem) return { text: name + problem[0], at: line };
  }
}

const pick = (record: Row | undefined, ...names: string[]) =>
  Object.fromEntries(names.map(name => [name, record?.[name] ?? '']));

const lineRecord = (line: Line) => ({
  ...pick(line, 'basicRatio', 'discount', 'isAssist', 'num', 'packingCount', 'price', 'remarks'),
  ...pick(line, 'omContractBatchNo', 'omContractDetailId', 'omContractId', 'omContractNo'),
  ...pick(line, 'stockRatio', 'stockUnit', 'type', 'unitType'),
  amount: amount(line),
  omOrderDetail: pick(line.omOrderDetail, 'costPrice', 'salePrice', 'id'),
  product: pick(linked(line.product), 'composeNum', 'costPrice', 'id', 'name', 'no', 'packingCount', 'salePrice'),
  wmsWarehouse: {
    id: line.wmsWarehouse?.id ?? '',
    parent: { id: line.wmsWarehouse?.parentId ?? '' },
    rootParent: { id: warehouseIdOf(line.wmsWarehouse) },
  },
});

export function returnRecord(order: ReturnOrder) {
  const { id, type, head, more, batch, lines, parts } = order;
  const [, ...entered] = head;
  const record = recordOf([...entered, ...more]);
  const flag = (isOn: boolean) => (isOn ? '1' : '0');
  return {
    ...record,
    id,
    type,
    amount: '',
    actualAmt: record.actualAmt || '0',
    isUpdateOrder: flag(isTicked({ value: record.isUpdateOrder })),
    isAssist: flag(hasParts(order)),
    fiAccount: pick(record.fiAccount, 'id'),
    orderBatch: {
      ...pick(batch, 'id', 'batchNo', 'settlementMode'),
      omOrder: pick(batch.omOrder, 'id', 'no'),
    },
    omReturnorderDetailList: [...lines, ...parts].map(lineRecord),
  };
}
