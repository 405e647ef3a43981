/** What the form holds of a sales order, and the record that is saved. */
import { delFile } from '@/api/file';
import {
  customerField,
  personField,
  personIn,
  salesmanField,
  type CustomerFields,
} from '@/components/TalmUI/form/documentForm/customerHead';
import type { Problem } from '@/components/TalmUI/form/problem/problem';
import type { recordField, uploadCarrier } from '@/components/TalmUI/form/tl_form/types';
import { fieldsByName, fillFields, recordOf } from '@/components/TalmUI/form/tl_form/values';
import {
  emptiedUnits,
  markOf,
  numberBatches,
  picturesOf,
  storedUnits,
} from '@/components/TalmUI/lines/markUnits/markUnits';
import { readFiles, writeFiles } from '@/components/TalmUI/pictures/fileUploader/fileObj';
import type { Quantity } from '@/records/common';
import type { FieldName, Partly } from '@/records/fields';
import type { SalesOrder, SavedOrder, SavedOrderLine } from '@/records/sales';
import { dateOnly, today } from '@/utils/dates';
import { paidPercent, sumOf, unitOf } from '@/utils/goods';
import { toFixed } from '@/utils/numbers';
import { linked } from '@/utils/records';
import type { imgObj } from '@/utils/files';
import { amount, itemsKey, storedLine, type OrderLine, type OrderTerms } from './contractLines';

/** What a customer fills in. */
export const customerNames: CustomerFields<FieldName<SalesOrder>> = {
  联系人: { person: 'contacterId', phone: 'contacterMobile' },
  收货人: { person: 'consigneeId', phone: 'consigneeMobile' },
  address: 'deliveryAddr',
};

type HeadField = recordField<SalesOrder>;

/**
 * openOrder builds all of this and orderRecord turns it back into what is saved: field values from
 * head and more, lines from units, files from upload. Customer, quoteId, isTaken and units come
 * from OrderTerms, so they live outside the field lists.
 */
export interface Order extends OrderTerms {
  /**
   * Blank for a new order or a copy, and saved as it stands.
   */
  id: string;
  head: HeadField[];
  more: HeadField[];
  /**
   * Starts empty at each opening. Stored files are handed to the uploader field as its default
   * value instead, and orderRecord reads filesArray from here.
   */
  upload: uploadCarrier;
  /** The pictures of its marks when it was opened. */
  storedPictures: imgObj[];
}

/** The form of a stored order, of a copy that starts from one, or of a new order. */
export function openOrder(stored: Partly<SalesOrder>, isCopy = true): Order {
  // The values that the fields start with. The spread comes first so that the three entries below
  // replace the stored ones: dates lose their time, a missing deal date becomes today, and a
  // missing deposit becomes '0'.
  const order = {
    ...stored,
    startDate: dateOnly(stored.dealDate) || today(),
    deliverDate: dateOnly(stored.deliverDate),
    depositTotal: String(stored.depositTotal ?? 0),
  };
  // Once the order has a quote, its customer can't be changed here.
  const head: HeadField[] = [
    { name: 'startDate', label: '订单日期', tag: 'datetime', type: 2, required: true },
    { name: 'deliverDate', label: '交货日期', tag: 'datetime', type: 2 },
    { ...customerField(), disabled: !!stored.quote?.id },
    salesmanField(),
  ];
  // A copy starts without the attachments of its source; only an order opened with isCopy false
  // lists its stored files.
  const more: HeadField[] = [
    personField('contacterId', '联系人', stored.contacterId, stored.contacterName),
    { name: 'contacterMobile', label: '联系人电话', tag: 'input', inputType: 'phone' },
    personField('consigneeId', '收货人', stored.consigneeId, stored.consigneeName),
    { name: 'consigneeMobile', label: '收货人电话', tag: 'input', inputType: 'phone' },
    { name: 'depositTotal', label: '定金总额', tag: 'input', inputType: 'digit' },
    { name: 'deliveryAddr', label: '送货地址', tag: 'textarea' },
    { name: 'remarks', label: '注意事项', tag: 'textarea' },
    { name: 'secondRemarks', label: '备注', tag: 'textarea' },
    {
      name: 'files',
      label: '附件',
      tag: 'fileUploader',
      extParams: { apiFunction: delFile, defaultValue: isCopy ? [] : readFiles(stored.files) },
    },
  ];
  // The mark is put back on top of what storedLine gives, because the callback passed to
  // storedUnits below reads it to find the unit that a line belongs to.
  const lines = (stored.omContractDetailList ?? []).map((line): OrderLine => ({
    ...storedLine(line),
    omMark: line.omMark,
  }));
  const units = storedUnits(itemsKey, stored.markList ?? [], lines, ({ omMark }) => omMark, isCopy);
  // Works on the units in place, as its result is not used, so it has to run before they are
  // handed out. lineRecord later saves each line's omContractBatchNo.
  numberBatches(units, itemsKey, 'omContractBatchNo');
  // isCopy is true by default and drops the id, so a caller that edits an order must pass false,
  // and the stored order must then have an id. The order's own settlementMode is written after the
  // customer's and wins, even where it is undefined.
  return {
    id: isCopy ? '' : stored.id!,
    customer: { ...linked(stored.customer), settlementMode: stored.settlementMode },
    quoteId: stored.quote?.id ?? '',
    isTaken: false,
    head: fillFields(head, order),
    more: fillFields(more, order),
    upload: { imgValue: [], images_del: [], filesArray: [] },
    units,
    storedPictures: picturesOf(units),
  };
}

/** Lines go with their customer. */
export const dropLines = (order: Order) => (order.units = emptiedUnits(itemsKey, order.units));

/** Why the lines can't be saved yet. */
export function orderProblem({ units }: Order): Problem | undefined {
  // Empty marks are looked for in all units before any quantity is checked: if mark 1 has a line
  // of 0 and mark 2 has no lines, mark 2 is reported. findIndex counts from 0 and the text from 1.
  const empty = units.findIndex(unit => !unit[itemsKey].length);
  if (empty >= 0) return { text: `唛头${empty + 1}必须添加明细`, at: units[empty] };
  for (const [i, unit] of units.entries()) {
    // Number() turns a blank into 0 and a missing quantity into NaN, so both are caught here along
    // with 0 and '0.0'.
    const line = unit[itemsKey].find(({ num }) => !Number(num));
    if (line) return { text: `唛头${i + 1}的${line.product?.no} ${line.product?.name}的数量不能为0 !!`, at: line };
  }
}

/**
 * Both counts are the same number of pieces. A product without a packingCount leaves both
 * undefined.
 */
const unitRecord = (name: string, pieces?: Quantity) => ({ name, baseNum: pieces, composeNum: pieces });
/**
 * One object serves both scale strategies of each line, so it must not be changed in place.
 */
const noScale = { roundRules: '', roundType: '', scale: '' };

/**
 * Lines and marks are saved in separate lists, and markIndex joins them: lines of the second unit
 * get 1, the place of their mark in markList. The id of omMark is therefore left blank.
 */
function lineRecord(line: OrderLine, markIndex: number, isQuoted: boolean) {
  // The line must have a product by now; without one this throws.
  const { id, mainNo, name, packingCount } = line.product!;
  // Order, stock and basic unit are all this one unit, which is why both ratios below are '1'.
  // Only the reference unit differs, with its fixed name.
  const unitType = unitOf(line);
  const unit = unitRecord(unitType, packingCount);
  // The amount is worked out afresh from the line. An id of a quote line is saved only if the
  // order itself has a quote.
  return {
    crmQuoteDetail: { id: isQuoted ? line.crmQuoteDetailId : '' },
    amount: amount(line),
    num: line.num,
    discount: paidPercent(line.discount),
    costPrice: 0,
    product: {
      id,
      mainNo,
      name,
      packingCount,
      isPriceControl: 0,
      minPrice: 0,
      salePrice: 0,
      orderUnit: unit,
      stockUnit: unit,
      referenceUnit: unitRecord('只', packingCount),
    },
    basicUnit: unit,
    basicScaleStrategy: noScale,
    assistScaleStrategy: noScale,
    packingCount,
    price: line.price,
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
  } satisfies Partly<SavedOrderLine>;
}

/**
 * The type is not part of the form, so the caller has to supply it.
 */
export function orderRecord({ head, more, units, ...order }: Order, type: string) {
  const fields = [...head, ...more];
  // These fields hold the ids of the people; personIn gets the names that are saved beside them.
  const { contacterId, consigneeId } = fieldsByName(fields);
  // The totals run over the lines of all marks: 20 in one and 30 in another give a num of 50.
  const lines = units.flatMap(unit => unit[itemsKey]);
  // The field values are spread first, so that an entry below with the same name, such as files,
  // replaces what the field held.
  return {
    ...recordOf(fields),
    quote: { id: order.quoteId },
    id: order.id,
    contacterName: personIn(contacterId),
    consigneeName: personIn(consigneeId),
    files: writeFiles(order.upload.filesArray),
    settlementMode: order.customer.settlementMode ?? '',
    totalAmt: toFixed(sumOf(lines, amount)),
    num: sumOf(lines, ({ num }) => num),
    markList: units.map(markOf),
    omContractDetailList: units.flatMap((unit, i) => unit[itemsKey].map(line => lineRecord(line, i, !!order.quoteId))),
    type,
  } satisfies Partly<SavedOrder>;
}
