/** What the form holds of a sales return, what is wrong with it, and the record that is saved. */
import {
  customerField,
  lawOf,
  personField,
  personIn,
  salesmanField,
  type CustomerFields,
} from '@/components/TalmUI/form/documentForm/customerHead';
import type { Problem } from '@/components/TalmUI/form/problem/problem';
import type { recordField } from '@/components/TalmUI/form/tl_form/types';
import type { option } from '@/components/TalmUI/form/tl_form/controls/picker';
import { choiceOf, fieldsByName, fillFields, recordOf } from '@/components/TalmUI/form/tl_form/values';
import { openBeside, returnsTooMuch } from '@/components/TalmUI/lines/returnedLines';
import { optionsOf } from '@/components/TalmUI/list/tl_searchPage/searchFields';
import { warehouseIdOf } from '@/components/TalmUI/picker/shelfField';
import type { Money, Quantity } from '@/records/common';
import type {
  SalesDeliveryBatch,
  SalesDeliveryLine,
  SalesReturn,
  SalesReturnLine,
  SavedReturn,
} from '@/records/deliveries';
import type { FieldName, Partly } from '@/records/fields';
import type { AssistProduct, Product } from '@/records/goods';
import type { Customer } from '@/records/partners';
import { accountPicker } from '@/subPackageC/fiCashier/fiCashier';
import { dateOnly, today } from '@/utils/dates';
import { paidPercent, unitOf } from '@/utils/goods';
import { numMul, numSub, toFixed } from '@/utils/numbers';
import { isBlank, isZero, linked, membersOf } from '@/utils/records';
import { amount, hasShelf, type ReturnLine } from './returnLines';

/** What a customer fills in. */
export const customerNames: CustomerFields<FieldName<SalesReturn>> = {
  联系人: { person: 'contacterId', phone: 'contacterPhone' },
  isPhoneFollowing: true,
};

type HeadField = recordField<SalesReturn>;

export interface ReturnOrder {
  id: string;
  type: string;
  head: HeadField[];
  more: HeadField[];
  /** `{}` while none is chosen. */
  customer: Partly<Customer>;
  /** The delivered batch that the goods come from; `{}` for none. */
  batch: Partly<SalesDeliveryBatch>;
  /** The lines were just taken from it, and none can be added. */
  isTaken: boolean;
  lines: ReturnLine[];
  /** Spare parts that come back with the goods. */
  parts: ReturnLine[];
  /** The lines whose goods have spare parts, as they were taken or loaded. */
  sources: ReturnLine[];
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

const isTicked = ({ value }: { value?: string[] }) => !!value?.includes(TICKED);

/** Whether spare parts may come back, too. */
export const hasParts = ({ more, batch }: ReturnOrder) => !!batch.id && isTicked(fieldsByName(more).isAssist);

/** Ties the return to a delivered batch, or with `{}` to none. */
export function tie(order: ReturnOrder, batch: Partly<SalesDeliveryBatch> = {}) {
  const fields = fieldsByName(order.more);
  order.batch = linked(batch);
  order.isTaken = false;
  Object.assign(order, { lines: [], parts: [], sources: [] } satisfies Partial<ReturnOrder>);
  fields['orderBatch.omOrder.no'].value = order.batch.omOrder?.no ?? '';
  fields['orderBatch.batchNo'].value = order.batch.batchNo ?? '';
  Object.assign(fields.isAssist, { isHidden: !order.batch.id, value: order.batch.id ? [TICKED] : [] });
  fields.isRebateCalc.array = optionsOf(rebateKinds)
    .slice(0, order.batch.id ? 3 : 2)
    .map(({ text, value }) => ({ label: text, value }));
  if (!order.batch.id) fields.isRebateCalc.value = '1';
}

const partsOf = ({ omOrderDetail }: ReturnLine) => omOrderDetail?.product?.assistProductList ?? [];
const withParts = (lines: ReturnLine[]) => lines.filter(line => partsOf(line).length).map(line => ({ ...line }));

const rebateText = (line: Partly<SalesDeliveryLine>) =>
  `销货单${line.order?.no ?? ''}的销货明细,合计金额${toFixed(line.amount)}元,返利金额${line.rebateCostAmt}` +
  `元,销退数量${line.num},需扣减返利`;

/** Puts the chosen lines of a delivered batch into the form, in place of all that was there. */
export function takeBack(order: ReturnOrder, batch: Partly<SalesDeliveryBatch>) {
  tie(order, batch);
  order.isTaken = true;
  const fields = fieldsByName(order.more);
  const { contacter, contacterId, contacterPhone, dealBy } = batch;
  if (contacter && contacterId) {
    const options = (fields.contacterId.array ?? []) as option[];
    const isKnown = options.some(({ value }) => value === contacterId);
    const array = isKnown ? options : [...options, { text: contacter, value: contacterId }];
    Object.assign(fields.contacterId, { array, value: contacterId });
  }
  if (contacterPhone) fields.contacterPhone.value = contacterPhone;
  if (dealBy?.id) Object.assign(fields['dealBy.name'], choiceOf(dealBy));
  for (const delivered of batch.omOrderDetailList ?? []) {
    const openNum = numSub(delivered.num, delivered.fetchedNum);
    if (openNum <= 0) continue;
    order.lines.push({
      ...delivered,
      omOrderDetail: delivered,
      openNum,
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

export interface ChosenGoods {
  product: Partly<Product>;
  salePrice?: Money;
}

/** A line for chosen goods, of no delivery. */
export function freeLine(row: ChosenGoods, { customer }: ReturnOrder): ReturnLine {
  const { product, salePrice = product.salePrice } = row;
  const unit = unitOf(row);
  return {
    product,
    price: salePrice,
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

/** How many of a spare part may come back with so many of the main product. */
const partsWith = (num: Quantity | undefined, composeNum: Quantity | undefined) =>
  isBlank(num) || isBlank(composeNum) ? '' : numMul(num, composeNum);

export interface OfferedPart {
  product: Partly<AssistProduct>;
  source: ReturnLine;
}

/** The spare parts that can still be added, each with the line that it came with. */
export function offeredParts({ sources, parts }: ReturnOrder): OfferedPart[] {
  const isAdded = (source: ReturnLine, part: Partly<AssistProduct>) =>
    parts.some(line => line.omOrderDetail?.id === source.omOrderDetail?.id && line.product?.id === part.id);
  return sources.flatMap(source =>
    partsOf(source)
      .filter(part => !isAdded(source, part))
      .map(product => ({ product, source })),
  );
}

/** A spare part has a price of its own, and starts with discount and shelf of the goods that it came with. */
export const partLine = ({ product, source }: OfferedPart): ReturnLine => ({
  ...source,
  product,
  price: product.salePrice || 0,
  num: '',
  type: '1',
  isAssist: '1',
  openNum: partsWith(source.openNum, product.composeNum),
  // The delivered line may say under each of these names what its own goods are counted in.
  unit: product.unitType,
  unitType: product.unitType,
  stockUnit: product.unitType,
});

/** A stored line with what may still come back of its delivered line. */
function storedLine(
  line: Partly<SalesReturnLine>,
  numMap: Partly<Record<string, number>>,
  isTied: boolean,
): ReturnLine {
  const delivered = line.omOrderDetail;
  const open = isTied && delivered?.id ? openBeside(numMap[delivered.id], delivered) : '';
  return { ...line, openNum: line.isAssist === '1' ? partsWith(open, line.product?.composeNum) : open };
}

export interface StoredReturn extends SalesReturn {
  /** The quantities that it takes back itself, by delivered line. */
  numMap: Record<string, number>;
}

const headFields = (isNew: boolean): HeadField[] => [
  { name: 'no', label: '单号', tag: 'text', isHidden: isNew },
  { name: 'dealDate', label: '销退日期', tag: 'datetime', type: 2, required: true },
  customerField(),
];

const moreFields = (contactId?: string, contact?: string): HeadField[] => [
  { name: 'orderBatch.omOrder.no', label: '关联销货单', tag: 'text' },
  { name: 'orderBatch.batchNo', label: '关联销货单批次', tag: 'text' },
  personField('contacterId', '联系人', contactId, contact),
  { name: 'contacterPhone', label: '联系人电话', tag: 'input', inputType: 'phone' },
  salesmanField(),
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

/** The form of a stored return, or of a new one. */
export function openSalesReturn({ numMap = {}, ...stored }: Partly<StoredReturn>): ReturnOrder {
  // Some servers have the id under `contacter`, and no name.
  const contacterId = stored.contacterId || stored.contacter;
  const order: ReturnOrder = {
    id: stored.id ?? '',
    type: stored.type ?? '0',
    customer: { ...linked(stored.customer) },
    head: fillFields(headFields(!stored.id), { ...stored, dealDate: dateOnly(stored.dealDate) || today() }),
    more: fillFields(moreFields(contacterId, stored.contacter), {
      ...stored,
      contacterId,
      actualAmt: stored.actualAmt || '0',
    }),
    batch: {},
    isTaken: false,
    lines: [],
    parts: [],
    sources: [],
  };
  tie(order, stored.orderBatch);

  const fields = fieldsByName(order.more);
  fields.isUpdateOrder.value = stored.isUpdateOrder === '1' ? [TICKED] : [];
  fields.returnManner.value = stored.returnManner ?? 0;
  fields.isRebateCalc.value = stored.isRebateCalc ?? '1';
  if (order.batch.id) fields.isAssist.value = stored.isAssist === '1' ? [TICKED] : [];

  const lines = (stored.omReturnorderDetailList ?? []).map(line => storedLine(line, numMap, !!order.batch.id));
  order.lines = lines.filter(({ isAssist }) => isAssist === '0');
  order.parts = lines.filter(({ isAssist }) => isAssist === '1');
  order.sources = withParts(order.lines);
  return order;
}

export function salesReturnProblem({ lines, parts }: ReturnOrder): Problem | undefined {
  if (!lines.length) return { text: '请添加主商品的明细' };
  for (const line of [...lines, ...parts]) {
    const name = `${line.isAssist === '1' ? '辅助商品' : '主商品'}${line.product?.id ? `  ${line.product.name}` : ''}`;
    const problems = {
      的销退数量不能为空: isBlank(line.num),
      的销退数量不能小于等于0: !(Number(line.num) > 0),
      的销退数量不能大于可销退数量: returnsTooMuch(line),
      的仓库不能为空: !line.wmsWarehouse?.id,
      的仓位不能为空: !hasShelf(line),
    };
    const problem = Object.entries(problems).find(([, isWrong]) => isWrong);
    if (problem) return { text: name + problem[0], at: line };
  }
}

const lineRecord = (line: ReturnLine) =>
  ({
    ...membersOf(line, 'basicRatio', 'isAssist', 'num', 'packingCount', 'price', 'remarks'),
    ...membersOf(line, 'omContractBatchNo', 'omContractDetailId', 'omContractId', 'omContractNo'),
    ...membersOf(line, 'stockRatio', 'stockUnit', 'type', 'unitType'),
    discount: paidPercent(line.discount),
    amount: amount(line),
    omOrderDetail: membersOf(line.omOrderDetail, 'costPrice', 'salePrice', 'id'),
    product: membersOf(
      linked(line.product),
      'composeNum',
      'costPrice',
      'id',
      'name',
      'no',
      'packingCount',
      'salePrice',
    ),
    wmsWarehouse: {
      id: line.wmsWarehouse?.id ?? '',
      parent: { id: line.wmsWarehouse?.parentId ?? '' },
      rootParent: { id: warehouseIdOf(line.wmsWarehouse) },
    },
  }) satisfies Partly<SavedReturn['omReturnorderDetailList'][number]>;

export function salesReturnRecord(order: ReturnOrder) {
  const { id, type, head, more, batch, lines, parts } = order;
  const record = recordOf([...head, ...more].filter(({ name }) => name !== 'no'));
  const flag = (isOn: boolean) => (isOn ? '1' : '0');
  return {
    ...record,
    id,
    type,
    amount: '',
    actualAmt: record.actualAmt || '0',
    contacter: personIn(fieldsByName(more).contacterId),
    isUpdateOrder: flag(isTicked({ value: record.isUpdateOrder })),
    isAssist: flag(hasParts(order)),
    fiAccount: membersOf(record.fiAccount, 'id'),
    orderBatch: {
      ...membersOf(batch, 'id', 'batchNo', 'settlementMode'),
      omOrder: membersOf(batch.omOrder, 'id', 'no'),
    },
    omReturnorderDetailList: [...lines, ...parts].map(lineRecord),
  } satisfies Partly<SavedReturn>;
}
