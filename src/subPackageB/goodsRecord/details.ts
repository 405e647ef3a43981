/** What the views of all goods tell alike. */
import { dictText } from '@/components/TalmUI/list/tl_dataTable/card';
import type { CardLine, CardLines } from '@/components/TalmUI/list/tl_dataTable/declaration';
import { getFieldValue, isZero, linked } from '@/utils/records';
import { supplierFacts, type Row } from './goods';
import { supplierTitle } from './sections';

/** Captions and values of a section, under a heading of their own where there are several. */
export interface Block {
  title?: string;
  record: Row;
  lines: CardLines;
}

export const longText = (name: string): CardLine => ({ text: name, isLongText: true });
/** Nothing for an amount of zero. */
export const unlessZero = (name: string) => (row: Row) => (isZero(row[name]) ? '' : row[name]);
export const withUnit = (name: string, unit: string) => (row: Row) => `${getFieldValue(row, name)}${unit}`;

export const place: CardLines = {
  指定仓位: ({ warehouse }) => linked(warehouse).name,
  负库存: ({ isNegativeStock }) => (isNegativeStock === '0' ? '不允许' : '允许'),
};

const supplier = (mainId: unknown): CardLines => ({
  供应商: 'name',
  供应商编码: 'no',
  拼音简码: 'pinyinAbbreviation',
  供应商分类: 'supplierTypeName',
  供应商等级: 'supplierLevel',
  联系人: 'contactName',
  联系电话: 'phone',
  备注: longText('remarks'),
  是否主供应商: ({ id }) => (mainId && id === mainId ? '是' : '否'),
});

export const purchase = (record: Row, source: unknown, priceName: string): Block[] => [
  ...(record.wmsSupplierList ?? []).map((each: Row, i: number) => ({
    title: `${supplierTitle(source)}${i + 1}`,
    record: supplierFacts(each),
    lines: supplier(record.wmsSupplier?.id),
  })),
  {
    title: '进价信息',
    record,
    lines: {
      供应商选择策略: dictText('supplier_way', 'supplierWay'),
      采购报价方式: dictText('product_purchase_way', 'purchaseWay'),
      标准进价: withUnit(priceName, '(元/只)'),
    },
  },
];
