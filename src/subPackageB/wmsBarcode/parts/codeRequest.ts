/** What codes are made for: a business, and goods with the number of their codes. */
import type { Problem } from '@/components/TalmUI/form/problem/problem';
import { formFields, recordOf } from '@/components/TalmUI/form/tl_form/values';
import type { LineSection } from '@/components/TalmUI/lines/tl_formTable_comb/declaration';
import { optionsOf } from '@/components/TalmUI/list/tl_searchPage/searchFields';
import type { BarcodeRequest, LabelledGoods } from '@/records/barcodes';
import type { Quantity } from '@/records/common';
import type { Partly, Told } from '@/records/fields';
import type { Product } from '@/records/goods';
import { goodsOf, quantityText, unitOf } from '@/utils/goods';
import { isZero } from '@/utils/records';

const businessTypes = ['商品资料', '销售', '采购', '生产', '注塑', '库存'];
export const [GOODS, ORDER_LINES, PROCESS_LINES] = ['000', '102', '302'] as const;

/** What a business type starts with. The first digit of an object is its type. */
export const firstObject = (type: string) => (type === '0' ? GOODS : `${type}01`);

const noOrYes = ['否', '是'].map((label, i) => ({ label, value: String(i) }));

export const headFields = () =>
  formFields([
    { name: 'businessType', label: '业务类型', tag: 'picker', value: '0', array: optionsOf(businessTypes) },
    { name: 'businessEntityType', label: '业务对象', tag: 'picker', value: GOODS },
    { name: 'isBreakCompensate', label: '是否补码', tag: 'checkbox', value: '0', array: noOrYes },
    { name: 'breakCompensateDate', label: '补码日期', tag: 'datetime', type: 2, required: true, isHidden: true },
  ]);

/** Goods, the number of their codes, and the document that they are for. */
export interface CodeLine extends Partial<LabelledGoods>, Told<'unit' | 'codes'> {
  product?: Partly<Product>;
  num?: Quantity;
  /** As the row of a document writes them. */
  billNoShow?: string;
  billDateShow?: string;
  codeRuleName?: string;
}

/** A line for a chosen product, for a line of a sales order, or for a step of a work order. */
export const codeLine = (row: CodeLine): CodeLine => ({ ...row, genNum: '' });
export const orderedLine = (row: CodeLine & { omContractNo?: string; createDate?: string }): CodeLine => ({
  ...codeLine(row),
  billNo: row.omContractNo ?? '',
  billDate: row.createDate ?? '',
});
export const processLine = (row: CodeLine & { pdmWork?: { code?: string } }): CodeLine => ({
  ...codeLine(row),
  billNo: row.pdmWork?.code ?? '',
});

/** Only some lines have it. */
const shown = (text: (line: CodeLine) => unknown) => ({ text, visible: text });

export const section: LineSection<CodeLine> = {
  title: '明细信息',
  values: {
    genNum: { tag: 'number', label: '生成条码数量', only: 'card' },
    billNo: { ...shown(line => line.billNoShow || line.billNo), label: '单号' },
    billDate: { ...shown(line => line.billDateShow || line.billDate), label: '单据日期', popupLabel: '日期' },
    unit: { label: '单位', text: unitOf, only: 'popup' },
    num: { ...shown(line => line.num), label: '数量' },
    codeRuleName: { ...shown(line => line.codeRuleName), label: '条码规则' },
    codes: { label: '生成条码数量', text: 'genNum', only: 'popup' },
  },
  totals: { 总数量: lines => quantityText(lines.map(line => ({ ...line, num: line.genNum }))) },
};

/** The first line of which so many codes can't be made, and why. */
export function numberProblem(lines: CodeLine[]): Problem | undefined {
  const at = lines.findIndex(({ genNum }) => isZero(genNum) || !Number.isInteger(Number(genNum)));
  if (at < 0) return;
  const line = lines[at]!;
  const { no, name } = goodsOf(line);
  const reason = isZero(line.genNum) ? '不能为 0 !!' : '只能是整数';
  return { text: `商品明细序号为 ${at + 1} 的 ${no} ${name} 的数量${reason}`, at: line };
}

export const requestRecord = (head: ReturnType<typeof headFields>, lines: CodeLine[]): BarcodeRequest => ({
  ...(recordOf(head) as BarcodeRequest),
  id: '',
  wmsBarcodeList: lines.map(({ id = '', product, billNo = '', billDate = '', genNum = '' }): LabelledGoods => ({
    id,
    goodsId: product?.id ?? '',
    goodsType: product?.type ?? '',
    billNo,
    billDate,
    genNum,
  })),
});
