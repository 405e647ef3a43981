/** The two sections of a sales return: the goods that come back, and the spare parts that came with them. */
import type { Line, LineSection, LineValues } from '@/components/TalmUI/lines/tl_formTable_comb/declaration';
import { shelfValue } from '@/components/TalmUI/picker/shelfField';
import { amountOf, packingText, quantityText, sumOf } from '@/utils/goods';
import { toFixed } from '@/utils/numbers';
import { isBlank } from '@/utils/records';

/** What the form lends to a section. */
export interface ReturnForm {
  add(): void;
  canAdd?(): boolean;
  tell(text: string): void;
}

export const amount = (line: Line) => amountOf(line, line.discount);

/** A line without a returnable quantity has no limit. */
export const isTooMuch = ({ num, fetchedNum }: Line) => !isBlank(fetchedNum) && Number(num) > Number(fetchedNum);

function returnSection({ tell, ...form }: ReturnForm, own: LineValues) {
  function warn(line: Line, entered: unknown, isInPopup = false) {
    // In the pop-up, 确定 refuses an empty quantity.
    if (!isInPopup && (isBlank(entered) || Number(entered) < 0)) tell('当前明细的销退数量不能小于0');
    else if (isTooMuch(line)) tell(isInPopup ? '本次销退数量大于剩余可销退量' : '当前明细的销退数量不能大于可销退数量');
  }
  return {
    ...form,
    values: {
      omContractNo: '订单号',
      omContractBatchNo: '订单批次号',
      ...shelfValue('wmsWarehouse', '仓位', { required: true }),
      price: { tag: 'number', label: '单价', unit: '元' },
      discount: { tag: 'number', label: '折扣', popupLabel: '折扣率', unit: '%', max: 100 },
      num: {
        tag: 'numberBox',
        label: '退货数量',
        popupLabel: '销退数量',
        unit: packingText,
        required: true,
        typed: warn,
      },
      fetchedNum: { label: '剩余可退数量', visible: ({ fetchedNum }) => !isBlank(fetchedNum) },
      amount: { label: '金额(元)', text: amount, isAmount: true },
      ...own,
      remarks: { tag: 'textarea', label: '备注', isLongText: true },
    },
    totals: { 总数量: quantityText, '总金额(元)': (lines: Line[]) => toFixed(sumOf(lines, amount)) },
  } satisfies Partial<LineSection>;
}

export const mainLines = (form: ReturnForm): LineSection => ({
  ...{ title: '主商品信息', totalsTitle: '主商品合计信息' },
  ...returnSection(form, {}),
});

export const partLines = (form: ReturnForm): LineSection => ({
  ...{ title: '辅助商品信息', totalsTitle: '辅助商品合计信息' },
  ...returnSection(form, {
    'product.spec': { label: '规格', only: 'card', visible: ({ product }) => product.spec },
    'omOrderDetail.product.no': '品号(主商品)',
    'omOrderDetail.product.mainNo': '货号(主商品)',
    'omOrderDetail.product.name': { label: '品名(主商品)', isLongText: true },
    'omOrderDetail.product.unitType.name': '单位(主商品)',
  }),
});
