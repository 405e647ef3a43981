/** The two sections of a purchase return: the goods that go back, and the assist goods that came with them. */
import type { Line, LineSection, LineValues } from '@/components/TalmUI/lines/tl_formTable_comb/declaration';
import { amountOf, packingText, quantityText, sumOf } from '@/utils/goods';
import { numMul, numSub, toFixed } from '@/utils/numbers';
import { isBlank } from '@/utils/records';

/** What the form lends to a section. */
export interface ReturnForm {
  add(): void;
  tell(text: string): void;
}

export const amount = (line: Line) => amountOf(line, line.discountRate);
export const total = ({ num, price }: Line) => numMul(num || 0, price || 0);

/** A line without a returnable quantity has no limit. */
export const isTooMuch = ({ num, fetchedNum }: Line) => !isBlank(fetchedNum) && Number(num) > Number(fetchedNum);

interface Own {
  /** Stands first, and behind the sums. */
  first?: LineValues;
  last?: LineValues;
}

function returnSection({ add, tell }: ReturnForm, { first, last }: Own) {
  function warn(line: Line, entered: unknown) {
    if (isBlank(entered) || Number(entered) < 0) tell('当前明细的退货数量不能小于0');
    else if (isTooMuch(line)) tell('当前明细的退货数量不能大于可退货数量');
  }
  return {
    add,
    values: {
      ...first,
      purchaseNo: '采购单号',
      'warehouse.wholeName': { label: '仓库', only: 'popup' },
      price: { tag: 'number', label: '单价', unit: '元' },
      fetchedNum: { label: '可退货数量', visible: ({ fetchedNum }) => !isBlank(fetchedNum) },
      num: { tag: 'numberBox', label: '退货数量', unit: packingText, required: true, typed: warn },
      'wmsStock.billNumShow': '库存数量',
      total: { label: '总金额', text: line => toFixed(total(line)), only: 'popup' },
      discountRate: { tag: 'number', label: '折扣', popupLabel: '折扣率', unit: '%', max: 100 },
      rebate: { label: '折扣金额', text: line => toFixed(numSub(total(line), amount(line))), only: 'popup' },
      amount: { label: '合计金额(元)', text: amount, isAmount: true },
      ...last,
      shelf: { label: '仓库', text: 'warehouse.wholeName', isLongText: true, only: 'card' },
      remarks: { tag: 'textarea', label: '备注', isLongText: true },
    },
    totals: { 总数量: quantityText, '总金额(元)': (lines: Line[]) => toFixed(sumOf(lines, amount)) },
  } satisfies Partial<LineSection>;
}

export const mainLines = (form: ReturnForm): LineSection => ({
  ...{ title: '主商品信息', totalsTitle: '主商品合计信息' },
  ...returnSection(form, {
    last: {
      'wmsPurchaseDetail.displayName': { label: '品名(修订)', visible: line => line.wmsPurchaseDetail, only: 'card' },
    },
  }),
});

const hasMain = (line: Line) => line.wmsPurchaseInDetail?.product?.id;

export const assistLines = (form: ReturnForm): LineSection => ({
  ...{ title: '辅助商品', totalsTitle: '辅助商品合计信息' },
  ...returnSection(form, {
    first: { 'product.composeNum': '组成量' },
    last: {
      'product.spec': { label: '规格', only: 'card' },
      'wmsPurchaseInDetail.product.no': { label: '品号(主商品)', visible: hasMain },
      'wmsPurchaseInDetail.product.mainNo': { label: '货号(主商品)', visible: hasMain },
      'wmsPurchaseInDetail.product.name': { label: '品名(主商品)', visible: hasMain },
      'wmsPurchaseInDetail.product.unitType.name': { label: '单位(主商品)', visible: hasMain },
    },
  }),
});
