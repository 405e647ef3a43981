/** The lines of a delivery: one batch for each sales order, and in it what goes from which stock. */
import { dictText } from '@/components/TalmUI/list/tl_dataTable/card';
import type { LineSection, LineValues } from '@/components/TalmUI/lines/tl_formTable_comb/declaration';
import { pickers } from '@/components/TalmUI/picker/pickers';
import { amountOf, packingText, paidPercent, quantityText, sumOf, unitOf, volumeText } from '@/utils/goods';
import { numMul, numSub, toFixed } from '@/utils/numbers';
import { showTips } from '@/utils/pageFeedback';
import { isBlank } from '@/utils/records';
import { itemsKey, shareOpen, shortage, splitFreight, type DeliveryBatch, type DeliveryLine } from './deliveryRules';

/** One of the customer's people, as the server answers them: `联系人`, `联系人手机`. */
type Person = Record<string, string | undefined>;

/** What the form lends to its lines. */
export interface DeliveryForm {
  /** Of the customer at its head. */
  contacts: Person[];
  consignees: Person[];
  /** Offers stock for the orders that the form holds. */
  addStock(): void;
  /** Lines or quantities have changed. */
  changed?(): void;
}

/**
 * Only a blank discount falls back to discountRate; a 0 is a real value and means that nothing is
 * paid.
 */
export const percent = ({ discount, discountRate }: DeliveryLine) =>
  paidPercent(isBlank(discount) ? discountRate : discount);
/**
 * The record is built with this and percent too, so what is saved matches what is shown.
 */
export const amount = (line: DeliveryLine) => amountOf(line, percent(line));
/**
 * The full price less what is paid: 0.2 at a price of 10 and 90 per cent gives 2 − 1.8 = 0.2. A
 * missing quantity or price counts as 0.
 */
const rebate = (line: DeliveryLine) => toFixed(numSub(numMul(line.num || 0, line.price || 0), amount(line)));

/** One of the customer's people, or of those whom the batches came with. */
const personValues = (
  label: string,
  name: 'contacter' | 'consignee',
  people: Person[],
  batches: DeliveryBatch[],
): LineValues<DeliveryBatch> => ({
  [`${name}Id`]: {
    tag: 'picker',
    label,
    only: 'popup',
    // Worked out at each read, so people entered in a batch later are offered too. The list of the
    // customer's people is the one the form had when the section was built; a new array needs a
    // new section.
    get array() {
      // Puts the batches' people into the shape that the server uses for the customer's, so that
      // both can go through the same steps.
      const held = batches.map(batch => ({
        id: batch[`${name}Id`],
        [label]: batch[name],
        [`${label}手机`]: batch[`${name}Phone`],
      }));
      // One entry for each id, the later one winning: a person known to the customer replaces the
      // same one from a batch but keeps the earlier place. The blank entry comes first and lets
      // the choice be cleared.
      const known = new Map([{ id: '' }, ...held, ...people].map((person: Person) => [person.id || '', person]));
      // The mobile number goes first, and an empty one gives way to the other number. Text and
      // phone are what picked copies into the batch.
      return [...known].map(([value, person]) => ({
        ...person,
        text: person[label] ?? '',
        value,
        phone: person[`${label}手机`] || person[`${label}电话`],
      }));
    },
    picked: { [name]: 'text', [`${name}Phone`]: 'phone' },
  },
  [`${name}Phone`]: { tag: 'input', label: `${label}电话`, inputType: 'phone', only: 'popup' },
});

/**
 * The three fees are the only values here that aren't kept to the popup. Choosing a salesman
 * writes name and id together, so they stay in step.
 */
const batchValues = (form: DeliveryForm, batches: DeliveryBatch[]): LineValues<DeliveryBatch> => ({
  'omContract.no': { label: '订单号', only: 'popup' },
  batchNo: { label: '批次号', only: 'popup' },
  'omContract.startDate': { label: '订单日期', only: 'popup' },
  'customer.name': { label: '客户', only: 'popup' },
  settlementModeShow: { label: '结款方式', only: 'popup' },
  otherInAmt1: '运输费',
  otherInAmt2: '改版费',
  otherInAmt3: '其他费用',
  ...personValues('联系人', 'contacter', form.contacts, batches),
  ...personValues('收货人', 'consignee', form.consignees, batches),
  'dealBy.name': {
    tag: 'jumpSelectPage',
    label: '业务员',
    only: 'popup',
    extParams: pickers.salesman,
    picked: { 'dealBy.name': 'name', 'dealBy.id': 'id' },
  },
  deliverDate: { tag: 'datetime', label: '交货日期', type: 2, only: 'popup' },
  deliverAddr: { tag: 'textarea', label: '送货地址', only: 'popup' },
});

/**
 * Must be given the very array that the form's delivery holds: deliverOrders adds and removes
 * batches in place, and the functions here see that only through the same array.
 */
export function deliverySection(
  batches: DeliveryBatch[],
  form: DeliveryForm,
): LineSection<DeliveryLine, DeliveryBatch> {
  // A function and not a fixed list, because lines come and go after the section is built.
  const all = () => batches.flatMap(batch => batch[itemsKey]);
  // Checks a quantity as it is typed. Blank and 0 get the first tip, while '0.0' or text that is
  // no number gets the second. What is left is compared with all lines, since several may draw on
  // one lot or one order line; that finding is returned to the caller.
  function warn(line: DeliveryLine) {
    if (!line.num || line.num === '0') return showTips('请填写出库数量');
    if (!Number(line.num)) return showTips('请输入大于零的数字');
    return shortage(line, all());
  }

  // Price and discount are shown but can't be edited, and the discount goes through percent, so a
  // line with only a discountRate still shows it.
  return {
    title: '明细信息',
    groups: { itemsKey, popupTitle: '订单明细', about: 'omContract.no', values: batchValues(form, batches) },
    values: {
      omContractNo: { label: '订单号', only: 'popup' },
      omContractBatchNo: '订单批次号',
      'wmsWarehouse.wholeName': { label: '仓位', visible: line => line.wmsWarehouse?.id },
      'wmsStock.billNumShow': {
        label: '库存量',
        // No lot serves the line.
        text: line => line.wmsStock?.billNumShow ?? `0${unitOf(line)}`,
      },
      'wmsStock.isCommon': { label: '库存属性', text: dictText('WmsStock.CommonEnum', 'wmsStock.isCommon') },
      openNum: '订单剩余件数',
      num: { tag: 'numberBox', label: '交易数量', unit: packingText, hint: 'leftNum', typed: warn },
      price: { tag: 'number', label: '单价', unit: '元', disabled: true },
      discount: { tag: 'number', label: '折扣率', unit: '%', text: percent, disabled: true },
      rebate: { label: '折扣金额', text: rebate, only: 'popup' },
      amount: { label: '销货金额', text: amount, isAmount: true },
      stickersImg: { label: '贴纸', text: line => (line.stickersImg === '1' ? '是' : '否'), only: 'popup' },
      deliveryDate: { tag: 'datetime', label: '交付日期', type: 2, only: 'popup' },
      remarks: { tag: 'textarea', label: '备注', isLongText: true },
    },
    totals: { 总金额: lines => toFixed(sumOf(lines, amount)), 总数量: quantityText, 立方数合计: volumeText },
    add: form.addStock,
    // Freight and open quantities are brought up to date before the form is told, so its own
    // changed sees the new values. A form without one is simply not told.
    changed() {
      splitFreight(batches);
      shareOpen(all());
      form.changed?.();
    },
  };
}
