/** What the page of goods tells of them, by their kind. */
import { queryOfLink } from '@/platform/address';
import type { PageQuery } from '@/platform/pageTable';
import { isCodeName } from '@/records/fieldNames';
import { FINISHED, HALF_FINISHED, MOULDED, RAW } from '@/records/codes';
import type { Material, Product } from '@/records/goods';
import { printedVersion } from '@/utils/goods';

/** Goods of whatever kind, with what theirs has. */
export type AnyKind = Partial<Product & Material>;

const ofProducts: Record<string, keyof Product> = {
  产品规格: 'spec',
  产品材质: 'productMaterial',
  产品重量: 'weightShow',
  是否包电: 'isBatteryShow',
  包装类型: 'packagingType',
  彩盒规格: 'boxSpec',
  适龄阶段: 'ageStage',
  产品备注: 'productRemarks',
};
const ofMaterials: Record<string, keyof Material> = {
  原材料规格: 'spec',
  原材料重量: 'weightShow',
  生产损耗率: 'attritionRateShow',
  领料冗余量: 'minExpendNum',
  最低采购量: 'minPurchaseNum',
  备注: 'remarks',
};
const facts: Record<string, Record<string, keyof AnyKind>> = {
  [FINISHED]: ofProducts,
  [HALF_FINISHED]: ofProducts,
  [RAW]: ofMaterials,
  [MOULDED]: ofMaterials,
};

/** Captions and values; what nobody entered stays blank. Of a code, that is 0. */
export const factsOf = (goods: AnyKind, type: string) =>
  Object.entries(facts[type] ?? {}).map(([caption, name]): [string, unknown] => {
    const value = goods[name] || '';
    return [caption, isCodeName(name) && value === '0' ? '' : value];
  });

export const marksOf = (goods: AnyKind): string[] =>
  [
    goods.mainNo,
    printedVersion(goods.printedVersion),
    goods.packingAndinnerBoxCountShow,
    goods.unitType?.name,
    goods.wmsMaterialTypeName,
    goods.source,
  ].filter(Boolean) as string[];

/** Which goods a page was opened for: those of its address, or of the link in the scanned code `q`. Cut short, a link names none. */
export function goodsAsked({ id = '', type = '', q }: PageQuery): { id: string; type: string } | undefined {
  if (!q) return { id, type };
  const linked = queryOfLink(q);
  return linked.id && linked.type ? { id: linked.id, type: linked.type } : undefined;
}
