/** The lines of a sales order, in their mark units. */
import { markGroups, numberBatches } from '@/components/TalmUI/lines/markUnits/markUnits';
import type { Group, Line, LineSection } from '@/components/TalmUI/lines/tl_formTable_comb/declaration';
import { amountOf, packingText, quantityText, sumOf, volumeText } from '@/utils/goods';
import { numMul, numSub, toFixed } from '@/utils/numbers';
import { showTips } from '@/utils/pageFeedback';
import { openPicker } from '@/utils/pickerPages';
import { isBlank } from '@/utils/records';

export const itemsKey = 'omContractDetailList';

/** What the head of the order says about its lines. */
export interface Terms {
  customerId: string;
  /** The least discount that the customer's rebate allows. */
  law: string;
  /** The lines come from a quote, and none can be added. */
  isQuoted: boolean;
}

/** A line for chosen goods. */
export const lineOf = ({ product, salePrice }: Line, law: string): Line => ({
  ...{ product, type: product.type, salePrice, price: salePrice, discount: law || 100, num: '' },
  ...{ otherInAmt1: 0, otherInAmt2: 0, otherInAmt3: 0, companyNo: '', customerNo: '', deliveryDate: '' },
  ...{ stickersImg: false, remarks: '' },
});

/** An empty discount is none. */
export const amount = (line: Line) => amountOf(line, isBlank(line.discount) ? 100 : line.discount);

const rebate = (line: Line) => toFixed(numSub(numMul(line.num || 0, line.price || 0), amount(line)));

export function contractLines(units: Group[], terms: Terms): LineSection {
  const renumber = () => numberBatches(units, itemsKey, 'omContractBatchNo');

  function add(unit: Group) {
    if (!terms.customerId) return showTips('请先选择客户');
    openPicker(
      '/subPackage/crmQuote/index/crmQuoteForm',
      { customerId: terms.customerId, title: '选择商品' },
      (goods: Line[]) => {
        unit[itemsKey].push(...goods.map(one => lineOf(one, terms.law)));
        renumber();
      },
    );
  }

  return {
    title: '明细信息',
    groups: { ...markGroups, itemsKey, add },
    canAdd: () => !terms.isQuoted,
    values: {
      salePrice: { label: '标准单价', only: 'popup' },
      price: { tag: 'number', label: '单价', unit: '元' },
      discount: {
        ...{ tag: 'number', label: '折扣', popupLabel: '折扣率', unit: '%', max: 100 },
        typed: ({ discount }) =>
          Number(discount) < Number(terms.law) && showTips(`当前折扣小于客户退点规则 (${terms.law}%)`),
      },
      num: { tag: 'numberBox', label: '数量', popupLabel: '交易数量', unit: packingText },
      discountAmt: { label: '折扣金额', text: rebate, only: 'popup' },
      amount: { label: '合计金额', text: amount, isAmount: true },
      volume: { label: '立方数', text: line => volumeText([line]) },
      companyNo: { tag: 'input', label: '公司编号' },
      omContractBatchNo: { label: '批次', only: 'card' },
      customerNo: { tag: 'input', label: '客户货号' },
      deliveryDate: { tag: 'datetime', label: '预交付日期', type: 2, only: 'popup' },
      stickersImg: { tag: 'switch', label: '贴纸', only: 'popup' },
      otherInAmt1: { tag: 'input', label: '运输费', inputType: 'digit' },
      otherInAmt2: { tag: 'input', label: '改版费', inputType: 'digit' },
      otherInAmt3: { tag: 'input', label: '其它费用', popupLabel: '其他费用', inputType: 'digit' },
      remarks: { tag: 'textarea', label: '备注', isLongText: true },
    },
    totals: { 立方数合计: volumeText, 总金额: lines => toFixed(sumOf(lines, amount)), 总数量: quantityText },
    changed: renumber,
  };
}
