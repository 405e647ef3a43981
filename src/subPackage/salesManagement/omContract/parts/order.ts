/** What the form holds of a sales order, and the record that is saved. */
import { delFile } from '@/api/file';
import {
  customerField,
  personField,
  personIn,
  salesmanField,
  type CustomerFields,
} from '@/components/TalmUI/form/documentForm/customerHead';
import type { fieldObj, uploadCarrier } from '@/components/TalmUI/form/tl_form/types';
import { choiceOf, fieldsByName } from '@/components/TalmUI/form/tl_form/values';
import { markOf, numberBatches, storedUnits } from '@/components/TalmUI/lines/markUnits/markUnits';
import type { Line } from '@/components/TalmUI/lines/tl_formTable_comb/declaration';
import { readFiles, writeFiles } from '@/components/TalmUI/pictures/fileUploader/fileObj';
import { getDays } from '@/utils/dates';
import { sumOf, unitOf } from '@/utils/goods';
import { isBlank, isZero, linked } from '@/utils/records';
import { amount, itemsKey, storedLine, type OrderTerms } from './contractLines';

type Row = Record<string, any>;

/** What a customer fills in. */
export const customerNames: CustomerFields = {
  联系人: { person: 'contacterId', phone: 'contacterMobile' },
  收货人: { person: 'consigneeId', phone: 'consigneeMobile' },
  address: 'deliveryAddr',
};

export interface Order extends OrderTerms {
  id: string;
  head: fieldObj[];
  more: fieldObj[];
  upload: uploadCarrier;
}

const day = (time = '') => time.split(' ')[0];

/** The form of a stored order, of a copy that starts from one, or of a new order. */
export function openOrder(order: Row, isCopy = true): Order {
  const customer = linked(order.customer);
  const text = (name: string, label: string): fieldObj => ({ name, label, tag: 'input', value: order[name] ?? '' });
  const block = (name: string, label: string): fieldObj => ({ name, label, tag: 'textarea', value: order[name] ?? '' });
  const lines: Line[] = order.omContractDetailList ?? [];
  const units = storedUnits(
    itemsKey,
    order.markList ?? [],
    lines.map(line => ({ ...storedLine(line), omMark: line.omMark })),
    ({ omMark }) => omMark,
    isCopy,
  );
  numberBatches(units, itemsKey, 'omContractBatchNo');
  return {
    id: isCopy ? '' : order.id,
    customer: { ...customer, settlementMode: order.settlementMode },
    quoteId: order.quote?.id ?? '',
    isTaken: false,
    head: [
      {
        ...{ name: 'startDate', label: '订单日期', tag: 'datetime', type: 2, required: true },
        value: day(order.dealDate) || getDays(0).endTime,
      },
      { name: 'deliverDate', label: '交货日期', tag: 'datetime', type: 2, value: day(order.deliverDate) },
      { ...customerField, ...choiceOf(customer), disabled: !!order.quote?.id },
      { ...salesmanField, ...choiceOf(order.dealBy) },
    ],
    more: [
      personField('contacterId', '联系人', order.contacterId, order.contacterName),
      text('contacterMobile', '联系人电话'),
      personField('consigneeId', '收货人', order.consigneeId, order.consigneeName),
      text('consigneeMobile', '收货人电话'),
      { ...text('depositTotal', '定金总额'), value: order.depositTotal ?? '0' },
      block('deliveryAddr', '送货地址'),
      block('remarks', '注意事项'),
      block('secondRemarks', '备注'),
      {
        ...{ name: 'files', label: '附件', tag: 'fileUploader' },
        extParams: { apiFunction: delFile, defaultValue: isCopy ? [] : readFiles(order.files) },
      },
    ],
    upload: { imgValue: [], images_del: [], filesArray: [] },
    units,
  };
}

/** Why the lines can't be saved yet. */
export function orderProblem({ units }: Order): string | undefined {
  const empty = units.findIndex(unit => !unit[itemsKey].length);
  if (empty >= 0) return `唛头${empty + 1}必须添加明细`;
  for (const [i, unit] of units.entries()) {
    const line = (unit[itemsKey] as Line[]).find(({ num }) => !Number(num));
    if (line) return `唛头${i + 1}的${line.product.no} ${line.product.name}的数量不能为0 !!`;
  }
}

const unitRecord = (name: string, pieces: unknown) => ({ name, baseNum: pieces, composeNum: pieces });
const noScale = { roundRules: '', roundType: '', scale: '' };

function lineRecord(line: Line, markIndex: number, isQuoted: boolean) {
  const { id, mainNo, name, packingCount } = line.product;
  const unitType = unitOf(line);
  const unit = unitRecord(unitType, packingCount);
  return {
    crmQuoteDetail: { id: isQuoted ? line.crmQuoteDetailId : '' },
    amount: amount(line),
    num: line.num,
    discount: isBlank(line.discount) ? 100 : line.discount,
    costPrice: 0,
    product: {
      ...{ id, mainNo, name, packingCount, isPriceControl: 0, minPrice: 0, salePrice: 0 },
      ...{ orderUnit: unit, stockUnit: unit, referenceUnit: unitRecord('只', packingCount) },
    },
    basicUnit: unit,
    basicScaleStrategy: noScale,
    assistScaleStrategy: noScale,
    packingCount,
    price: isZero(line.price) ? '' : line.price,
    otherInAmt1: line.otherInAmt1,
    otherInAmt2: line.otherInAmt2,
    otherInAmt3: line.otherInAmt3,
    remarks: line.remarks,
    unitType,
    basicRatio: '1',
    stockRatio: '1',
    companyNo: line.companyNo,
    customerNo: line.customerNo,
    stickersImg: line.stickersImg ? '1' : '0',
    deliveryDate: line.deliveryDate,
    markIndex,
    omContractBatchNo: line.omContractBatchNo ?? '',
    omMark: { id: '' },
  };
}

export function orderRecord(order: Order, type: string) {
  const field = fieldsByName([...order.head, ...order.more]);
  const lines: Line[] = order.units.flatMap(unit => unit[itemsKey]);
  return {
    quote: { id: order.quoteId },
    id: order.id,
    startDate: field.startDate.value,
    deliverDate: field.deliverDate.value,
    customer: { id: order.customer.id, name: order.customer.name },
    dealBy: { id: field['dealBy.name'].valueId, name: field['dealBy.name'].value },
    deliveryAddr: field.deliveryAddr.value,
    contacterName: personIn(field.contacterId),
    contacterId: field.contacterId.value,
    contacterMobile: field.contacterMobile.value,
    consigneeName: personIn(field.consigneeId),
    consigneeId: field.consigneeId.value,
    consigneeMobile: field.consigneeMobile.value,
    depositTotal: field.depositTotal.value,
    remarks: field.remarks.value,
    secondRemarks: field.secondRemarks.value,
    files: writeFiles(order.upload.filesArray),
    settlementMode: order.customer.settlementMode ?? '',
    totalAmt: sumOf(lines, amount),
    num: sumOf(lines, ({ num }) => num),
    markList: order.units.map(markOf),
    omContractDetailList: order.units.flatMap((unit, i) =>
      (unit[itemsKey] as Line[]).map(line => lineRecord(line, i, !!order.quoteId)),
    ),
    type,
  };
}
