/** The three sections of a stock change: what is taken, and what it becomes, for orders and for common stock. */
import { dictText } from '@/components/TalmUI/list/tl_dataTable/card';
import type { Line, LineSection, LineValues } from '@/components/TalmUI/lines/tl_formTable_comb/declaration';
import { packingText, quantityText, volumeText } from '@/utils/goods';

/** What the form lends to a section. */
export interface ChangeForm {
  add(): void;
  tell(text: string): void;
}

/** Whether a stock row gives more than it has, on a shelf that allows no negative stock. */
export const isTooMuch = ({ num, wmsStock }: Line) =>
  Number(num) > Number(wmsStock.num) && wmsStock.warehouse.isNegativeStock != '1';

const about: LineValues = {
  'product.spec': '产品规格',
  'product.weightShow': '产品重量',
  'product.outerBoxSpecs': '外箱规格',
  'product.cubicNumShow': '立方数（单箱）',
  'wmsStock.cubicNumTotalShow': '立方数（汇总）',
  'product.netWeightAndRoughWeightShow': '净重/毛重',
  remarks: { tag: 'textarea', label: '备注' },
};

const order: LineValues = { 'wmsStock.omContractNo': '订单号', 'wmsStock.omContractBatchNo': '订单批次号' };

const shelf: LineValues = {
  'wmsStock.warehouse.name': {
    ...{ tag: 'shelf', label: '仓库', required: true, isBatch: true },
    picked: { 'wmsStock.warehouse.name': 'wholeName', 'wmsStock.warehouse.id': 'rootParent.id' },
  },
};

function changeSection(title: string, { add, tell }: ChangeForm, own: LineValues, isSource = false): LineSection {
  const label = isSource ? '改货数量' : '改货后数量';
  function warn(line: Line) {
    if (!(Number(line.num) > 0)) tell(`${label}必须大于零！`);
    else if (isSource && isTooMuch(line)) tell('改货数量不能大于可改货数量！');
  }
  return {
    ...{ title, add, totals: { 总数量: quantityText, 总立方数: volumeText } },
    values: { num: { tag: 'number', label, unit: packingText, required: true, typed: warn }, ...own, ...about },
  };
}

const source: LineValues = {
  'wmsStock.isCommon': { label: '库存属性', text: dictText('WmsStock.CommonEnum', 'wmsStock.isCommon') },
  ...order,
  'wmsStock.customerName': '客户',
  'wmsStock.num': '可改货数量',
  'wmsStock.warehouse.wholeName': '转出仓库',
};

export const sourceLines = (form: ChangeForm) => changeSection('源商品明细', form, source, true);
export const orderLines = (form: ChangeForm) =>
  changeSection('目的成品明细(入订单库存)', form, { ...order, customerName: '客户', ...shelf });
export const commonLines = (form: ChangeForm) => changeSection('目的成品明细(入通用库存)', form, shelf);
