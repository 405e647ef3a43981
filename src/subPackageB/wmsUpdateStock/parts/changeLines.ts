/** The three sections of a stock change: what is taken, and what it becomes, for orders and for common stock. */
import { codeText } from '@/components/TalmUI/list/tl_dataTable/card';
import type { LineSection, LineValues } from '@/components/TalmUI/lines/tl_formTable_comb/declaration';
import { packingText, quantityText, volumeText } from '@/utils/goods';
import { factValues, type LotLine } from '@/subPackage/stockRows/goodsFacts';

export const titles = {
  wmsUpdateStockDetailList: '源商品明细',
  inOrderStockList: '目的成品明细(入订单库存)',
  inCommonStockList: '目的成品明细(入通用库存)',
};
/** By the names under which a change holds their lines. */
export type Section = keyof typeof titles;

/** A line of a change as the form holds it. */
export interface ChangeLine extends LotLine {
  customerName: string;
}

/** What the form lends to a section. */
export interface ChangeForm {
  add(): void;
}

/** Whether a stock row gives more than it has, on a shelf that allows no negative stock. */
export const isBeyondStock = ({ num, wmsStock }: ChangeLine) =>
  Number(num) > Number(wmsStock.num) && wmsStock.warehouse?.isNegativeStock !== '1';

const order: LineValues<ChangeLine> = { 'wmsStock.omContractNo': '订单号', 'wmsStock.omContractBatchNo': '订单批次号' };

const shelf: LineValues<ChangeLine> = {
  'wmsStock.warehouse.wholeName': {
    tag: 'shelf',
    label: '仓库',
    required: true,
    isBatch: true,
    picked: {
      'wmsStock.warehouse.wholeName': 'wholeName',
      'wmsStock.warehouse.id': 'id',
      'wmsStock.warehouse.name': 'name',
    },
  },
};

const changeSection = (
  section: Section,
  { add }: ChangeForm,
  values: LineValues<ChangeLine>,
): LineSection<ChangeLine> => ({
  title: titles[section],
  add,
  totals: { 总数量: quantityText, 总立方数: volumeText },
  values: { ...values, ...factValues() },
});

function quantity(label: string, flaw?: (line: ChangeLine) => string | false): LineValues<ChangeLine> {
  const typed = (line: ChangeLine) => (Number(line.num) > 0 ? flaw?.(line) : `${label}必须大于零！`);
  return { num: { tag: 'number', label, unit: packingText, required: true, typed } };
}

const source: LineValues<ChangeLine> = {
  'wmsStock.isCommon': { label: '库存属性', text: codeText('WmsStock.CommonEnum', 'wmsStock.isCommon') },
  ...order,
  customerName: '客户',
  'wmsStock.num': { label: '可改货数量', text: ({ wmsStock }) => wmsStock.num },
  ...quantity('改货数量', line => isBeyondStock(line) && '改货数量不能大于可改货数量！'),
  'wmsStock.warehouse.wholeName': { label: '转出仓库', isLongText: true },
};

const target: LineValues<ChangeLine> = { ...quantity('改货后数量'), ...shelf };

export const sourceLines = (form: ChangeForm) => changeSection('wmsUpdateStockDetailList', form, source);
export const orderLines = (form: ChangeForm) =>
  changeSection('inOrderStockList', form, { ...order, customerName: '客户', ...target });
export const commonLines = (form: ChangeForm) => changeSection('inCommonStockList', form, target);
