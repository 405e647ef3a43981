/** What the views of all goods tell alike. */
import { dictText } from '@/components/TalmUI/list/tl_dataTable/card';
import type { CardLine, CardLines } from '@/components/TalmUI/list/tl_dataTable/declaration';
import { getFieldValue, isZero, linked } from '@/utils/records';
import type { Money } from '@/records/common';
import type { FieldName } from '@/records/fields';
import type { Goods } from '@/records/goods';
import type { Supplier } from '@/records/partners';
import { supplierFacts } from './goods';
import { supplierTitle, type SectionId } from './sections';

/** Captions and values of a section, under a heading of their own where there are several. */
export interface Block {
  title?: string;
  /**
   * What the lines read from; it needn't be the goods, as each supplier's block has that supplier
   * here.
   */
  record: object;
  /**
   * `any`, because blocks of different records stand in one list. Build them with `block`, which
   * checks the lines against their record before that type is lost.
   */
  lines: CardLines<any>;
}
/** What stands in each section. */
export type Blocks = { [Id in SectionId]?: Block[] };

/**
 * NoInfer makes the record alone decide the type, so lines that name a property it lacks are
 * refused by the type checker.
 */
export const block = <Of extends object>(record: Of, lines: CardLines<NoInfer<Of>>, title?: string): Block => ({
  title,
  record,
  lines,
});

export const longText = <Of>(name: FieldName<NoInfer<Of>>): CardLine<Of> => ({ text: name, isLongText: true });
/** Nothing for an amount of zero. */
export const unlessZero =
  <Of>(name: keyof NoInfer<Of>) =>
  (row: Of) =>
    isZero(row[name]) ? '' : row[name];
export const withUnit =
  <Of>(name: FieldName<NoInfer<Of>>, unit: string) =>
  (row: Of) =>
    `${getFieldValue(row, name)}${unit}`;

export const place: CardLines<Goods> = {
  指定仓位: ({ warehouse }) => linked(warehouse).name,
  // Goods without this value count as allowed, which agrees with fillSections, where a blank
  // becomes '1'.
  负库存: ({ isNegativeStock }) => (isNegativeStock === '0' ? '不允许' : '允许'),
};

const supplier = (mainId: unknown): CardLines<Supplier> => ({
  供应商: 'name',
  供应商编码: 'no',
  拼音简码: 'pinyinAbbreviation',
  供应商分类: 'supplierTypeName',
  供应商等级: 'supplierLevel',
  联系人: 'contactName',
  联系电话: 'phone',
  备注: longText('remarks'),
  // Without a main supplier the first test fails at once; otherwise a supplier with no id would
  // equal the missing one and pass for the main one.
  是否主供应商: ({ id }) => (mainId && id === mainId ? '是' : '否'),
});

/**
 * Gives one block per supplier, numbered from 1, and then the prices, which appear even if there
 * are no suppliers. Each supplier goes through supplierFacts first, since the lines read the name
 * of his type and the text of his level, which it derives.
 */
export const purchase = (goods: Goods, source: unknown, price: Money): Block[] => [
  ...(goods.wmsSupplierList ?? []).map((each, i) =>
    block(supplierFacts(each) as Supplier, supplier(goods.wmsSupplier?.id), `${supplierTitle(source)}${i + 1}`),
  ),
  block(
    goods,
    {
      供应商选择策略: dictText('supplier_way', 'supplierWay'),
      采购报价方式: dictText('product_purchase_way', 'purchaseWay'),
      // The price is handed in by the caller rather than read from the goods. At 2.5 this gives
      // '2.5(元/只)', and without a price just the unit.
      标准进价: () => `${price ?? ''}(元/只)`,
    },
    '进价信息',
  ),
];
